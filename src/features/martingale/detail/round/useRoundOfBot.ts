/*
 * Combines the bot's current round with a regularly refreshed price into one loadable value. The
 * price and the news about the bot's orders are both fed into the query for the round, and the
 * price is also passed on to the caller.
 */
import { useTradeAPI } from '@/core/market/providerHooks';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { type CurrentRound, useCurrentRound } from '@/lib/bot-trading/martingale/currentRound';
import { MartingaleRoundStatus } from '@/lib/trade/wireMartingale';
import type { Loads } from '@/ui/loading/Loaded';
import { useMartingaleDetail } from '../martingaleDetail';

const PRICE_EVERY = 1000;

export interface RoundNow extends CurrentRound {
  currentPrice: number | undefined;
  /** The last round is over, and the next one hasn't bought yet. */
  isBetweenRounds: boolean;
}

/** The bot's current round, and the current price. Neither is updated while the page is hidden. */
export function useRoundOfBot(): Loads<RoundNow> {
  const { bot, coin } = useMartingaleDetail();
  const { id: orderId, quote, isRunning } = bot;
  const tradeAPI = useTradeAPI();
  const isFocused = usePageFocused();
  const currentPrice = useTickerWithExchangeInterval(coin.base, quote, PRICE_EVERY)?.latest;
  const changes = useNewsOfBot(orderId);
  const { data: current, ...asked } = useCurrentRound({
    tradeAPI,
    orderId,
    isRunning: isRunning && isFocused,
    currentPrice,
    changes,
  });
  // Until there is a round to show, just the state of the request is returned, without data.
  if (!current) return asked;
  const { round } = current;
  // A missing round counts as between rounds too. The status is compared first, so the orders are
  // read only when a round exists.
  const isBetweenRounds = round?.status !== MartingaleRoundStatus.running || round.exchangeOrders.length === 0;
  return { ...asked, data: { ...current, currentPrice, isBetweenRounds } };
}
