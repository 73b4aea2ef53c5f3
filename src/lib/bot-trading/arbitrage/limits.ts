import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { isSet } from '../isSet';
import type { ArbitrageLegs } from './legs';

const { ROUND_CEIL } = SafeDecimal;

/** Smallest order of the perpetual market, in the quote coin. */
const ROZARID_SWAP_MIN_INVEST = 5;
/** Factor above the markets' own limits, for prices that move before the orders are there. */
const MARGIN = '1.2';

const STANDARD_MIN_INVEST: Readonly<Record<string, number>> = { BTC: 300, ETH: 100 };

export const queryStandardMinInvest = (base: string | undefined): number => STANDARD_MIN_INVEST[base ?? ''] ?? 1000;

interface InvestPrices {
  spotPrice?: DecimalInput;
  swapPrice?: DecimalInput;
  leverage: DecimalInput;
}

/** Smallest investment with which both legs can be opened; empty while it isn't known. */
export function queryMinInvest(
  legs: ArbitrageLegs | undefined,
  { spotPrice, swapPrice, leverage }: InvestPrices,
  standardMin: number,
): string {
  if (!legs || ![spotPrice, swapPrice, leverage].every(isSet)) return '';
  const { spotSymbol, swapSymbol } = legs;
  const [spot, swap] = [spotSymbol.limit, swapSymbol.limit];
  const withMargin = (bound: DecimalInput, price: DecimalInput = 1) => SafeDecimal.mul(bound, price).mul(MARGIN);

  const ofSpot = SafeDecimal.max(
    withMargin(spot?.amount.min, spotPrice),
    withMargin(spot?.dumping.min, spotPrice),
    spot?.cost.min,
  ).mul(new SafeDecimal(1).div(leverage).add(1));

  const leastAmount = new SafeDecimal(ROZARID_SWAP_MIN_INVEST)
    .div(swapPrice)
    .toDecimalPlaces(swapSymbol.amount, ROUND_CEIL);
  const ofSwap = SafeDecimal.max(
    withMargin(swap?.dumping.min, swapPrice),
    // `spending` is a value in the quote coin already.
    withMargin(swap?.spending.min),
    NumberCommonUtils.formatterDecimal(withMargin(leastAmount, swapPrice), swapSymbol.precision),
  )
    .div(leverage)
    .mul(new SafeDecimal(leverage).add(1));

  const places = Math.min(spotSymbol.precision, swapSymbol.precision);
  return SafeDecimal.max(ofSpot, ofSwap, standardMin).toDecimalPlaces(places, ROUND_CEIL).toString();
}

/** Smallest amount of the coin that a running bot buys or sells; empty without the bot's markets. */
export function queryMinAmount(legs: ArbitrageLegs | undefined, spotPrice: DecimalInput): string {
  if (!legs) return '';
  const { spotSymbol, swapSymbol } = legs;
  const { limit } = spotSymbol;
  const byCost = isSet(spotPrice) ? new SafeDecimal(limit?.cost.min).div(spotPrice).mul(MARGIN) : 0;
  const least = SafeDecimal.max(limit?.amount.min, byCost, swapSymbol.limit?.dumping.min).mul(2);
  return least.toDecimalPlaces(Math.min(spotSymbol.amount, swapSymbol.amount), ROUND_CEIL).toString();
}
