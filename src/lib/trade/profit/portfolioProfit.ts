import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { ExchangeID } from '../wireExchangeIds';
import { percentOf } from './percent';
import { latestPrice, type Ticker } from './ticker';

type Tickers = readonly Ticker[] | undefined;

interface HeldCoin {
  base: string;
  currentBaseAmount: number;
}

interface Market {
  quote: string;
  /** Any market when absent. */
  exchange?: string;
}

const ZERO = new SafeDecimal(0);

/**
 * The value of a portfolio's coins in the quote coin. Nothing while a coin that the bot holds has no price: a sum
 * without it would read as a loss.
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

/** What the coins of a closed bot were worth at its end. */
export function valueAtClose<C extends { closePrice: number }>(coins: C[], amountOf: (coin: C) => number): SafeDecimal {
  return coins.reduce((value, coin) => SafeDecimal.mul(coin.closePrice, amountOf(coin)).add(value), ZERO);
}

export function _calcSRProfit(order: OrderOf<'SR'>, tickers: Tickers): OrderOf<'SR'> {
  const record = order.exchangeSROrder;
  record.profitPercent = percentOf(record.profit, record.totalInvest);
  if (order.isRunning) {
    if (!tickers) return order;
    const { quote, exchange = ExchangeID.VURUDUZ2 } = order;
    const value = valueOfCoins(record.coins, tickers, { quote, exchange });
    if (value) {
      const total = value.add(record.currentQuoteAmount).sub(record.totalInvest);
      // While the bot runs this is the value of its coins, not a gain.
      record.unRealizedProfit = value.toNumber();
      record.totalProfit = total.toNumber();
      record.totalProfitPercent = percentOf(total, record.totalInvest);
    }
  } else {
    const total = valueAtClose(record.coins, (coin) => coin.closeBaseAmount)
      .add(record.closedQuoteAmount)
      .sub(record.totalInvest);
    record.totalProfit = total.toNumber();
    record.unRealizedProfit = total.sub(record.profit).toNumber();
    record.totalProfitPercent = percentOf(total, record.totalInvest);
  }
  record.unrealizedProfitPercent = percentOf(record.unRealizedProfit, record.totalInvest);
  return order;
}

export function _calcMTGProfit(order: OrderOf<'martingale'>, tickers: Tickers): OrderOf<'martingale'> {
  const record = order.exchangeMTGOrder;
  if (order.isRunning && !tickers) return order;
  const value = order.isRunning
    ? valueOfCoins(record.coins, tickers ?? [], { quote: order.quote })
    : valueAtClose(record.coins, (coin) => coin.currentBaseAmount);
  const total =
    totalOf(value, record.currentQuoteAmount, record.totalInvest, order.isRunning) ??
    new SafeDecimal(record.totalProfit);
  const unrealized = total.sub(record.profit);
  record.totalProfit = total.toNumber();
  record.unRealizedProfit = unrealized.toNumber();
  record.profitPercent = percentOf(record.profit, record.totalInvest);
  record.unrealizedProfitPercent = percentOf(unrealized, record.totalInvest);
  record.totalProfitPercent = percentOf(total, record.totalInvest);
  return order;
}

/** A running bot that holds nothing yet has no profit, whatever was invested. */
export function totalOf(
  coins: SafeDecimal | undefined,
  quoteAmount: number,
  invested: number,
  isRunning: boolean,
): SafeDecimal | undefined {
  const value = coins?.add(quoteAmount);
  return isRunning && value?.isZero() ? ZERO : value?.sub(invested);
}

export function _calcEnhancedAipProfit(order: OrderOf<'enhanced_aip'>, tickers: Tickers): OrderOf<'enhanced_aip'> {
  const record = order.exchangeEnhancedAipOrder;
  const { coins, investment } = record;
  let value: SafeDecimal | undefined;
  let staked: SafeDecimal | undefined;
  if (!order.isRunning) {
    value = valueAtClose(coins, (coin) => coin.currentBaseAmount);
    staked = valueAtClose(coins, (coin) => coin.stakingProfit);
  } else if (tickers) {
    value = valueOfCoins(coins, tickers, { quote: order.quote });
    staked = valueOfCoins(coins, tickers, { quote: order.quote }, (coin) => coin.stakingProfit);
  }
  const total = totalOf(value, record.currentQuoteAmount, investment, order.isRunning);
  if (!total || !staked) return order;
  const unrealized = total.sub(staked);
  record.totalProfit = total.toNumber();
  record.totalProfitPercent = percentOf(total, investment);
  // Rewards in the coins themselves; their percentage counts what they are worth.
  record.profit = coins.reduce((sum, coin) => sum.add(coin.stakingProfit), ZERO).toNumber();
  record.profitPercent = percentOf(staked, investment);
  record.unRealizedProfit = unrealized.toNumber();
  record.unrealizedProfitPercent = percentOf(unrealized, investment);
  return order;
}
