/*
 * Keeps one selected pair for spot markets and one for futures, both made by the same factory. A
 * choice goes to device storage, its record is looked up in the list of markets, and each version
 * of that record is dispatched into the store, where the hooks read it. Until a record arrives,
 * the store holds the built-in initial one.
 */
import { filter, map, type Observable, type Subscription, switchMap } from 'rxjs';
import { ExchangeSymbolType, type PairName, type SymbolRecord } from '@/lib/quotation/symbolRecord';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { dispatch, type Slice, useAppSelector } from '../store/AppState';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';

declare module '../store/AppState' {
  interface RootState {
    exchangeSymbolInfo: SymbolRecord;
    futureSymbolInfo: SymbolRecord;
  }
}

interface PairOptions {
  /**
   * Must differ between the two pairs: the reducer takes any action of this type as its own new
   * record, unchecked.
   */
  type: string;
  initial: SymbolRecord;
  cache: ExchangeSymbolCache;
  read: () => Observable<PairName>;
  store: (pair: PairName) => void;
}

/**
 * The pair that the user trades and charts. The choice is stored on the device, and its record comes from the list of
 * markets.
 */
function createSelectedPair({ type, initial, cache, read, store }: PairOptions) {
  const slice: Slice<SymbolRecord> = {
    reducer: (state = initial, action) => (action.type === type ? (action.data as SymbolRecord) : state),
  };

  /** The pair's record, and each change of it, such as new limits. */
  const recordOf = ({ base, quote }: PairName): Observable<SymbolRecord> =>
    cache.getSymbolDataObservable().pipe(
      map(({ symbolMap }) => symbolMap.get(`${base}_${quote}`)),
      filter((record) => record !== undefined),
    );

  // At most one subscription per selected pair. Without the unsubscribe, a later update of the old
  // pair would replace the new one. It also cancels a stored pair that is still being read when
  // the user chooses another.
  let following: Subscription | undefined;
  const follow = (records: Observable<SymbolRecord>): void => {
    following?.unsubscribe();
    following = records.subscribe((record) => dispatch(type, record));
  };

  return {
    slice,
    init: (): void => follow(read().pipe(switchMap(recordOf))),
    /**
     * Chooses another pair. If the exchange doesn't list it, the previous pair stays, and the new one is looked for
     * again at the next start.
     */
    change: ({ base, quote }: PairName): void => {
      // Stores just the two names, even if the caller passes a whole record. The lookup joins them
      // as BTC_USDT, not as BTC/USDT.
      store({ base, quote });
      // The previous record stays in the store until the new pair is found, but it is no longer
      // updated.
      follow(recordOf({ base, quote }));
    },
  };
}

/**
 * One object serves several limits, so it must not be changed in place.
 */
const UNLIMITED = { min: null, max: null };

/**
 * The factory calls the two storage functions without their object, so they must not depend on
 * their receiver.
 */
export const {
  slice: exchangeSymbolInfoSlice,
  init: initExchangeSymbolInfo,
  change: changeExchangeSymbolInfo,
} = createSelectedPair({
  type: 'type_trade_pair_changed',
  initial: {
    symbol: 'BTC/USDT',
    base: 'BTC',
    quote: 'USDT',
    baseDisplay: 'BTC',
    quoteDisplay: 'USDT',
    isLeverage: false,
    isSpot: true,
    symbolType: ExchangeSymbolType.spot,
    precision: 2,
    amount: 4,
    precisionCost: 8,
    limit: {
      amount: { min: 0.0001, max: 1000 },
      price: { min: null, max: 1_000_000 },
      cost: { min: 1, max: null },
      spending: { min: 1, max: 1_000_000 },
      dumping: { min: 0.0001, max: 100 },
    },
  },
  cache: ExchangeSymbolCache.spot,
  read: LocalStorageManager.getExchangePair,
  store: LocalStorageManager.setExchangePair,
});

/**
 * The base of this contract includes its kind, so the lookup key is BTC.SWAP_USDT, while
 * baseDisplay holds the bare coin.
 */
export const {
  slice: futureSymbolInfoSlice,
  init: initFutureSymbolInfo,
  change: changeFutureSymbolInfo,
} = createSelectedPair({
  type: 'type_future_pair_changed',
  initial: {
    symbol: 'BTC.SWAP/USDT',
    base: 'BTC.SWAP',
    quote: 'USDT',
    baseDisplay: 'BTC',
    quoteDisplay: 'USDT',
    isLeverage: false,
    isSpot: false,
    symbolType: ExchangeSymbolType.swap_rozarid,
    precision: 2,
    amount: 3,
    limit: {
      amount: { min: 0.001, max: 1000 },
      price: { min: 0.01, max: 100_000 },
      cost: UNLIMITED,
      spending: UNLIMITED,
      dumping: UNLIMITED,
    },
  },
  cache: ExchangeSymbolCache.future,
  read: LocalStorageManager.getFutureExchangePair,
  store: LocalStorageManager.setFutureExchangePair,
});

/**
 * There is a record even before init has run, thanks to the reducer's initial state.
 */
export const useSelectExchangeSymbol = (): SymbolRecord => useAppSelector((state) => state.exchangeSymbolInfo);
export const useSelectFutureSymbol = (): SymbolRecord => useAppSelector((state) => state.futureSymbolInfo);
