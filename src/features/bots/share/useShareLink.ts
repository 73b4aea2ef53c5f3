import { map, NEVER } from 'rxjs';
import { getHostConfig, hasHost } from '@/core/host/HostConfig';
import { useTradeAPI } from '@/core/market/providerHooks';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer } from '@/lib/common/streamHooks';
import type { BotOrder, BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Loads } from '@/ui/loading/Loaded';
import type { BotView } from '../BotKind';
import { formKeyOf } from '../create/followed';
import { botFormOf } from '../kinds';

const RETRIES = 3;
const { gridV3, gridV4, gridV5, martingale } = ExchangeOrderType;

/** Path of the page on which the website shows bots, by their type. */
const PAGES: Partial<Record<ExchangeOrderType, string>> = {
  [martingale]: 'martingale',
  [gridV3]: 'grid',
  [gridV4]: 'grid',
  [gridV5]: 'grid',
};

/** Whether others can start a bot like this one. Most earlier kinds of bots can't be started anymore. */
export const canBeStarted = (bot: BotOrder): boolean => botFormOf(formKeyOf(bot)) !== undefined;

/**
 * The page that shows a running bot to others. Nothing for a bot that has ended, that nobody could start, or whose type
 * has no `facts`.
 */
export function useShareLink(bot: BotOrder, { facts }: Pick<BotView<BotType>, 'facts'>): Loads<string> | undefined {
  const api = useTradeAPI();
  const hasPage = bot.isRunning && facts !== undefined && canBeStarted(bot) && hasHost('shareHost');
  const ask = () => api.queryOrderShareID(bot.id);
  const answer = useAnswer(`${bot.id} ${hasPage}`, () =>
    hasPage
      ? requestWithRetry(ask, { name: bot.orderType, maxRetryCount: RETRIES }).pipe(
          map(({ order_share_id: id }) => {
            const page = PAGES[bot.orderType] ?? 'share';
            return `${getHostConfig().shareHost}/${page}/${encodeURIComponent(id)}`;
          }),
        )
      : NEVER,
  );
  return hasPage ? answer : undefined;
}
