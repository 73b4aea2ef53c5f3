/*
 * Joins the running bots with the stored filter and the selected pair. The unfiltered bots are
 * kept beside the filtered ones, so a page can tell an empty account from a filter that hides
 * everything.
 */
import { useMemo } from 'react';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { refreshStateOf } from '@/ui/lists/refreshStateOf';
import { type BotFilterInfo, useBotFilterInfo } from '../filter';
import { isBot } from '../kinds';
import { OrderPairType } from '../vocabulary';

/**
 * One shared array, so that the fallback keeps its identity between draws.
 */
const NONE: readonly BotOrder[] = [];

/** Whether a bot passes the filter; `pair` is the one that is chosen for trading. */
function fitsFilter(bot: BotOrder, { orderPairType, orderType }: BotFilterInfo, pair: PairName): boolean {
  if (orderType !== 'all' && !orderType.includes(bot.orderType)) return false;
  if (orderPairType === OrderPairType.all) return true;
  const isCurrent = bot.base === pair.base && bot.quote === pair.quote;
  // For `current` the pair must match; for the remaining choice it must differ. A BTC/USDT bot
  // with ETH/USDT selected fails the first and passes the second.
  return isCurrent === (orderPairType === OrderPairType.current);
}

/** The user's running bots that pass the filter, and the state of the list. */
export function useBotList() {
  const { data, failure, isReloading, reload } = useRunningBots();
  const filter = useBotFilterInfo();
  const pair = useSelectExchangeSymbol();
  const all = useMemo(() => data?.filter(isBot), [data]);
  const bots = useMemo(() => all?.filter((bot) => fitsFilter(bot, filter, pair)) ?? NONE, [all, filter, pair]);
  // `bots` is an array even before loading, so `all` decides whether there is data.
  const state = refreshStateOf({ data: all && bots, failure, isReloading });
  const types = useMemo(() => [...new Set(all?.map(({ orderType }) => orderType))], [all]);
  const hasOthers = bots.length === 0 && !!all?.length;
  return { all: all ?? NONE, bots, types, state, failure, hasOthers, reload };
}
