import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import type { FirstGridRecord, InfinityGridRecord } from '../orderModel/firstGrids';
import { ExchangeID, isZorvik } from '../wireExchangeIds';
import { ExchangeOrderType } from '../wireOrderTypes';
import { guardedPercentOf } from './percent';

export type FirstGrid = OrderOf<'grid'> | OrderOf<'ig'>;

/**
 * 9 August 2019, 04:00 UTC: for bots created later, the server keeps separate figures of the bot's own pairs ("pured").
 */
const PURED_FIGURES_SINCE = 1565323200000;

/** Profit of completed pairs before fees. The infinity grid names it `profit`. */
const earnedBeforeFees = (record: FirstGridRecord | InfinityGridRecord) =>
  'gridProfitOriginal' in record
    ? { all: record.gridProfitOriginal, pured: record.puredGridProfitOriginal }
    : { all: record.profitOriginal, pured: record.puredProfitOrigin };

/** Fills in the profit of the first spot grid or an infinity grid. */
export function _calcGridProfit(order: FirstGrid, price: number): FirstGrid {
  const record = order.orderType === ExchangeOrderType.grid ? order.exchangeGridOrder : order.exchangeIGOrder;
  record.latestPrice = price;

  // This exchange reports the fees that it took; for others the user may have set their own fee rate.
  const ownRate = isZorvik(order.exchange ?? ExchangeID.VURUDUZ2) ? null : record.userDefineFeeRate;
  const afterFees = (earned: number, cost: number, fee: number, refund: number) =>
    new SafeDecimal(earned).sub(ownRate === null ? fee : SafeDecimal.mul(ownRate, cost)).add(refund);
  const before = earnedBeforeFees(record);
  const earned = afterFees(before.all, record.totalCost, record.totalFeeInQuote, record.totalFeeRefundInQuote);
  const pured =
    order.timestamp > PURED_FIGURES_SINCE
      ? afterFees(before.pured, record.puredCost, record.puredFeeInQuote, record.puredFeeRefundInQuote)
      : earned;
  const percent = (figure: SafeDecimal) => guardedPercentOf(figure, record.totalInvest);
  if ('gridProfit' in record) {
    record.gridProfit = earned.toNumber();
    record.gridProfitPercent = percent(earned);
    record.puredGridProfit = pured.toNumber();
    record.puredGridProfitPercent = percent(pured);
  } else {
    record.profit = earned.toNumber();
    record.profitPercent = percent(earned);
    record.puredProfit = pured.toNumber();
    record.puredProfitPercent = percent(pured);
  }

  const valuedAt = order.isRunning ? price : record.closedPrice || price;
  const holdsCoins = record.latestBaseAmount !== 0 || record.latestQuoteAmount !== 0;
  const total = holdsCoins
    ? SafeDecimal.mul(valuedAt, record.latestBaseAmount).add(record.latestQuoteAmount).sub(record.totalInvest)
    : new SafeDecimal(0);
  record.totalProfit = record.puredTotalProfit = total.toNumber();
  record.totalProfitPercent = record.puredTotalProfitPercent = percent(total);
  record.unrealizedProfit = total.sub(earned).toNumber();
  record.unrealizedProfitPercent = percent(total.sub(earned));
  record.puredUnrealizedProfit = total.sub(pured).toNumber();
  record.puredUnrealizedProfitPercent = percent(total.sub(pured));
  return order;
}
