import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { isOpenCloseMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import {
  CustomOrderSide,
  type FuturePositionSide,
  type InvestSymbolSide,
  type OrderPositionMode,
} from '../wireFutures';

/** The position that an order is about, and the one beside it where an account has both. */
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

/** What an order closes first, without a sign. */
export function getPositionReverseQty(
  side: CustomOrderSide,
  position: FuturesPosition | undefined,
  opensBeside: boolean,
): SafeDecimal {
  const held = new SafeDecimal(position?.positionQuantity);
  const isOpposite = side === CustomOrderSide.BUY ? held.lt(0) : held.gt(0);
  return isOpposite && !opensBeside ? held.abs() : new SafeDecimal(0);
}

/** Prices move while a market order is on its way: so much of what the margin carries is used. */
const SURE_PART = '0.95';

interface Purchase {
  isLimit: boolean;
  investSide: Exclude<InvestSymbolSide, 'cost'>;
  /** What the margin carries: itself times the leverage. */
  power: DecimalInput;
  /** What is held on the other side, and so closed first: it needs no margin. Without a sign. */
  closes: DecimalInput;
  /** At which a typed value is turned into an amount. */
  price: DecimalInput;
  /** The worst one at which it may fill. */
  worstPrice: DecimalInput;
}

/** The most that an order may be, by the margin alone: an amount, or its value. */
export function getMaxCanBuy({ isLimit, investSide, power, closes, price, worstPrice }: Purchase): SafeDecimal {
  const used = SafeDecimal.mul(power, isLimit ? 1 : SURE_PART);
  const closedValue = SafeDecimal.mul(closes, price);
  if (investSide === 'base') return used.div(worstPrice).add(closes);
  // The exchange turns the value of a market order into an amount by itself.
  return isLimit ? used.div(worstPrice).mul(price).add(closedValue) : used.add(closedValue);
}
