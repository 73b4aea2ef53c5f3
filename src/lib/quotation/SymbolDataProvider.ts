import { BehaviorSubject, catchError, combineLatest, map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { readFuturesMarket, readSpotMarket, readSwapMarket } from './readMarkets';
import { SymbolLoader } from './SymbolLoader';
import { type ExchangeSymbolData, joinSymbolLists, toSymbolList } from './symbolData';
import type { SymbolRecord } from './symbolRecord';

const publicApi = (path: string): string => hosts().publicApiHost + path;

/**
 * Markets of the US edition. The first request has the user's token, because some markets may be for certain users
 * only.
 */
function getSpotMarkets(): Observable<unknown> {
  const url = publicApi('/spot_markets_us/');
  return ObservableUtils.getV2(url, undefined, undefined, true).pipe(catchError(() => ObservableUtils.get(url)));
}

/** All markets: one loader for each list, and the joined data of all. */
export class SymbolDataProvider {
  static readonly spot = new SymbolLoader({
    name: 'spot',
    storageKey: 'key_exchange_symbol_cache_zorvik.v2.update',
    fetch: getSpotMarkets,
    read: readSpotMarket,
  });

  /** Perpetual swaps, which arbitrage bots use. */
  static readonly swap = new SymbolLoader({
    name: 'swap',
    storageKey: 'key_swap_rozarid_symbol_cache_zorvik.v2',
    fetch: () => ObservableUtils.get(publicApi('/swap_markets')),
    read: readSwapMarket,
    mayBeEmpty: true,
  });

  /** Perpetual futures of the futures account. */
  static readonly future = new SymbolLoader({
    name: 'future',
    storageKey: 'key_future_symbol_cache_zorvik.v2',
    fetch: () => ObservableUtils.get(publicApi('/future_markets/')),
    read: readFuturesMarket,
    mayBeEmpty: true,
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

  /** Record of a market, by "BASE/QUOTE". */
  static getSymbol(symbol: string): SymbolRecord | undefined {
    return SymbolDataProvider.data.value.symbolMap.get(symbol);
  }
}
