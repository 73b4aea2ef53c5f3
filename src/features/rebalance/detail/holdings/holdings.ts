import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { latestPrice, type Ticker } from '@/lib/trade/profit/ticker';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { Rebalance } from '../../rebalanceBot';

/** A coin of a bot: what there is of it, and what of that there should be. */
export interface Holding {
  base: string;
  baseDisplay: string;
  isLeverage: boolean;
  amount: number;
  /** In the quote coin. Nothing while its price isn't known. */
  value?: SafeDecimal;
  /** Of all that the bot has: a fraction. Nothing while a price is missing. */
  share?: SafeDecimal;
  /** The share that the bot keeps it at, as the service writes it. Absent for what it doesn't keep, or no longer. */
  target?: string | number;
}

type Valued = Omit<Holding, 'share'>;

/** Less is left over from nearly every purchase. */
const LEAST_MONEY = 0.01;

/** What the bot has, or gave back at its end: its coins, then money that belongs to none of them. */
export function holdingsOf(bot: Rebalance, tickers: readonly Ticker[]): { coins: Holding[]; worth?: SafeDecimal } {
  const { isRunning, quote, exchange = ExchangeID.VURUDUZ2, exchangeSROrder: record } = bot;
  const priceOf = (base: string, closePrice: number) => {
    if (base === quote) return 1;
    return isRunning ? latestPrice(tickers, base, quote, exchange) : closePrice;
  };
  const coins = record.coins.map((coin): Valued => {
    const { base, baseDisplay, isLeverage, isDeleted, percent } = coin;
    const amount = isRunning ? coin.currentBaseAmount : coin.closeBaseAmount;
    const price = priceOf(base, coin.closePrice);
    const value = amount === 0 ? new SafeDecimal(0) : price === undefined ? undefined : SafeDecimal.mul(amount, price);
    return {
      base,
      baseDisplay,
      isLeverage,
      amount,
      value,
      target: isDeleted || !isRunning ? undefined : (percent ?? 0),
    };
  });
  const money = isRunning ? record.currentQuoteAmount : record.closedQuoteAmount;
  const loose: Valued = {
    base: quote,
    baseDisplay: quote,
    isLeverage: false,
    amount: money,
    value: new SafeDecimal(money),
  };
  // Coins of the portfolio stay in the list of a running bot even when there is none of them.
  const held = coins.filter(({ amount, target }) => amount > 0 || target !== undefined);
  const worth = sumOf([...held, loose]);
  const shown = money >= LEAST_MONEY ? [...held, loose] : held;
  return { worth, coins: shown.map((coin) => ({ ...coin, share: worth?.gt(0) ? coin.value?.div(worth) : undefined })) };
}

/** Nothing while a price is missing: a sum without it would read as a loss. */
const sumOf = (coins: readonly Valued[]): SafeDecimal | undefined =>
  coins.reduce<SafeDecimal | undefined>((sum, { value }) => value && sum?.add(value), new SafeDecimal(0));

/** Coins that left the portfolio and were too little to be sold. */
export const smallBalancesOf = ({ exchangeSROrder }: Rebalance) =>
  exchangeSROrder.coins.filter(({ isDeleted, currentBaseAmount }) => isDeleted && currentBaseAmount > 0);
