import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import type { FirstGridRecord, InfinityGridRecord } from '../orderModel/firstGrids';
import { ExchangeID, isZorvik } from '../wireExchangeIds';
import { ExchangeOrderType } from '../wireOrderTypes';
import { guardedPercentOf } from './percent';

type FirstGrid = OrderOf<'grid'> | OrderOf<'ig'>;

/** 9 August 2019, 04:00 UTC: the server keeps the pured figures apart for bots created later. */
const PURED_FIGURES_SINCE = 1565323200000;

interface PairProfit {
  beforeFees: number;
  cost: number;
  fee: number;
  feeRefund: number;
}

/** The own exchange reports what it took; elsewhere the user may have set the rate that he pays. */
function afterFees({ beforeFees, cost, fee, feeRefund }: PairProfit, ownRate: number | null): SafeDecimal {
  const taken = ownRate === null ? fee : SafeDecimal.mul(ownRate, cost);
  return new SafeDecimal(beforeFees).sub(taken).add(feeRefund);
}

function pairProfits(order: FirstGrid, record: FirstGridRecord | InfinityGridRecord, before: [number, number]) {
  const ownRate = isZorvik(order.exchange ?? ExchangeID.VURUDUZ2) ? null : record.userDefineFeeRate;
  return [
    afterFees(
      {
        beforeFees: before[0],
        cost: record.totalCost,
        fee: record.totalFeeInQuote,
        feeRefund: record.totalFeeRefundInQuote,
      },
      ownRate,
    ),
    afterFees(
      {
        beforeFees: before[1],
        cost: record.puredCost,
        fee: record.puredFeeInQuote,
        feeRefund: record.puredFeeRefundInQuote,
      },
      ownRate,
    ),
  ] as const;
}

/** The first spot grid and the infinity grid. */
export function _calcGridProfit(order: FirstGrid, price: number): FirstGrid {
  const record = order.orderType === ExchangeOrderType.grid ? order.exchangeGridOrder : order.exchangeIGOrder;
  record.latestPrice = price;

  const valuedAt = order.isRunning ? price : record.closedPrice || price;
  const holdsCoins = record.latestBaseAmount !== 0 || record.latestQuoteAmount !== 0;
  const total =
    holdsCoins && valuedAt
      ? SafeDecimal.mul(valuedAt, record.latestBaseAmount).add(record.latestQuoteAmount).sub(record.totalInvest)
      : new SafeDecimal(0);

  const before: [number, number] =
    'gridProfitOriginal' in record
      ? [record.gridProfitOriginal, record.puredGridProfitOriginal]
      : [record.profitOriginal, record.puredProfitOrigin];
  const [earned, puredOnly] = pairProfits(order, record, before);
  const pured = order.timestamp > PURED_FIGURES_SINCE ? puredOnly : earned;
  const percent = (figure: SafeDecimal) => guardedPercentOf(figure, record.totalInvest);

  record.totalProfit = record.puredTotalProfit = total.toNumber();
  record.totalProfitPercent = record.puredTotalProfitPercent = percent(total);
  record.unrealizedProfit = total.sub(earned).toNumber();
  record.unrealizedProfitPercent = percent(total.sub(earned));
  record.puredUnrealizedProfit = total.sub(pured).toNumber();
  record.puredUnrealizedProfitPercent = percent(total.sub(pured));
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
  return order;
}
