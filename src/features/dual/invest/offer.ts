import { map, type Observable } from 'rxjs';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { unlessOffline } from '@/lib/common/request';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { type DualProduct, isBaseSide, withPrice } from '@/lib/earn/dualFigures';
import type { WireDualPrice } from '@/lib/earn/wireDual';

/** Current price record of a product; nothing when the product has gone. */
export const getDualCoinPriceData = (base: string, product_ids: string): Observable<WireDualPrice | undefined> =>
  requestWithRetry(() => DCMV2.queryProductPrice({ base, product_ids }), {
    name: 'queryProductPrice',
    maxRetryCount: 3,
  }).pipe(map(([price]) => price));

/** A product with its current terms. */
export interface Offer {
  product: DualProduct;
  /** How much can still be invested, in the base coin. */
  left: string;
  /** The terms differ from those that the user has seen before. */
  hasMoved?: boolean;
}

/** How much can still be invested, in the coin that the user invests. */
const restOf = ({ product, left }: Offer): SafeDecimal =>
  new SafeDecimal(left).mul(isBaseSide(product) ? 1 : product.strike);

/** Whether the rest that can be invested is below the product's smallest investment. */
export const isSoldOut = (offer: Offer): boolean => {
  const { product } = offer;
  return restOf(offer).lt(isBaseSide(product) ? product.base_min : product.currency_min);
};

/**
 * Asks for the current terms of a product; nothing when it can't be bought any more. The user waits for the answer, so
 * without a connection the request fails at once.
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
  /**
   * The lowest of three limits: the product's largest investment, the rest that it still takes, and the user's balance.
   * Unknown without the balance.
   */
  most: string | undefined;
  /** The limit that `most` comes from. */
  by: 'balance' | 'product' | 'left';
}

/** How much the user can invest, in the coin that they invest. */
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
