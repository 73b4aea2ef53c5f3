import { map, type Observable } from 'rxjs';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { unlessOffline } from '@/lib/common/request';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { type DualProduct, isBaseSide, withPrice } from '@/lib/earn/dualFigures';
import type { WireDualPrice } from '@/lib/earn/wireDual';

/** The price record of a product as it stands now; nothing when it has gone. */
export const getDualCoinPriceData = (base: string, product_ids: string): Observable<WireDualPrice | undefined> =>
  requestWithRetry(() => DCMV2.queryProductPrice({ base, product_ids }), {
    name: 'queryProductPrice',
    maxRetryCount: 3,
  }).pipe(map(([price]) => price));

/** A product by the terms of this moment. */
export interface Offer {
  product: DualProduct;
  /** What can still be invested, in the base coin. */
  left: string;
  /** They aren't those that people have seen before. */
  hasMoved?: boolean;
}

/** What can still be invested, in the coin that is put in. */
const restOf = ({ product, left }: Offer): SafeDecimal =>
  new SafeDecimal(left).mul(isBaseSide(product) ? 1 : product.strike);

/** Whether what is left is less than anybody can put in. */
export const isSoldOut = (offer: Offer): boolean => {
  const { product } = offer;
  return restOf(offer).lt(isBaseSide(product) ? product.base_min : product.currency_min);
};

/**
 * What a product offers now; nothing when it can't be bought any more. People wait for the answer: without a
 * connection it fails at once.
 */
export const askOffer = (product: DualProduct): Observable<Offer | undefined> =>
  unlessOffline(getDualCoinPriceData(product.base, product.product_id)).pipe(
    map((price) => {
      if (!price?.can_invest) return undefined;
      const offer = { product: withPrice(product, price), left: price.base_qty };
      return isSoldOut(offer) ? undefined : offer;
    }),
  );

export interface AmountBounds {
  places: number;
  least: string;
  /** The least of what the product takes, what is left of it, and what the user has: unknown without the balance. */
  most: string | undefined;
  /** What `most` comes from. */
  by: 'balance' | 'product' | 'left';
}

/** How much can be put in, in the coin that is put in. */
export function boundsOf(offer: Offer, balance: string | undefined): AmountBounds {
  const { product } = offer;
  const isBase = isBaseSide(product);
  const places = isBase ? product.base_precision : product.currency_precision;
  const [least, largest] = isBase ? [product.base_min, product.base_max] : [product.currency_min, product.currency_max];
  const limits: [by: AmountBounds['by'], value: SafeDecimal][] = [
    ['product', new SafeDecimal(largest)],
    ['left', restOf(offer)],
  ];
  if (balance !== undefined) limits.unshift(['balance', new SafeDecimal(balance)]);
  const [by, most] = limits.reduce((lower, limit) => (limit[1].lt(lower[1]) ? limit : lower));
  return {
    places,
    least,
    by,
    most: balance === undefined ? undefined : NumberCommonUtils.formatterDecimalToStr(most, places),
  };
}
