import { useMemo } from 'react';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useLocale } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { PriceView } from '../priceFigures';

export function usePriceView(): PriceView {
  const priceType = useAppSelector((state) => state.tickerPriceType);
  const exchangeRate = useExchangeRate();
  const locale = useLocale();
  return useMemo(() => ({ priceType, exchangeRate, locale }), [priceType, exchangeRate, locale]);
}
