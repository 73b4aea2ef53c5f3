import {
  BehaviorSubject,
  catchError,
  combineLatest,
  distinctUntilChanged,
  map,
  NEVER,
  type Observable,
  startWith,
} from 'rxjs';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import { futuresAccount } from '../account/futuresAccount';
import { futuresFeeRate } from '../contract/feeRate';
import { queryLeverageConfigureWithCache } from '../contract/leverageTables';
import { symbolTradeInfo } from '../contract/symbolTradeInfo';
import { liquidationAfter, type OpeningOrder, type OrderTerms } from './liquidationAfter';

/**
 * Account, leverage, fees and tiers that the liquidation price depends on. Once they can't be read any more, the last
 * ones stay.
 */
const termsFor = (symbol: SymbolRecord): Observable<OrderTerms | undefined> =>
  combineLatest([
    futuresAccount().pipe(map(({ data }) => data)),
    symbolTradeInfo(symbol.symbol).pipe(map(({ data }) => data)),
    futuresFeeRate(symbol),
    queryLeverageConfigureWithCache(symbol.symbol),
  ]).pipe(
    map(([account, info, feeRate, leverageConfig]) =>
      account && info && feeRate ? { account, info, feeRate, leverageConfig } : undefined,
    ),
    startWith(undefined),
    catchError(() => NEVER),
  );

interface TypedOrder extends Omit<OpeningOrder, 'symbol'> {
  reduceOnly?: boolean;
}

/** Liquidation price of the position after the order that is being typed, for code outside of components. */
export function createEstLiqPriceSubject() {
  const typed = new BehaviorSubject<TypedOrder | undefined>(undefined);
  return {
    next: (order: TypedOrder | undefined): void => typed.next(order),
    /** Liquidation price as a text; empty while it isn't known, and where no price leads to liquidation. */
    getObservable: (symbol: SymbolRecord): Observable<string> =>
      combineLatest([typed, termsFor(symbol)]).pipe(
        map(([order, terms]) => {
          if (!order || order.reduceOnly || !terms || !above0(order.quantity) || !above0(order.price)) return '';
          return liquidationAfter({ ...order, symbol }, terms)?.toString() ?? '';
        }),
        distinctUntilChanged(),
      ),
  };
}
