import { BehaviorSubject, catchError, combineLatest, map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { readFuturesMarket, readSpotMarket, readSwapMarket } from './readMarkets';
import { SymbolLoader } from './SymbolLoader';
import { type ExchangeSymbolData, joinSymbolLists, toSymbolList } from './symbolData';
import type { SymbolRecord } from './symbolRecord';

const publicApi = (path: string): string => hosts().publicApiHost + path;

/** The markets of the US edition. Some may be for certain users only, so it is asked with the user's token first. */
function getSpotMarkets(): Observable<unknown> {
  const url = publicApi('/spot_markets_us/');
  return ObservableUtils.getV2(url, undefined, undefined, true).pipe(catchError(() => ObservableUtils.get(url)));
}

/** Everything that can be traded: one loader for each list, and all of them joined. */
export class SymbolDataProvider {
  static readonly spot = new SymbolLoader({
    name: 'spot',
    storageKey: 'key_exchange_symbol_cache_zorvik.v2.update',
    fetch: getSpotMarkets,
    read: readSpotMarket,
  });

  /** The perpetual swaps that arbitrage bots use. */
  static readonly swap = new SymbolLoader({
    name: 'swap',
    storageKey: 'key_swap_rozarid_symbol_cache_zorvik.v2',
    fetch: () => ObservableUtils.get(publicApi('/swap_markets')),
    read: readSwapMarket,
  });

  /** The perpetual futures of the futures account. */
  static readonly future = new SymbolLoader({
    name: 'future',
    storageKey: 'key_future_symbol_cache_zorvik.v2',
    fetch: () => ObservableUtils.get(publicApi('/future_markets/')),
    read: readFuturesMarket,
  });

  static readonly data = new BehaviorSubject<ExchangeSymbolData>(
    joinSymbolLists(toSymbolList([]), toSymbolList([]), toSymbolList([])),
  );

  private static readonly loaders = [SymbolDataProvider.spot, SymbolDataProvider.swap, SymbolDataProvider.future];

  static init(): void {
    const { spot, swap, future, data, loaders } = SymbolDataProvider;
    combineLatest([spot.list, swap.list, future.list])
      .pipe(map((lists) => joinSymbolLists(...lists)))
      .subscribe(data);
    for (const loader of loaders) loader.init();
  }

  static start(): void {
    for (const loader of SymbolDataProvider.loaders) loader.start();
  }

  static stop(): void {
    for (const loader of SymbolDataProvider.loaders) loader.stop();
  }

  /** By "BASE/QUOTE". */
  static getSymbol(symbol: string): SymbolRecord | undefined {
    return SymbolDataProvider.data.value.symbolMap.get(symbol);
  }
}
