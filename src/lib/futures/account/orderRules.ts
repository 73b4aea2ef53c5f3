import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  CustomOrderSide,
  type CustomOrderType,
  FutureOrderMarginType,
  FuturePositionSide,
  FuturesOrderTypeUI,
  InvestSymbolSide,
  OrderPositionMode,
} from '../wireFutures';

const { SELL, BUY } = CustomOrderSide;
const { BOTH, LONG, SHORT } = FuturePositionSide;
const { BUYSELL, OPENCLOSE } = OrderPositionMode;

/** Effect of an order on the position that is held. */
export const PositionSideChanged = {
  KEEP_ORIGIN: 'KEEP_ORIGIN',
  PARTIAL_CLOSING: 'PARTIAL_CLOSING',
  FULL_CLOSING: 'FULL_CLOSING',
  REVERSE: 'REVERSE',
} as const;
export type PositionSideChanged = (typeof PositionSideChanged)[keyof typeof PositionSideChanged];

export const isFuturesLimit = (type?: CustomOrderType): boolean => type === 'limit' || type === 'post';

/**
 * Whether an order trades at the market price. The type "market" doesn't count: it names no amount, and orders of that
 * type do stand in lists.
 */
export const isFuturesMarket = (type?: CustomOrderType): boolean =>
  type === 'market_amt' || type === 'market_qty' || type === 'ats';

export const mapOrderTypeToUI = (type?: CustomOrderType): FuturesOrderTypeUI =>
  isFuturesLimit(type) ? FuturesOrderTypeUI.limit : FuturesOrderTypeUI.market;

/** Whether an account can hold a long and a short position of a contract beside each other. */
export const isOpenCloseMode = (mode?: string): boolean => mode?.toUpperCase() === OPENCLOSE;

export const isOrderCrossMode = (margin?: FutureOrderMarginType): boolean => margin === FutureOrderMarginType.CROSS;

/** Whether an order can only make its position smaller: a sale from a long one, or a purchase for a short one. */
export const isOrderReduceOnly = (side: CustomOrderSide, positionSide?: FuturePositionSide): boolean =>
  positionSide === (side === SELL ? LONG : SHORT);

export const isClosePosition = (
  mode: OrderPositionMode,
  side: CustomOrderSide,
  positionSide?: FuturePositionSide,
): boolean => mode !== BUYSELL && isOrderReduceOnly(side, positionSide);

/** Side of the position that an order goes to. */
export function getPositionSide(mode: OrderPositionMode, reduceOnly: boolean, side: CustomOrderSide) {
  if (reduceOnly) return side === BUY ? SHORT : LONG;
  if (mode === BUYSELL) return BOTH;
  return side === BUY ? LONG : SHORT;
}

interface TypedAmount {
  qty: DecimalInput;
  price?: string;
  orderSide: CustomOrderSide;
  curPrice: DecimalInput;
  investSide: InvestSymbolSide;
  leverage: DecimalInput;
}

/** Amount of the coin that an order buys; below 0 for a sale. */
export function getTradeQty({ qty, price, orderSide, curPrice, investSide, leverage }: TypedAmount): string {
  const value = investSide === InvestSymbolSide.cost ? SafeDecimal.mul(qty, leverage) : new SafeDecimal(qty);
  const amount = investSide === InvestSymbolSide.base ? value : value.div(price || curPrice);
  return amount.mul(orderSide === SELL ? -1 : 1).toString();
}

export const getTradePrice = <T>({
  orderType,
  price,
  curPrice,
}: {
  orderType: CustomOrderType;
  price: T;
  curPrice: T;
}) => (isFuturesLimit(orderType) ? price : curPrice);

/**
 * Effect of an order on the position that is held. `orderQty` and the position's quantity are above 0 for long, below 0
 * for short.
 */
export function getPositionChanged(
  orderQty: DecimalInput,
  reduceOnly: boolean,
  position?: { positionQuantity: DecimalInput },
): PositionSideChanged {
  const { KEEP_ORIGIN, PARTIAL_CLOSING, FULL_CLOSING, REVERSE } = PositionSideChanged;
  if (!position) return KEEP_ORIGIN;
  const held = new SafeDecimal(position.positionQuantity);
  const after = held.add(orderQty);
  if (after.isZero()) return FULL_CLOSING;
  if (after.gt(0) !== held.gt(0)) return reduceOnly ? FULL_CLOSING : REVERSE;
  return after.abs().gt(held.abs()) ? KEEP_ORIGIN : PARTIAL_CLOSING;
}
