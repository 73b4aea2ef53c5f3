import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { isSet } from '../isSet';
import { type GridAdjustment, GridAPProcessor } from './GridAPProcessor';
import { GridClassicProcessor } from './GridClassicProcessor';
import { runningGrid } from './runningGrid';

/** What new prices do to the coins that a running grid holds. Amounts are 0 or more. */
export interface AdjustmentEffect {
  /** The base coin's share of the bot's worth, before and after: fractions. Absent for a bot without coins. */
  shareBefore?: SafeDecimal;
  shareAfter?: SafeDecimal;
  /** Of the base coin, at once. */
  buys: SafeDecimal;
  sells: SafeDecimal;
  /** Of the quote coin that the owner adds: the base coins that it buys, and what is left. */
  addedBase: SafeDecimal;
  addedQuote: SafeDecimal;
  /** What the coins sold at once bring beyond their cost; mostly negative. Absent while the cost isn't known. */
  resultNow?: SafeDecimal;
  /** The same, with the other coins sold by the new grid. */
  resultInAll?: SafeDecimal;
}

const { max, min } = SafeDecimal;

function baseShare(base: DecimalInput, quote: DecimalInput, price: DecimalInput): SafeDecimal | undefined {
  const inQuote = SafeDecimal.mul(base, price);
  const worth = inQuote.add(quote);
  return worth.isZero() ? undefined : inQuote.div(worth);
}

/** Nothing for other bots than grids, and while range or price aren't known. */
export function adjustmentEffect(
  { params, addQuoteAmount }: GridAdjustment,
  order: ExchangeOrder,
): AdjustmentEffect | undefined {
  const grid = runningGrid(order);
  const needs = GridClassicProcessor.calculateOpenPositionCoinValue(params);
  const price = params.currentPrice;
  if (!grid || !needs || !isSet(price)) return undefined;
  const change = new SafeDecimal(needs.needBase).sub(grid.base);
  const buys = max(change, 0);
  const sells = max(new SafeDecimal(0).sub(change), 0);
  const addedBase = min(buys, new SafeDecimal(addQuoteAmount).div(price));
  const cost = isSet(grid.costPrice) ? new SafeDecimal(grid.costPrice) : undefined;
  const sellPrice = GridAPProcessor.calcUserParamsAvgSellPrice(params);
  const resultNow = cost ? sells.mul(new SafeDecimal(price).sub(cost)) : undefined;
  const kept = new SafeDecimal(grid.base).sub(sells);
  return {
    shareBefore: baseShare(grid.base, grid.quote, price),
    shareAfter: baseShare(needs.needBase, needs.needQuote, price),
    buys,
    sells,
    addedBase,
    addedQuote: new SafeDecimal(addQuoteAmount).sub(addedBase.mul(price)),
    resultNow,
    resultInAll: cost && sellPrice && resultNow?.add(kept.mul(sellPrice.sub(cost))),
  };
}
