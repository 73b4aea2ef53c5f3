/*
 * Turns a futures smart trade's open positions, quote balance and transfers into its profit
 * figures, written into the order's own record. The gains of the open positions are summed first,
 * then added to the balance and compared with the net investment.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { heldAmount, openGain } from '../futuresHolding';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import type { FuturesTradeRecord } from '../orderModel/futuresTrade';
import { ExchangeID } from '../wireExchangeIds';
import { guardedPercentOf } from './percent';
import { latestPrice, type Ticker } from './ticker';

const NOTHING = new SafeDecimal(0);

export const openHoldings = ({ portfolio }: FuturesTradeRecord) =>
  portfolio.filter((holding) => !heldAmount(holding).isZero());

/** Gains of all open positions; nothing until all their prices are known: a sum without one of them would be wrong. */
function openGains(
  { exchangeFSTOrder: record, quote, exchange = ExchangeID.VURUDUZ2 }: OrderOf<'futures_smart_trade'>,
  tickers: readonly Ticker[],
): SafeDecimal | undefined {
  let sum = NOTHING;
  for (const holding of openHoldings(record)) {
    const price = latestPrice(tickers, holding.base, quote, exchange);
    if (price === undefined) return undefined;
    sum = sum.add(openGain(holding, price));
  }
  return sum;
}

export function _calcFutureSmartTradeProfit(
  order: OrderOf<'futures_smart_trade'>,
  tickers: readonly Ticker[] = [],
): OrderOf<'futures_smart_trade'> {
  const record = order.exchangeFSTOrder;
  // An ended trade needs no tickers: its gains are zero, so its total rests on `quote_amount`
  // alone.
  const gains = order.isRunning ? openGains(order, tickers) : NOTHING;
  // Only a missing price stops here, before any write, so the earlier figures stay. A zero sum is
  // an object and passes.
  if (!gains) return order;
  // With 100 invested, 50 moved in and 30 out, this is 120. A balance of 90 and gains of -100
  // would give -130, which the limit below raises to -120.
  const invested = new SafeDecimal(record.quote_invest).add(record.transfer_in).sub(record.transfer_out);
  // The owner never loses more than the investment.
  const total = SafeDecimal.max(NOTHING.sub(invested), gains.add(record.quote_amount).sub(invested));
  record.unRealizedProfit = gains.toNumber();
  record.totalProfit = total.toNumber();
  record.unrealizedProfitPercent = guardedPercentOf(gains, record.totalInvest);
  record.totalProfitPercent = guardedPercentOf(total, record.totalInvest);
  return order;
}
