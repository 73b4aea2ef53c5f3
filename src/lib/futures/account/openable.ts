import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { CustomOrderSide, type FutureMarginType, type InvestSymbolSide, type OrderPositionMode } from '../wireFutures';
import type { WireFuturesBalance, WireFuturesPosition } from '../wireFuturesRecords';
import { isOrderCrossMode } from './orderRules';
import { getPositionBalance } from './positions';

const { BUY } = CustomOrderSide;
const { ROUND_CEIL, ROUND_DOWN } = SafeDecimal;

/** Part of a margin or limit that an order may use: prices move between the check and the order. */
export const SAFE_PART = '0.98';

interface OrderToCome {
  positionMode: OrderPositionMode;
  /** Signed amount of the position on the order's side; `reversePositionQty` is that of the position beside it. */
  positionQty?: DecimalInput;
  reversePositionQty?: DecimalInput;
  /** Typed amount, in the unit of `investSide`. */
  invest: DecimalInput;
  investSide: InvestSymbolSide;
  orderSide: CustomOrderSide;
  reduceOnly: boolean;
  isLimitOrder: boolean;
  /** Decimals of prices; `amountPrecision` tells those of amounts. */
  precision: number;
  amountPrecision?: number;
  leverageRow: { notional_limit: DecimalInput };
  marginType: FutureMarginType;
  markPrice: DecimalInput;
  /**
   * Price at which the order is expected to fill; `avgMarkPrice` also counts how far a large order moves the market.
   */
  esMarkPrice: DecimalInput;
  avgMarkPrice: DecimalInput;
}

/**
 * Amount that is held and counts toward the limit of the leverage tier. With shared margin, a long and a short position
 * beside each other both count.
 */
function heldAmount({ marginType, positionMode, positionQty, reversePositionQty, orderSide }: OrderToCome) {
  const held = new SafeDecimal(positionQty);
  if (marginType === 'CROSS' && positionMode === 'OPENCLOSE')
    return held.abs().add(SafeDecimal.abs(reversePositionQty));
  return held.gt(0) === (orderSide === BUY) ? held.abs() : new SafeDecimal(0);
}

/** Value of the position after the order, and the most that can still be added to the position at this leverage. */
export function getEstNotional(order: OrderToCome): [notional: string, mostToOpen: string] {
  const { invest, investSide, reduceOnly, precision, amountPrecision = 2, markPrice, esMarkPrice } = order;
  const held = heldAmount(order);
  const heldValue = held.mul(markPrice).abs();
  const limit = new SafeDecimal(order.leverageRow.notional_limit);
  const room = limit.mul(order.isLimitOrder && heldValue.isZero() ? 1 : SAFE_PART).sub(heldValue);
  const hasRoom = room.gt(0) && ![markPrice, esMarkPrice].some((price) => new SafeDecimal(price).isZero());
  const added = SafeDecimal.mul(invest, reduceOnly ? -1 : 1);
  const isBase = investSide === 'base';
  const notional = isBase ? held.add(added).mul(esMarkPrice) : held.mul(esMarkPrice).add(added);
  const most = isBase
    ? room.div(SafeDecimal.max(order.avgMarkPrice, esMarkPrice)).toDecimalPlaces(amountPrecision, ROUND_DOWN)
    : room.toDecimalPlaces(precision, ROUND_DOWN);
  return [NumberCommonUtils.formatterDecimalToStr(notional, precision, ROUND_CEIL), hasRoom ? most.toString() : '0'];
}

/** Average price of a market order: a little worse than the given price. */
export const calcMarketImpactAvgPrice = (price: DecimalInput, side: CustomOrderSide): SafeDecimal =>
  SafeDecimal.mul(price, side === BUY ? '1.001' : '0.999');

interface Prices {
  latestPrice: DecimalInput;
  markPrice: DecimalInput;
  orderSide: CustomOrderSide;
}

/** Cost of each coin beyond the mark price: it is lost at once, so margin must be there for it. */
export function getPriceDiff({ latestPrice, markPrice, orderSide }: Prices): SafeDecimal {
  if (!new SafeDecimal(latestPrice).gt(0)) return new SafeDecimal(0);
  const paid = calcMarketImpactAvgPrice(latestPrice, orderSide).sub(markPrice);
  return SafeDecimal.max(0, orderSide === BUY ? paid : paid.mul(-1));
}

interface Reversal {
  markPrice: DecimalInput;
  /** Price at which the order is expected to fill. */
  tradePrice: DecimalInput;
  position: Pick<WireFuturesPosition, 'leverage' | 'isolated_mode' | 'balances'> & { currency: string };
  reverseQtyAbs: DecimalInput;
  availableMargin: DecimalInput;
  priceDiff: DecimalInput;
}

/** Margin that a position gives back when it is closed, in addition to the available margin. */
function ownMargin(balance: WireFuturesBalance | undefined): SafeDecimal {
  if (!balance) return new SafeDecimal(0);
  return SafeDecimal.max(0, new SafeDecimal(balance.free).add(balance.unrealized_pnl).mul(SAFE_PART));
}

/** The largest order that closes a position and opens one on the other side. */
export function calcReverseMaxCanBuy(reversal: Reversal): SafeDecimal {
  const { position, reverseQtyAbs, availableMargin, priceDiff, markPrice, tradePrice } = reversal;
  const leverage = position.leverage || 1;
  const marginOfOne = new SafeDecimal(tradePrice).div(leverage);
  const costOfOne = marginOfOne.add(priceDiff);
  let margin = new SafeDecimal(availableMargin);
  if (!isOrderCrossMode(position.isolated_mode)) {
    margin = margin.add(ownMargin(getPositionBalance(position, position.currency)));
  } else {
    // A loss of this position is already taken off the available margin.
    margin = margin.add(SafeDecimal.mul(reverseQtyAbs, markPrice).div(leverage));
  }
  return SafeDecimal.max(0, margin.div(costOfOne)).add(reverseQtyAbs);
}
