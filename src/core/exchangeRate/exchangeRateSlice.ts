import { concat, map, type Observable, of, type Subscription, switchMap, tap } from 'rxjs';
import { fetchConfigFile } from '../config/remoteConfig';
import { AppConstants } from '../constants/AppConstants';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { dispatch, type Slice, useAppSelector } from '../store/AppState';

declare module '../store/AppState' {
  interface RootState {
    exchangeRate: ExchangeRate;
  }
}

/** The display currency, and what a US dollar is worth in it. */
export interface ExchangeRate {
  currency: string;
  exchangeRate: number;
}

interface RateEntry {
  base: string;
  quote: string;
  price: number;
}

const RATE_KNOWN = 'refresh_exchange_rate_result';
const US_DOLLARS: ExchangeRate = { currency: 'USD', exchangeRate: 1 };
const CURRENCIES = [
  ...['USD', 'ARS', 'AUD', 'BGN', 'BRL', 'CAD', 'CHF', 'CNY', 'CZK', 'DKK', 'EUR', 'GBP', 'HKD', 'HRK', 'IDR', 'ILS'],
  ...['INR', 'JPY', 'KRW', 'MXN', 'MYR', 'NOK', 'NZD', 'PHP', 'PKR', 'PLN', 'RON', 'RUB', 'SEK', 'SGD', 'THB', 'TRY'],
  ...['TWD', 'UAH', 'ZAR'],
];
const CURRENCY_OF_LANGUAGE: Partial<Record<string, string>> = { 'zh-CN': 'CNY', 'zh-TW': 'TWD', ko: 'KRW', ja: 'JPY' };

export const exchangeRateSlice: Slice<ExchangeRate> = {
  reducer: (state = US_DOLLARS, { type, data }) => (type === RATE_KNOWN ? (data as ExchangeRate) : state),
};

export const useExchangeRate = (): ExchangeRate => useAppSelector((state) => state.exchangeRate);

const usualCurrency = (): string => CURRENCY_OF_LANGUAGE[AppConstants.locale] ?? US_DOLLARS.currency;
const chosenCurrency = (): Observable<string | null> => LocalStorageManager.get(LocalStorageKey.KEY_EXCHANGE_RATE);

/** The currencies to choose from; that of the app's language stands first. */
export const getSortedCurrencyList = (): string[] => [...new Set([usualCurrency(), ...CURRENCIES])];

const findRate = (rates: readonly RateEntry[], currency: string): ExchangeRate | undefined => {
  const isWanted = ({ base, quote, price }: RateEntry) =>
    base.toUpperCase() === US_DOLLARS.currency && quote.toUpperCase() === currency && price > 0;
  const rate = rates.find(isWanted);
  return rate && { currency, exchangeRate: Number(rate.price) };
};

const storedRate = (currency: string): Observable<ExchangeRate | undefined> =>
  LocalStorageManager.getObject<{ data?: RateEntry[] }>(LocalStorageKey.KEY_EXCHANGE_RATE_DATA, {}).pipe(
    map(({ data = [] }) => findRate(data, currency)),
  );

const freshRate = (currency: string): Observable<ExchangeRate | undefined> =>
  fetchConfigFile<RateEntry[]>('/fiatmap.json').pipe(
    tap((data) => {
      if (findRate(data, currency))
        void LocalStorageManager.setObject(LocalStorageKey.KEY_EXCHANGE_RATE_DATA, { data });
    }),
    map((data) => findRate(data, currency)),
  );

let running: Subscription | undefined;

/** Shows each rate that comes. A new choice ends the one before, so a slow answer can't bring back its currency. */
function show(rates: Observable<ExchangeRate | undefined>): Promise<boolean> {
  running?.unsubscribe();
  return new Promise((resolve) => {
    let isShown = false;
    running = rates.subscribe({
      next: (rate) => {
        if (rate) dispatch(RATE_KNOWN, rate);
        isShown ||= rate !== undefined;
      },
      error: () => {},
    });
    running.add(() => resolve(isShown));
  });
}

export const ExchangeRateStore = {
  /** The rate of the last run at once, then today's. */
  init(): void {
    const rates = chosenCurrency().pipe(
      map((chosen) => chosen || usualCurrency()),
      switchMap((currency) => concat(storedRate(currency), freshRate(currency))),
    );
    void show(rates);
  },

  /** Answers whether the currency is shown now: without a rate the one before stays. */
  changeExchangeRate: (currency: string): Promise<boolean> =>
    show(storedRate(currency).pipe(switchMap((rate) => (rate ? of(rate) : freshRate(currency))))),

  /** Who never chose a currency gets that of the new language. */
  onAppLocalChanged(): void {
    chosenCurrency().subscribe((chosen) => {
      if (!chosen) void ExchangeRateStore.changeExchangeRate(usualCurrency());
    });
  },
};
