import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CONTRACT_FEE, CONTRACT_MAKER_FEE } from '../../contractTerms';
import type { Contract } from '../../futures/Contract';
import { edgeOf, type Stake } from '../../futures/liquidation';
import { counted } from '../../futures/Position';
import type { Side } from '../../quotes';

interface Waiting {
  readonly side: Side;
  /** Price of the order, in price steps. */
  readonly price?: number;
  /** Amount of the order, in amount steps. */
  readonly amount: number;
}

/** One grid: its contracts, and the orders that will change them as the price moves. */
export interface Leg extends Stake {
  readonly orders: readonly Waiting[];
}

/** Money and grids of a bot, from which its liquidation prices are worked out. */
export interface Outlook {
  readonly contract: Contract;
  readonly money: SafeDecimal;
  readonly legs: readonly Leg[];
}

export interface LiquidationPrices {
  readonly down?: SafeDecimal;
  readonly up?: SafeDecimal;
}

const NOTHING = new SafeDecimal(0);

/** Contracts after a trade, with the gain of that trade before its fee. */
export function traded<S extends Stake>(
  stake: S,
  side: Side,
  amount: SafeDecimal,
  price: SafeDecimal,
): { stake: S; gain: SafeDecimal } {
  const { amount: held, cost } = stake;
  const size = held.abs();
  const signed = side === 'buy' ? amount : NOTHING.sub(amount);
  const isClosing = !held.isZero() && held.gt(0) !== (side === 'buy');
  const closed = isClosing ? SafeDecimal.min(amount, size) : NOTHING;
  const part = closed.isZero() ? NOTHING : closed.eq(size) ? cost : counted(cost.mul(closed).div(size));
  const closedValue = closed.mul(price);
  const gain = closed.isZero() ? NOTHING : (side === 'sell' ? closedValue : NOTHING.sub(closedValue)).sub(part);
  const opened = amount.sub(closed).mul(price);
  const after = cost.sub(part).add(side === 'buy' ? opened : NOTHING.sub(opened));
  return { stake: { ...stake, amount: held.add(signed), cost: after }, gain };
}

/** Outlook of a bot after a trade at the market. */
export function tradedAtMarket(outlook: Outlook, index: number, change: SafeDecimal, price: SafeDecimal): Outlook {
  const leg = outlook.legs[index];
  if (!leg || change.isZero()) return outlook;
  const { stake, gain } = traded(leg, change.gt(0) ? 'buy' : 'sell', change.abs(), price);
  const fee = counted(change.abs().mul(price).mul(CONTRACT_FEE));
  return { ...outlook, money: outlook.money.add(gain).sub(fee), legs: outlook.legs.with(index, stake) };
}

/**
 * Prices at which the exchange will take over the position, after all orders that the price meets on its way have
 * filled.
 */
export function liquidationPrices(outlook: Outlook, price: SafeDecimal): LiquidationPrices {
  return { down: endOfWay(outlook, price, 'down'), up: endOfWay(outlook, price, 'up') };
}

function endOfWay({ contract, ...start }: Outlook, price: SafeDecimal, way: 'down' | 'up'): SafeDecimal | undefined {
  const { tick, lot } = contract.market;
  const isDown = way === 'down';
  const side: Side = isDown ? 'buy' : 'sell';
  const legs = [...start.legs];
  let { money } = start;
  let at = price;
  const edge = () => {
    const held = legs.filter(({ amount }) => !amount.isZero());
    const steps = held.length > 0 ? edgeOf(money, held, at, way)?.div(tick) : undefined;
    return steps && tick.mul(isDown ? steps.ceil() : steps.floor());
  };
  const orders = legs
    .flatMap((leg, index) => leg.orders.map((order) => ({ ...order, index, price: tick.mul(order.price ?? 0) })))
    .filter((order) => order.side === side)
    .sort((one, other) => (isDown ? other.price.comparedTo(one.price) : one.price.comparedTo(other.price)));
  for (const order of orders) {
    const end = edge();
    if (end && (isDown ? end.gte(order.price) : end.lte(order.price))) return end;
    const leg = legs[order.index];
    if (!leg) continue;
    const amount = lot.mul(order.amount);
    const { stake, gain } = traded(leg, side, amount, order.price);
    legs[order.index] = stake;
    money = money.add(gain).sub(counted(amount.mul(order.price).mul(CONTRACT_MAKER_FEE)));
    at = order.price;
  }
  const end = edge();
  return end?.gt(0) ? end : undefined;
}
