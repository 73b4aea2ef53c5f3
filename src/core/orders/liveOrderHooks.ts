import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import { useLatest } from '@/lib/common/streamHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotListQuery } from '@/lib/trade/api/botLists';
import { liveBots, liveOpenOrders } from '@/lib/trade/api/liveOrders';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { useApiKey } from '../account/useAccount';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { useExchangeDataProvider } from '../market/providerHooks';
import { usePageFocused } from '../PageFocusManager';
import { useAppSelector } from '../store/AppState';

// Nothing while the orders aren't known or nobody is signed in, never an empty list. They follow the exchange while the
// screen is in front, also after a lost answer, so whoever places or cancels an order needn't read them again.

/** `follow` is new at each draw: `of` names what it reads. */
function useLiveOrders<T>(follow: (() => Observable<readonly T[]>) | undefined, of: object): readonly T[] | undefined {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isActive = usePageFocused() && userId !== undefined;
  const subject = JSON.stringify([userId, of]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the subject tells when another list is wanted
  const orders = useMemo(() => (isActive ? follow?.() : undefined), [isActive, subject]);
  return useLatest(orders, subject);
}

/** The user's open limit and market orders: of one pair, or all. */
export function useOpenOrders({ base, quote }: Partial<PairName> = {}): readonly SpotOrder[] | undefined {
  return useLiveOrders(() => liveOpenOrders(ExchangeDataProvider.accountWebSocket, { base, quote }), { base, quote });
}

/** The user's running bots: of some kinds, of one pair, or all. */
export function useRunningBots({ orderTypes, pair }: Pick<BotListQuery, 'orderTypes' | 'pair'> = {}) {
  const apiKey = useApiKey();
  const api = useExchangeDataProvider(apiKey)?.api;
  const follow = api && (() => liveBots(ExchangeDataProvider.accountWebSocket, api, { orderTypes, pair }));
  return useLiveOrders(follow, { orderTypes, pair, key: apiKey?.key_id });
}
