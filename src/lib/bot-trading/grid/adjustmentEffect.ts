import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { isSet } from '../isSet';
import { type GridAdjustment, GridAPProcessor } from './GridAPProcessor';
import { GridClassicProcessor } from './GridClassicProcessor';
import { runningGrid } from './runningGrid';

/** Effect of new prices on the coins that a running grid holds. Amounts are 0 or more. */
export interface AdjustmentEffect {
  /**
   * Part of the base coin in the bot's value before the change, as a fraction; `shareAfter` is that after it. Absent
   * for a bot without coins.
   */
  shareBefore?: SafeDecimal;
  shareAfter?: SafeDecimal;
  /** Amount of the base coin that the bot buys at once; `sells` is what it sells. */
  buys: SafeDecimal;
  sells: SafeDecimal;
  /** Amount of the base coin that the user's added money buys; `addedQuote` is the money that is left. */
  addedBase: SafeDecimal;
  addedQuote: SafeDecimal;
  /**
   * Result of the coins that are sold at once, beyond their cost: usually a loss. Absent while the cost isn't known.
   */
  resultNow?: SafeDecimal;
  /** `resultNow` together with the result of the other coins, once the new grid has sold them. */
  resultInAll?: SafeDecimal;
}

const { max, min } = SafeDecimal;

function baseShare(base: DecimalInput, quote: DecimalInput, price: DecimalInput): SafeDecimal | undefined {
  const inQuote = SafeDecimal.mul(base, price);
  const worth = inQuote.add(quote);
  return worth.isZero() ? undefined : inQuote.div(worth);
}

/** Effect of a change on a grid; undefined for bots other than grids, and while the range or the price isn't known. */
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
