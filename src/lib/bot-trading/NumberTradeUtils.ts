import { getTradeDependencyInstance } from '../common/dependency';
import { NumberCommonUtils } from '../common/NumberCommonUtils';
import { type DecimalInput, type RoundingMode, SafeDecimal } from '../common/SafeDecimal';
import type { PairName } from '../quotation/symbolRecord';
import { toSymbol } from '../trade/symbolNames';

/** A symbol record, or an order that knows its pair. */
interface SymbolLike extends PairName {
  precision?: number;
  amount?: number;
}

const FEW_DECIMALS = 4;
const MANY_DECIMALS = 8;
const COIN_QUOTES = ['BTC', 'ETH'];

/** Coins that trade in whole units have 0 decimals, which isn't the same as none known. */
function decimalsOf(symbol: SymbolLike, field: 'precision' | 'amount'): number | undefined {
  const market = getTradeDependencyInstance().getSymbolInfo(toSymbol(symbol.base, symbol.quote));
  return [symbol[field], market?.[field]].find((decimals) => Number.isInteger(decimals));
}

/** Figures with exactly the decimals that a market's orders have. */
export const NumberTradeUtils = {
  toPriceBySymbol(value: DecimalInput, symbol: SymbolLike, rounding: RoundingMode = SafeDecimal.ROUND_DOWN): string {
    const usual = COIN_QUOTES.includes(symbol.quote) ? MANY_DECIMALS : FEW_DECIMALS;
    return NumberCommonUtils.toFix(value, decimalsOf(symbol, 'precision') ?? usual, rounding);
  },

  toAmountBySymbol(value: DecimalInput, symbol: SymbolLike, rounding: RoundingMode = SafeDecimal.ROUND_DOWN): string {
    return NumberCommonUtils.toFix(value, decimalsOf(symbol, 'amount') ?? FEW_DECIMALS, rounding);
  },
};
