import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { ExchangeID } from '../wireExchangeIds';
import { percentOf } from './percent';
import { latestPrice, type Ticker } from './ticker';

interface HeldCoin {
  base: string;
  currentBaseAmount: number;
}

interface Market {
  quote: string;
  /** Market; absent for any. */
  exchange?: string;
}

interface Figures {
  profit: number;
  profitPercent: number;
  unRealizedProfit: number;
  unrealizedProfitPercent: number;
  totalProfit: number;
  totalProfitPercent: number;
}

const ZERO = new SafeDecimal(0);

/**
 * Worth of a portfolio's coins in the quote coin. Nothing while a coin that the bot holds has no price: a sum without
 * it would read as a loss.
 */
export function valueOfCoins<C extends HeldCoin>(
  coins: C[],
  tickers: readonly Ticker[],
  market: Market,
  amountOf: (coin: C) => number = (coin) => coin.currentBaseAmount,
): SafeDecimal | undefined {
  let value = ZERO;
  for (const coin of coins) {
    const amount = amountOf(coin);
    if (amount === 0) continue;
    const price = coin.base === market.quote ? 1 : latestPrice(tickers, coin.base, market.quote, market.exchange);
    if (price === undefined) return undefined;
    value = SafeDecimal.mul(price, amount).add(value);
  }
  return value;
}

/** Worth of a stopped bot's coins at its end. */
export function valueAtClose<C extends { closePrice: number }>(coins: C[], amountOf: (coin: C) => number): SafeDecimal {
  return SafeDecimal.sum(coins.map((coin) => SafeDecimal.mul(coin.closePrice, amountOf(coin))));
}

/**
 * Total profit; nothing while the worth of the coins is unknown. A running bot that holds nothing yet hasn't lost its
 * investment.
 */
export function totalOf(
  coins: SafeDecimal | undefined,
  quoteAmount: number,
  invested: number,
  isRunning: boolean,
): SafeDecimal | undefined {
  const value = coins?.add(quoteAmount);
  return isRunning && value?.isZero() ? ZERO : value?.sub(invested);
}

function writePercents(record: Figures, invested: number): void {
  // A bot that has spent nothing yet has a profit of 0%, not an unknown one.
  const percent = (figure: number) => (figure === 0 ? 0 : percentOf(figure, invested));
  record.profitPercent = percent(record.profit);
  record.unrealizedProfitPercent = percent(record.unRealizedProfit);
  record.totalProfitPercent = percent(record.totalProfit);
}

export function writeFigures(
  record: Figures,
  total: SafeDecimal | number,
  profit: SafeDecimal,
  invested: number,
): void {
  const decimal = new SafeDecimal(total);
  record.totalProfit = decimal.toNumber();
  record.profit = profit.toNumber();
  record.unRealizedProfit = decimal.sub(profit).toNumber();
  writePercents(record, invested);
}

export function _calcSRProfit(order: OrderOf<'SR'>, tickers: readonly Ticker[] = []): OrderOf<'SR'> {
  const record = order.exchangeSROrder;
  const { quote, exchange = ExchangeID.VURUDUZ2 } = order;
  if (!order.isRunning) {
    const value = valueAtClose(record.coins, (coin) => coin.closeBaseAmount).add(record.closedQuoteAmount);
    writeFigures(record, value.sub(record.totalInvest), new SafeDecimal(record.profit), record.totalInvest);
    return order;
  }
  const value = valueOfCoins(record.coins, tickers, { quote, exchange });
  const total = totalOf(value, record.currentQuoteAmount, record.totalInvest, true);
  // While the bot runs, this field has the worth of its coins, not a gain.
  if (value) record.unRealizedProfit = value.toNumber();
  if (total) record.totalProfit = total.toNumber();
  writePercents(record, record.totalInvest);
  return order;
}

export function _calcMTGProfit(order: OrderOf<'martingale'>, tickers: readonly Ticker[] = []): OrderOf<'martingale'> {
  const record = order.exchangeMTGOrder;
  const value = order.isRunning
    ? valueOfCoins(record.coins, tickers, { quote: order.quote })
    : valueAtClose(record.coins, (coin) => coin.currentBaseAmount);
  const total = totalOf(value, record.currentQuoteAmount, record.totalInvest, order.isRunning);
  writeFigures(record, total ?? record.totalProfit, new SafeDecimal(record.profit), record.totalInvest);
  return order;
}

export function _calcEnhancedAipProfit(
  order: OrderOf<'enhanced_aip'>,
  tickers: readonly Ticker[] = [],
): OrderOf<'enhanced_aip'> {
  const record = order.exchangeEnhancedAipOrder;
  const { coins, investment } = record;
  const worthOf = (amountOf: (coin: (typeof coins)[number]) => number) =>
    order.isRunning ? valueOfCoins(coins, tickers, { quote: order.quote }, amountOf) : valueAtClose(coins, amountOf);
  const value = worthOf((coin) => coin.currentBaseAmount);
  const staked = worthOf((coin) => coin.stakingProfit);
  const total = totalOf(value, record.currentQuoteAmount, investment, order.isRunning);
  if (!total || !staked) return order;
  writeFigures(record, total, staked, investment);
  // The profit is a number of coins. Its percentage is of their worth.
  record.profit = SafeDecimal.sum(coins.map((coin) => coin.stakingProfit)).toNumber();
  return order;
}
