import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  type ArbitrageRecord,
  annualizedReturns,
  type CoinMarginedArbitrageRecord,
  type ReverseArbitrageRecord,
} from '../orderModel/arbitrage';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { percentOf } from './percent';

type AnyArbitrageRecord = ArbitrageRecord | CoinMarginedArbitrageRecord | ReverseArbitrageRecord;

const ZERO = new SafeDecimal(0);

/** What each leg has gained since it was opened, in the quote coin. Nothing while a price is missing. */
function openLegs(record: AnyArbitrageRecord, isRunning: boolean, spotPrice: number, swapPrice: number | undefined) {
  if (!isRunning || !spotPrice || !swapPrice) return undefined;
  return {
    spot: new SafeDecimal(spotPrice).sub(record.spotOpenPrice).mul(record.spotPosition),
    swap: new SafeDecimal(swapPrice).sub(record.swapOpenPrice).mul(record.swapPosition),
  };
}

const feesOf = (record: AnyArbitrageRecord): SafeDecimal => new SafeDecimal(0).sub(record.spotFee).sub(record.swapFee);

function writeTotals(record: AnyArbitrageRecord, total: SafeDecimal, unrealized: SafeDecimal, fee: SafeDecimal): void {
  record.accumulatedFee = fee.toNumber();
  record.unRealizedProfit = unrealized.toNumber();
  record.totalProfit = total.toNumber();
  record.unrealizedProfitPercent = percentOf(unrealized, record.investment);
  record.totalProfitPercent = percentOf(total, record.investment);
}

export function _calcFSAProfit(
  order: OrderOf<'fsa'>,
  spotPrice: number,
  swapPrice: number | undefined,
): OrderOf<'fsa'> {
  const record = order.exchangeFSAOrder;
  const legs = openLegs(record, order.isRunning, spotPrice, swapPrice);
  const unrealized = legs ? legs.spot.add(legs.swap) : ZERO;
  const fee = feesOf(record)
    .add(record.spotRealizedPnl)
    .add(record.swapRealizedPnl)
    .add(record.insuranceFee)
    .sub(record.insuranceDeductTotal)
    .sub(record.strategyDeductTotal);
  writeTotals(record, unrealized.add(record.gridProfit).add(fee), unrealized, fee);
  record.gridProfitPercent = percentOf(record.gridProfit, record.investment);
  return order;
}

/** The swap is margined in the coin: what it earns in coins is worth the spot price. */
export function _calcCMFSAProfit(
  order: OrderOf<'cm_fsa'>,
  spotPrice: number,
  swapPrice: number | undefined,
): OrderOf<'cm_fsa'> {
  const record = order.exchangeCMFSAOrder;
  const legs = openLegs(record, order.isRunning, spotPrice, swapPrice);
  const unrealized = legs ? legs.swap.mul(spotPrice).div(swapPrice).add(legs.spot) : ZERO;
  const funding = new SafeDecimal(record.totalFundingFee)
    .sub(record.realizedFundingFee)
    .mul(spotPrice)
    .add(record.realizedFundingFeeValue);
  const fee = feesOf(record);
  Object.assign(record, annualizedReturns(record, spotPrice));
  writeTotals(record, funding.add(unrealized).add(fee), unrealized, fee);
  record.profit = funding.toNumber();
  record.profitPercent = percentOf(funding, record.investment);
  return order;
}

/** All figures in the base coin. */
export function _calcReverseFSAProfit(
  order: OrderOf<'reverse_fsa'>,
  spotPrice: number,
  swapPrice: number | undefined,
): OrderOf<'reverse_fsa'> {
  const record = order.exchangeReverseFSAOrder;
  const legs = openLegs(record, order.isRunning, spotPrice, swapPrice);
  const unrealized = legs ? legs.spot.add(legs.swap).div(spotPrice) : ZERO;
  const funding = spotPrice
    ? new SafeDecimal(record.totalFundingFee)
        .sub(record.realizedFundingFee)
        .div(spotPrice)
        .add(record.realizedFundingFeeValue)
    : ZERO;
  const fee = feesOf(record);
  const total =
    legs || !order.isRunning
      ? unrealized.add(funding).add(fee).add(record.spotRealizedPnl).add(record.swapRealizedPnl)
      : new SafeDecimal(record.totalProfit);
  Object.assign(record, annualizedReturns(record, spotPrice));
  writeTotals(record, total, unrealized, fee);
  if (spotPrice) record.profit = funding.toNumber();
  record.profitPercent = percentOf(record.profit, record.investment);
  return order;
}
