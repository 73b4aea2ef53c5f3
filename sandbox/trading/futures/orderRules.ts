import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  CustomOrderType,
  FuturePositionSide,
  OrderPositionMode,
  type OrderSourceType,
} from '@/lib/futures/wireFutures';
import { Refusal } from '../../service';
import { limitsOf } from '../limits';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import type { ContractOrder, OrderShape } from './ContractOrders';
import type { FuturesAccount } from './FuturesAccount';

export interface ContractOrderRequest {
  readonly contract: Contract;
  readonly type: CustomOrderType;
  readonly side: Side;
  /** Position that the order is for. An account in `BUYSELL` mode needn't name it: each contract has only one. */
  readonly positionSide?: FuturePositionSide;
  readonly amount?: SafeDecimal;
  /** Value of a market order that names no amount. */
  readonly spending?: SafeDecimal;
  readonly price?: SafeDecimal;
  readonly source?: OrderSourceType;
  /** Whether the order may only close a position, whatever its sides say. */
  readonly closesOnly?: boolean;
  /** Whether the order may be larger than a single one usually is. */
  readonly inPieces?: boolean;
  readonly onDone?: ContractOrder['onDone'];
}

export const NOT_ENOUGH_MARGIN = -20_002;
export const BAD_PRICE = 40_020_300;
export const BAD_AMOUNT = 40_020_301;
export const BAD_POSITION = 40_020_303;

/**
 * Highest distance of a limit price from the mark price. `MARKET_IMPACT` is what a market order may cost more, as users
 * are told.
 */
export const LIMIT_IMPACT = 0.05;
export const MARKET_IMPACT = 0.002;

const { LIMIT, POST, IOC, FOK, CLOSE, MARKET_AMT } = CustomOrderType;
const LIMIT_TYPES: readonly string[] = [LIMIT, POST, IOC, FOK];
const { BOTH, LONG, SHORT } = FuturePositionSide;

/** Order that a request asks for. An impossible one is refused. */
export function checkedOrder(account: FuturesAccount, request: ContractOrderRequest): OrderShape {
  const { contract, type, side } = request;
  const { leg, positionSide, closesOnly } = legOf(account, request);
  const held = account.positionOf(contract, leg);
  const closable = held?.closingSide === side ? held.size : new SafeDecimal(0);
  if (closesOnly && closable.isZero()) throw new Refusal(BAD_POSITION, 'There is no position to close');
  const price = LIMIT_TYPES.includes(type) ? checkedPrice(account, request) : undefined;
  const amount = type === CLOSE ? closable : amountOf(account, request);
  const order = {
    contract,
    type,
    side,
    leg,
    positionSide,
    closesOnly,
    amount,
    size: closesOnly ? SafeDecimal.min(amount, closable) : amount,
    price,
  };
  checkSize(account, order, request.inPieces);
  return order;
}

/** Whether the whole order would only close contracts that are held now. */
export function onlyCloses(account: FuturesAccount, request: ContractOrderRequest): boolean {
  const { contract, side, amount } = request;
  const { leg, closesOnly } = legOf(account, request);
  const held = account.positionOf(contract, leg);
  return closesOnly || (held?.closingSide === side && amount?.lte(held.size) === true);
}

/**
 * Position that an order is for. In `BUYSELL` mode a contract has only one; naming the opposite side then means that
 * the order only closes.
 */
function legOf({ settings: { mode } }: FuturesAccount, { type, side, positionSide, closesOnly }: ContractOrderRequest) {
  const isClosing = (side === 'sell' && positionSide === LONG) || (side === 'buy' && positionSide === SHORT);
  const only = closesOnly || isClosing || type === CLOSE;
  if (mode === OrderPositionMode.BUYSELL) return { leg: BOTH, positionSide: positionSide ?? BOTH, closesOnly: only };
  if (positionSide !== LONG && positionSide !== SHORT) {
    throw new Refusal(BAD_POSITION, 'The order must say whether it is about the long or the short position');
  }
  return { leg: positionSide, positionSide, closesOnly: only };
}

function checkedPrice(account: FuturesAccount, { contract, price, side, type }: ContractOrderRequest): SafeDecimal {
  const { market, mark } = contract;
  if (!price?.gt(0) || price.div(market.tick).dp() !== 0) throw new Refusal(BAD_PRICE, 'Invalid price');
  const reference = account.priceOf(mark);
  const isTooFar =
    side === 'buy' ? price.gt(reference.div(1 - LIMIT_IMPACT)) : price.lt(reference.mul(1 - LIMIT_IMPACT));
  if (isTooFar) throw new Refusal(BAD_PRICE, 'The price is too far from the mark price');
  const last = account.priceOf(market);
  if (type === POST && (side === 'buy' ? price.gt(last) : price.lt(last))) {
    throw new Refusal(BAD_PRICE, 'The order would be filled at once');
  }
  return price;
}

function amountOf(account: FuturesAccount, { contract, type, amount, spending }: ContractOrderRequest): SafeDecimal {
  const { lot } = contract.market;
  if (type === MARKET_AMT || (!amount && spending)) {
    const price = account.priceOf(contract.market);
    return (spending ?? new SafeDecimal(0)).div(price).divToInt(lot).mul(lot);
  }
  if (!amount?.gt(0) || amount.div(lot).dp() !== 0) throw new Refusal(BAD_AMOUNT, 'Invalid quantity');
  return amount;
}

function checkSize(account: FuturesAccount, order: OrderShape, inPieces = false): void {
  const { contract, amount, size, leg, price, type, closesOnly } = order;
  if (!size.gt(0)) throw new Refusal(BAD_AMOUNT, 'Invalid quantity');
  const { limitAmount, marketAmount } = limitsOf(contract.market);
  const most = (price ? limitAmount : marketAmount).max;
  if (!inPieces && type !== CLOSE && amount.gt(most)) throw new Refusal(BAD_AMOUNT, `LOT_SIZE: at most ${most}`);
  if (closesOnly) return;
  const value = size.mul(price ?? account.priceOf(contract.market));
  if (value.lt(contract.market.minCost)) {
    throw new Refusal(BAD_AMOUNT, `MIN_NOTIONAL: an order is worth at least ${contract.market.minCost}`);
  }
  const held = account.positionOf(contract, leg);
  const isAdding = held && held.closingSide !== order.side;
  const closed = held && !isAdding ? held.size : new SafeDecimal(0);
  const after = (isAdding ? account.valueOf(held) : new SafeDecimal(0)).add(value.mul(size.sub(closed).div(size)));
  const { leverage } = account.settings.of(contract);
  const limit = contract.tiers.findLast(({ maxLeverage }) => leverage.lte(maxLeverage))?.limit;
  if (!limit || after.gt(limit)) {
    throw new Refusal(BAD_AMOUNT, `With a leverage of ${leverage}, a position is worth at most ${limit}`);
  }
}
