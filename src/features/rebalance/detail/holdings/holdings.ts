import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { latestPrice, type Ticker } from '@/lib/trade/profit/ticker';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { Rebalance } from '../../rebalanceBot';

/** What a bot holds of a coin, and how much of its worth the coin should have. */
export interface Holding {
  base: string;
  baseDisplay: string;
  isLeverage: boolean;
  amount: number;
  /** Worth in the quote coin. Nothing while the coin's price isn't known. */
  value?: SafeDecimal;
  /** Part of the bot's whole worth, as a fraction. Nothing while a price is missing. */
  share?: SafeDecimal;
  /**
   * Target share of the coin, as the service writes it. Absent for a coin that isn't, or is no longer, in the
   * portfolio.
   */
  target?: string | number;
}

type Valued = Omit<Holding, 'share'>;

/** Least money that is listed as a holding: smaller leftovers remain from nearly every purchase. */
const LEAST_MONEY = 0.01;

/** Coins of the bot, followed by money that isn't in a coin. For a bot that has ended: what it returned. */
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
  // A running bot lists all coins of its portfolio, even those that it has none of.
  const held = coins.filter(({ amount, target }) => amount > 0 || target !== undefined);
  const worth = sumOf([...held, loose]);
  const shown = money >= LEAST_MONEY ? [...held, loose] : held;
  return { worth, coins: shown.map((coin) => ({ ...coin, share: worth?.gt(0) ? coin.value?.div(worth) : undefined })) };
}

/** Worth of all coins; nothing while a price is missing, since a sum without it would read as a loss. */
const sumOf = (coins: readonly Valued[]): SafeDecimal | undefined =>
  coins.reduce<SafeDecimal | undefined>((sum, { value }) => value && sum?.add(value), new SafeDecimal(0));

/** Leftovers of coins that have left the portfolio: the bot had too little of them to sell. */
export const smallBalancesOf = ({ exchangeSROrder }: Rebalance) =>
  exchangeSROrder.coins.filter(({ isDeleted, currentBaseAmount }) => isDeleted && currentBaseAmount > 0);
