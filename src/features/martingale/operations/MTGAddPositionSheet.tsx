/*
 * Shows the sheet that adds money to a bot, counted in its quote coin. The market hook, which the
 * sheet for taking money out shares, supplies the pair and the price from which the least amount
 * follows.
 */
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { AddPositionSheet, type Desk, moveInvestment } from '@/features/bots';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { coinOf, type Martingale } from '../martingaleBot';
import { leastChange } from './moneyLimits';

const PRICE_EVERY = 5000;

/** The pair that a bot's current round trades, and its price while the sheet is open. */
export function useRoundMarket(bot: Martingale) {
  const base = coinOf(bot)?.base ?? bot.base;
  const symbol = useSymbol(base, bot.quote);
  const price = useTickerWithExchangeInterval(base, bot.quote, PRICE_EVERY)?.latest;
  return { symbol, price };
}

export function MTGAddPositionSheet({ bot, desk }: { bot: Martingale; desk: Desk }) {
  // Until the pair and a price are known, the sheet gets no least amount.
  const { symbol, price } = useRoundMarket(bot);
  return (
    <AddPositionSheet
      coin={bot.quote}
      places={symbol?.precision ?? 8}
      least={symbol && price ? leastChange(symbol, price) : undefined}
      text="mtg_add_position_des"
      onAdd={(amount) => moveInvestment(bot, 'in', amount, desk)}
    />
  );
}
