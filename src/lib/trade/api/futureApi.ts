import { defer, map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { toSymbol } from '../symbolNames';
import { ExchangeID } from '../wireExchangeIds';
import type { WireFundingRate, WireLeverageLevels } from '../wireMarketAnswers';

type LeverageFile = Partial<Record<string, { leverage_levels: WireLeverageLevels[] }>>;

/** Public data of perpetual contracts. The list of contracts is kept by `SymbolDataProvider`. */
export const futureApi = {
  requestLeverageConfigures: (): Observable<{ leverage_levels: WireLeverageLevels[] } | undefined> =>
    defer(() => ObservableUtils.getCDN(`${hosts().CONFIG_HOST}/leverage_configs.json`)).pipe(
      map((file) => (file as LeverageFile)[ExchangeID.ROZARID]),
    ),

  /** The last funding rate of a contract: a list with one entry, or none for an unknown contract. */
  getLastFundingRate: (base: string, quote: string): Observable<WireFundingRate[]> =>
    ObservableUtils.get(`${hosts().publicApiHost}/swap_last_funding_rate/`, { symbol: toSymbol(base, quote) }),
};

export type FutureAPI = typeof futureApi;
