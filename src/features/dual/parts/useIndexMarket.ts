import type { MarketDecimals } from '@/lib/common/marketDecimals';
import { getAppropriateQuote } from '@/lib/earn/dualLine';
import type { WireDualProduct } from '@/lib/earn/wireDual';
import { useSymbol } from '@/lib/quotation/symbolHooks';

const WITHOUT_MARKET: MarketDecimals = { precision: 6 };

/** Market whose decimals index and settlement prices get: the index has many more. */
export const useIndexMarket = ({ base, quote }: Pick<WireDualProduct, 'base' | 'quote'>): MarketDecimals =>
  useSymbol(base, getAppropriateQuote(quote)) ?? WITHOUT_MARKET;
