import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { isOpenCloseMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import {
  CustomOrderSide,
  type FuturePositionSide,
  type InvestSymbolSide,
  type OrderPositionMode,
} from '../wireFutures';

/** The position that an order is about, and the one on the other side where an account holds both. */
export function getReversePosition(
  positions: readonly FuturesPosition[],
  positionSide: FuturePositionSide,
  positionMode: OrderPositionMode,
): { position?: FuturesPosition; rPosition?: FuturesPosition } {
  if (!isOpenCloseMode(positionMode)) return { position: positions[0] };
  return {
    position: positions.find(({ position_side }) => position_side === positionSide),
    rPosition: positions.find(({ position_side }) => position_side !== positionSide),
  };
}

/** Amount of the opposite position that an order closes first, without a sign. */
export function getPositionReverseQty(
  side: CustomOrderSide,
  position: FuturesPosition | undefined,
  opensBeside: boolean,
): SafeDecimal {
  const held = new SafeDecimal(position?.positionQuantity);
  const isOpposite = side === CustomOrderSide.BUY ? held.lt(0) : held.gt(0);
  return isOpposite && !opensBeside ? held.abs() : new SafeDecimal(0);
}

/** Part of the buying power that a market order uses: prices move while the order is on its way. */
const SURE_PART = '0.95';

interface Purchase {
  isLimit: boolean;
  investSide: Exclude<InvestSymbolSide, 'cost'>;
  /** Value that the margin can buy: margin times leverage. */
  power: DecimalInput;
  /** Amount held on the other side, without a sign. The order closes it first, which needs no margin. */
  closes: DecimalInput;
  /** Price at which a typed value is turned into an amount. */
  price: DecimalInput;
  /** Worst price at which the order may fill. */
  worstPrice: DecimalInput;
}

/** Largest order that the margin allows, as an amount or as its value. */
export function getMaxCanBuy({ isLimit, investSide, power, closes, price, worstPrice }: Purchase): SafeDecimal {
  const used = SafeDecimal.mul(power, isLimit ? 1 : SURE_PART);
  const closedValue = SafeDecimal.mul(closes, price);
  if (investSide === 'base') return used.div(worstPrice).add(closes);
  // The exchange turns the value of a market order into an amount by itself.
  return isLimit ? used.div(worstPrice).mul(price).add(closedValue) : used.add(closedValue);
}
