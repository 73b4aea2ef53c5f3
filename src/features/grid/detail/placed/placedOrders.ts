import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';

export interface PlacedOrder {
  /** Price as a decimal text. `quantity` is one, too. */
  price: string;
  quantity: string;
}

/** The buy and the sell that are equally many steps away from the price. */
export interface LadderRow {
  /** Number of the row, from 1: the nearest to the price. */
  number: number;
  buyInfo?: PlacedOrder;
  sellInfo?: PlacedOrder;
}

type Side = 'buy' | 'sell';
export type Order = Pick<SpotOrder, 'exchangeCustomOrder'>;

/** The orders of one side, the nearest to the price first. Their prices have as many decimals as the longest of them. */
function sideOf(orders: readonly Order[], side: Side): PlacedOrder[] {
  const figures = orders.map(({ exchangeCustomOrder }) => exchangeCustomOrder).filter((order) => order.side === side);
  const places = Math.max(0, ...figures.map(({ price }) => NumberCommonUtils.getPrecision(price)));
  return figures
    .sort((one, other) => (side === 'buy' ? other.price - one.price : one.price - other.price))
    .map(({ price, amount }) => ({
      price: NumberCommonUtils.toFix(price, places),
      quantity: new SafeDecimal(amount).toString(),
    }));
}

export function ladderOf(orders: readonly Order[]): LadderRow[] {
  const buys = sideOf(orders, 'buy');
  const sells = sideOf(orders, 'sell');
  const longer = buys.length > sells.length ? buys : sells;
  return longer.map((_, index) => ({ number: index + 1, buyInfo: buys[index], sellInfo: sells[index] }));
}

/** What the orders hold: the sells in the base coin, the buys in the quote coin. */
export function heldByOrders(ladder: readonly LadderRow[]): { openBase: SafeDecimal; openQuote: SafeDecimal } {
  let openBase = new SafeDecimal(0);
  let openQuote = new SafeDecimal(0);
  for (const { buyInfo, sellInfo } of ladder) {
    if (buyInfo) openQuote = openQuote.add(SafeDecimal.mul(buyInfo.price, buyInfo.quantity));
    if (sellInfo) openBase = openBase.add(sellInfo.quantity);
  }
  return { openBase, openQuote };
}

/** How far an order's price is from the latest one, in percent. */
export const distanceTo = (price: string, latest: number): SafeDecimal =>
  new SafeDecimal(price).sub(latest).div(latest).mul(100);

/**
 * `FIRST` and `LAST`: places between which the price's mark moves on the bar, in percent. The mark never leaves the
 * bar.
 */
const FIRST = 5;
const LAST = 92;

/** Where the price stands between the nearest buy and the nearest sell, in percent of the way. */
export function markerPosition([nearest]: readonly LadderRow[], latest: number): number {
  if (!nearest?.buyInfo) return FIRST;
  if (!nearest.sellInfo) return LAST;
  const below = new SafeDecimal(latest).sub(nearest.buyInfo.price).abs();
  const above = new SafeDecimal(nearest.sellInfo.price).sub(latest).abs();
  const way = below.add(above);
  if (way.isZero()) return FIRST;
  return Math.min(LAST, Math.max(FIRST, below.div(way).mul(100).toNumber()));
}
