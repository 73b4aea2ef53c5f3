import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { Network } from '@/lib/common/Network';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { TokenPage } from '@/lib/common/useTokenPages';
import type { WireCopyBot, WireCopyBotPage } from '../wireCopyTrade';
import type { ExchangeOrderType } from '../wireOrderTypes';
import { type CopyBot, listedBots } from './copyTradeReads';
import { tokenPage } from './tokenPage';

interface Answer extends Pick<WireCopyBotPage, 'next_page_token'> {
  list?: WireCopyBot[];
  overview?: WireCopyBotPage['overview'];
}

const SIZE = { limit: 10, feed_limit: 5 };

/** Time at which the user had their first bot, or the first of a type, in the service's own record. */
export const queryFirstOrderTime = (qv_order_type?: ExchangeOrderType): Observable<unknown> =>
  Network.get({
    url: `${hosts().kolTApi}/open_order_time`,
    data: { qv_order_type },
    authType: AuthType.FullToken,
  });

/**
 * Bots that the exchange has chosen for Home, with their returns. Signed-in users are also told about their own copies.
 */
export const homeCopyTradeListGet = (
  next_page_token: string | undefined,
  isSignedIn: boolean,
): Observable<TokenPage<CopyBot>> =>
  ObservableUtils.getV2<Answer>(
    `${hosts().kolFApi}/home_copy_trade_list`,
    { ...SIZE, next_page_token },
    undefined,
    isSignedIn,
  ).pipe(map((answer) => tokenPage(answer, ({ list, overview }) => listedBots(list, overview))));
