import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { tradedBase } from '../orderModel/smartCopy';
import { totalOf, valueAtClose, valueOfCoins, writeFigures } from './portfolioProfit';
import { latestPrice, type Ticker } from './ticker';

type SmartCopyOrder = OrderOf<'SC'>;

const ZERO = new SafeDecimal(0);

/**
 * Fills in the profit of a running futures bot. Margin that was added later counts as invested, but percentages are of
 * the first investment.
 */
function calcFuturesProfit(order: SmartCopyOrder, tickers: readonly Ticker[]): void {
  const record = order.exchangeSCOrder;
  const traded = record.coins.find((coin) => !coin.isLeverage);
  const price = traded && latestPrice(tickers, tradedBase(traded), order.quote);
  const position = record.coins[0];
  const quantity = new SafeDecimal(position?.qty_long).add(position?.qty_short);
  const paid = new SafeDecimal(position?.amount_long).add(position?.amount_short).add(position?.amount_settle);
  // Quantity times average open price is the negative sum of all payments, so no division is needed.
  const open = quantity.isZero() ? ZERO : price && quantity.mul(price).add(paid);
  const total = open ? open.add(record.currentQuoteAmount).sub(record.totalInvest) : record.totalProfit;
  const serverProfit = order.originOrderData.qv_order_data?.portfolio?.[0]?.profit;
  const realized = new SafeDecimal(serverProfit).add(position?.funding_fee);
  writeFigures(record, total, realized, record.quoteOriginalInvestment);
}

/** Fills in the profit of a bot that follows an expert's signal, with coins or with a futures position. */
export function _calcSCProfit(order: SmartCopyOrder, tickers: readonly Ticker[] = []): SmartCopyOrder {
  const record = order.exchangeSCOrder;
  const { currentQuoteAmount, totalInvest } = record;
  if (record.trade_type === 'futures') {
    if (order.isRunning) calcFuturesProfit(order, tickers);
    else {
      const total = new SafeDecimal(currentQuoteAmount).sub(totalInvest);
      writeFigures(record, total, total, record.quoteOriginalInvestment);
    }
    return order;
  }
  const coins = record.coins.map((coin) => ({ base: tradedBase(coin), currentBaseAmount: coin.currentBaseAmount }));
  const value = order.isRunning
    ? valueOfCoins(coins, tickers, { quote: order.quote })
    : valueAtClose(record.coins, (coin) => coin.currentBaseAmount);
  const total = totalOf(value, currentQuoteAmount, totalInvest, order.isRunning);
  const profit = SafeDecimal.sum(record.coins.map((coin) => coin.profit));
  writeFigures(record, total ?? record.totalProfit, profit, totalInvest);
  return order;
}
