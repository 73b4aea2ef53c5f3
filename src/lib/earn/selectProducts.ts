import { HOUR } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { type DualProduct, getProductPeriod } from './dualFigures';

/** Highest number of offered products with the nearest strike on the wanted side of the price. */
export const LEVEL1COUNT = 3;
/** Highest number of offered products on the wanted side of the price, where the other side has products, too. */
export const ESGOODCOUNT = 4;
/** Highest number of offered products in all. */
export const ESLISTCOUNT = 5;

/** Chosen products, and the id of the one that a form begins with. */
export type ProductChoice = [products: DualProduct[], defaultId: string | undefined];
type Near = 'below' | 'above';

const byEnd = (one: DualProduct, other: DualProduct): number => one.expire_time - other.expire_time;

const strikesOf = (products: readonly DualProduct[], side: Near): DualProduct[][] => {
  const strikes = new Map<string, DualProduct[]>();
  for (const product of products) strikes.set(product.strike, [...(strikes.get(product.strike) ?? []), product]);
  const sorted = [...strikes.entries()].sort(([a], [b]) => new SafeDecimal(a).comparedTo(b));
  return (side === 'below' ? sorted.reverse() : sorted).map(([, members]) => members.sort(byEnd));
};

/**
 * Id of the product whose strike is nearest to the price. Of two equally near strikes, the one on the wanted side
 * (`near`) counts.
 */
function nearestStrike(products: readonly DualProduct[], price: DecimalInput, near: Near): string | undefined {
  const same = products.find(({ strike }) => strike === String(price));
  if (same) return same.product_id;
  const away = ({ strike }: DualProduct) => new SafeDecimal(strike).sub(price).abs();
  return products.reduce<DualProduct | undefined>((best, product) => {
    if (!best) return product;
    const order = away(product).comparedTo(away(best));
    const isNearer = new SafeDecimal(product.strike).comparedTo(best.strike) * (near === 'below' ? -1 : 1) > 0;
    return order < 0 || (order === 0 && isNearer) ? product : best;
  }, undefined)?.product_id;
}

interface Wish {
  /** Lowest return that the user accepts, in percent a year. */
  lowest: DecimalInput;
  price: DecimalInput;
  /** Longest time of an investment, in days. */
  longest?: number;
}

/**
 * Chooses products: first strikes on the wanted side of the price (`near`), from the nearest one on, then strikes on
 * the other side.
 */
function choose(products: readonly DualProduct[], { lowest, price, longest }: Wish, near: Near): ProductChoice {
  const fitting = products.filter(
    ({ expire_time, annualizedRate }) =>
      expire_time - now() >= HOUR &&
      new SafeDecimal(annualizedRate).mul(100).gte(lowest) &&
      (longest === undefined || getProductPeriod(expire_time) <= longest),
  );
  const isNear = ({ strike }: DualProduct) =>
    new SafeDecimal(strike).comparedTo(price) * (near === 'below' ? 1 : -1) <= 0;
  const far = fitting.filter((product) => !isNear(product));
  const chosen: DualProduct[] = [];
  const take = (strikes: DualProduct[][], most: () => number) => {
    for (const members of strikes) {
      const quota = most();
      if (quota <= 0) return;
      chosen.push(...members.slice(0, quota));
    }
  };
  const all = far.length > 0 ? ESGOODCOUNT : ESLISTCOUNT;
  take(strikesOf(fitting.filter(isNear), near), () => (chosen.length === 0 ? LEVEL1COUNT : all - chosen.length));
  take(strikesOf(far, near === 'below' ? 'above' : 'below'), () => ESLISTCOUNT - chosen.length);
  chosen.sort(
    (one, other) => byEnd(one, other) || new SafeDecimal(other.annualizedRate).comparedTo(one.annualizedRate),
  );
  return [chosen, nearestStrike(chosen, price, near)];
}

const NOTHING: ProductChoice = [[], undefined];
const isGiven = (value: DecimalInput): boolean => SafeDecimal.known(value) !== undefined;

/** Products for a user who wants to buy at a price: strikes below it come first. */
export const selectProductList = (
  products: readonly DualProduct[] | undefined,
  lowest: DecimalInput,
  price: DecimalInput,
  longest?: number,
): ProductChoice =>
  products && isGiven(lowest) && isGiven(price) ? choose(products, { lowest, price, longest }, 'below') : NOTHING;

/** Products for a user who wants to sell at a price: strikes above it come first. */
export const filterTakeProfiteProducts = (
  products: readonly DualProduct[] | undefined,
  lowest: DecimalInput,
  price: DecimalInput,
  longest: number | undefined,
): ProductChoice =>
  products && isGiven(lowest) && isGiven(price) && longest !== undefined
    ? choose(products, { lowest, price, longest }, 'above')
    : NOTHING;

export const selectDefaultProducts = (products: readonly DualProduct[], price: DecimalInput) =>
  nearestStrike(products, price, 'below');
export const selectDefaultTakeProfitProducts = (products: readonly DualProduct[], price: DecimalInput) =>
  nearestStrike(products, price, 'above');
