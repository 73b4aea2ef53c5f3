import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  type ArbitrageRecord,
  annualizedReturns,
  type CoinMarginedArbitrageRecord,
  type ReverseArbitrageRecord,
} from '../orderModel/arbitrage';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { mostInvested, percentOf } from './percent';

type AnyArbitrageRecord = ArbitrageRecord | CoinMarginedArbitrageRecord | ReverseArbitrageRecord;

const ZERO = new SafeDecimal(0);

/** Gain of the coins and of the contracts since the positions were opened, in the quote coin. */
const legsAt = (record: AnyArbitrageRecord, spotPrice: number, swapPrice: number) => ({
  spot: new SafeDecimal(spotPrice).sub(record.spotOpenPrice).mul(record.spotPosition),
  swap: new SafeDecimal(swapPrice).sub(record.swapOpenPrice).mul(record.swapPosition),
});

/** Funding income in the coin of the profit: the settled part, and the open part converted at the current price. */
function fundingOf(record: CoinMarginedArbitrageRecord, convert: (open: SafeDecimal) => SafeDecimal): SafeDecimal {
  const open = new SafeDecimal(record.totalFundingFee).sub(record.realizedFundingFee);
  // A stopped bot has settled all its funding income, and no longer needs a price.
  return (open.isZero() ? ZERO : convert(open)).add(record.realizedFundingFeeValue);
}

const feesOf = (record: AnyArbitrageRecord): SafeDecimal => new SafeDecimal(0).sub(record.spotFee).sub(record.swapFee);

function writeTotals(record: AnyArbitrageRecord, total: SafeDecimal, unrealized: SafeDecimal, fee: SafeDecimal): void {
  record.accumulatedFee = fee.toNumber();
  record.unRealizedProfit = unrealized.toNumber();
  record.totalProfit = total.toNumber();
  record.unrealizedProfitPercent = percentOf(record.unRealizedProfit, mostInvested(record));
  record.totalProfitPercent = percentOf(record.totalProfit, mostInvested(record));
}

export function _calcFSAProfit(order: OrderOf<'fsa'>, spotPrice: number, swapPrice: number): OrderOf<'fsa'> {
  const record = order.exchangeFSAOrder;
  const legs = legsAt(record, spotPrice, swapPrice);
  const unrealized = order.isRunning ? legs.spot.add(legs.swap) : ZERO;
  const fee = feesOf(record)
    .add(record.spotRealizedPnl)
    .add(record.swapRealizedPnl)
    .add(record.insuranceFee)
    .sub(record.insuranceDeductTotal)
    .sub(record.strategyDeductTotal);
  writeTotals(record, unrealized.add(record.gridProfit).add(fee), unrealized, fee);
  record.gridProfitPercent = percentOf(record.gridProfit, mostInvested(record));
  return order;
}

function writeFunding(record: CoinMarginedArbitrageRecord, funding: SafeDecimal, spotPrice: number): void {
  Object.assign(record, annualizedReturns(record, spotPrice));
  record.profit = funding.toNumber();
  record.profitPercent = percentOf(record.profit, mostInvested(record));
}

/**
 * Fills in the profit of a coin-margined arbitrage bot. Its contract pays in coins, which are worth their spot price.
 */
export function _calcCMFSAProfit(order: OrderOf<'cm_fsa'>, spotPrice: number, swapPrice: number): OrderOf<'cm_fsa'> {
  const record = order.exchangeCMFSAOrder;
  const legs = legsAt(record, spotPrice, swapPrice);
  const unrealized = order.isRunning ? legs.swap.mul(spotPrice).div(swapPrice).add(legs.spot) : ZERO;
  const funding = fundingOf(record, (coins) => coins.mul(spotPrice));
  const fee = feesOf(record);
  writeFunding(record, funding, spotPrice);
  writeTotals(record, funding.add(unrealized).add(fee), unrealized, fee);
  return order;
}

/** Fills in the profit of a reverse arbitrage bot. All figures are in the base coin. */
export function _calcReverseFSAProfit(
  order: OrderOf<'reverse_fsa'>,
  spotPrice: number,
  swapPrice: number,
): OrderOf<'reverse_fsa'> {
  const record = order.exchangeReverseFSAOrder;
  const legs = legsAt(record, spotPrice, swapPrice);
  const unrealized = order.isRunning ? legs.spot.add(legs.swap).div(spotPrice) : ZERO;
  const funding = fundingOf(record, (dollars) => dollars.div(spotPrice));
  const fee = feesOf(record);
  const total = unrealized.add(funding).add(fee).add(record.spotRealizedPnl).add(record.swapRealizedPnl);
  writeFunding(record, funding, spotPrice);
  writeTotals(record, total, unrealized, fee);
  return order;
}
