import { type Slice, useAppSelector } from '../store/AppState';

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

const US_DOLLARS: ExchangeRate = { currency: 'USD', exchangeRate: 1 };

export const exchangeRateSlice: Slice<ExchangeRate> = {
  reducer: (state = US_DOLLARS) => state,
};

export const useExchangeRate = (): ExchangeRate => useAppSelector((state) => state.exchangeRate);
