import { catchError, interval, map, of, throwError } from 'rxjs';
import { useOwnLive } from '@/core/useLive';
import { HOUR } from '@/lib/common/durations';
import { ErrorGenerate } from '@/lib/common/failure';
import { followByReading } from '@/lib/common/follow';
import { now } from '@/lib/common/serverTime';
import { DCMV2, type ProductQuery } from '@/lib/earn/dualCalls';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DUAL_REFUSALS } from '@/lib/earn/wireDual';

/** How often products are read (ms): their terms follow the price, and days pass while a page is open. */
const READ_EVERY = 60_000;

export interface ProductList {
  products: readonly DualProduct[];
  /** The service is in maintenance and offers nothing. */
  isInMaintenance?: boolean;
}

type Query = Omit<ProductQuery, 'start_time' | 'timespan'>;

/** Products that can be bought now, the earliest end first. Those of a group without a `currency` are in USDT. */
export const useDualCoinProducts = ({ currency = 'USDT', ...query }: Query) =>
  useOwnLive<ProductList>(['dual products', currency, query], (reloads) =>
    followByReading({
      name: 'queryProductsV2',
      reloads,
      gaps: interval(READ_EVERY),
      read: () =>
        DCMV2.queryProductsV2({ ...query, currency, start_time: now() + HOUR, timespan: -1 }).pipe(
          map((products): ProductList => ({ products: products.sort((a, b) => a.expire_time - b.expire_time) })),
          catchError((failure) => {
            const { code } = ErrorGenerate.formatterError(failure);
            if (code === DUAL_REFUSALS.noProduct) return of({ products: [] });
            if (code === DUAL_REFUSALS.maintenance) return of({ products: [], isInMaintenance: true });
            return throwError(() => failure);
          }),
        ),
    }),
  );
