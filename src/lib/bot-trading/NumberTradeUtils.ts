import { amountDecimals, type MarketDecimals, priceDecimals } from '../common/marketDecimals';
import { NumberCommonUtils } from '../common/NumberCommonUtils';
import type { DecimalInput, RoundingMode } from '../common/SafeDecimal';

/** Writes figures for requests and fields, with exactly the decimals that a market's orders have. */
export const NumberTradeUtils = {
  toPriceBySymbol: (value: DecimalInput, market: MarketDecimals, rounding?: RoundingMode): string =>
    NumberCommonUtils.toFix(value, priceDecimals(market), rounding),

  toAmountBySymbol: (value: DecimalInput, market: MarketDecimals, rounding?: RoundingMode): string =>
    NumberCommonUtils.toFix(value, amountDecimals(market), rounding),
};
