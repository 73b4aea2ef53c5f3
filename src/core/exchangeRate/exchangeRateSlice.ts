import { firstValueFrom, map, type Observable, type Subscription, switchMap, timer } from 'rxjs';
import { listOf, number, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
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

/** The display currency, and how much of it a US dollar is worth. */
export interface ExchangeRate {
  currency: string;
  exchangeRate: number;
}

const readRates = listOf(recordOf({ base: text, quote: text, price: number }, 'base', 'quote', 'price'));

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

/** The currencies that the user can choose. The usual currency of the app's language stands first. */
export const getSortedCurrencyList = (): string[] => [...new Set([usualCurrency(), ...CURRENCIES])];

/** Finds the rate of a currency in the rates file. US dollars need no file, so the user can always go back to them. */
function findRate(rates: unknown, currency: string): ExchangeRate | undefined {
  if (currency === US_DOLLARS.currency) return US_DOLLARS;
  const isWanted = ({ base, quote, price }: { base: string; quote: string; price: number }) =>
    base.toUpperCase() === US_DOLLARS.currency && quote.toUpperCase() === currency && price > 0;
  const rate = readRates(rates)?.find(isWanted);
  return rate && { currency, exchangeRate: rate.price };
}

const storedRate = (currency: string): Observable<ExchangeRate | undefined> =>
  LocalStorageManager.getObject<{ data?: unknown }>(LocalStorageKey.KEY_EXCHANGE_RATE_DATA, {}).pipe(
    map(({ data }) => findRate(data, currency)),
  );

const freshRate = (currency: string): Observable<ExchangeRate | undefined> =>
  fetchConfigFile('/fiatmap.json').pipe(
    map((data) => {
      const rate = findRate(data, currency);
      if (rate) void LocalStorageManager.setObject(LocalStorageKey.KEY_EXCHANGE_RATE_DATA, { data });
      return rate;
    }),
  );

const AN_HOUR = 3_600_000;
let following: Subscription | undefined;

/** Asks for the rate until it comes, then again every hour. */
function follow(currency: string, firstIn = 0): void {
  following?.unsubscribe();
  if (currency === US_DOLLARS.currency) return;
  following = timer(firstIn, AN_HOUR)
    .pipe(switchMap(() => requestWithRetry(() => freshRate(currency), { name: 'exchange rate' })))
    .subscribe((rate) => rate && dispatch(RATE_KNOWN, rate));
}

/** The currency chosen last. A slow answer for an earlier choice is dropped. */
let chosen = US_DOLLARS.currency;

export const ExchangeRateStore = {
  /** Shows the rate of the last run at once, then the current one. */
  async init(): Promise<void> {
    const currency = (await firstValueFrom(chosenCurrency())) || usualCurrency();
    const isShown = await ExchangeRateStore.changeExchangeRate(currency);
    if (!isShown && currency === chosen) follow(currency);
  },

  /**
   * Changes the display currency. Answers whether it is shown now: without a rate for it, the previous currency stays.
   */
  async changeExchangeRate(currency: string): Promise<boolean> {
    chosen = currency;
    const stored = await firstValueFrom(storedRate(currency));
    const rate = stored ?? (await firstValueFrom(freshRate(currency)).catch(() => undefined));
    if (!rate || currency !== chosen) return false;
    dispatch(RATE_KNOWN, rate);
    follow(currency, stored ? 0 : AN_HOUR);
    return true;
  },

  /** Changes to the usual currency of the new language, unless the user has chosen a currency. */
  onAppLocalChanged(): void {
    chosenCurrency().subscribe((choice) => {
      if (!choice) void ExchangeRateStore.changeExchangeRate(usualCurrency());
    });
  },
};
