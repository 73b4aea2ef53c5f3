/*
 * Bundles the user's ticker price type and the current exchange rate into one memoised object that
 * changes only when either does.
 */
import { useMemo } from 'react';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useAppSelector } from '@/core/store/AppState';
import type { PriceView } from '../priceFigures';

export function usePriceView(): PriceView {
  const priceType = useAppSelector((state) => state.tickerPriceType);
  const exchangeRate = useExchangeRate();
  return useMemo(() => ({ priceType, exchangeRate }), [priceType, exchangeRate]);
}
