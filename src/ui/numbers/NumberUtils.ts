import { $stn } from '@/core/i18n/translate';
import { AppState } from '@/core/store/AppState';
import { amountDecimals, type MarketDecimals, marketOf, priceDecimals } from '@/lib/common/marketDecimals';
import { NumberCommonUtils, shown } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, type RoundingMode, SafeDecimal } from '@/lib/common/SafeDecimal';

const { ROUND_DOWN } = SafeDecimal;

/** A unit for large numbers: the smallest number that uses it, and its most decimals. */
interface Tier {
  from: number;
  places: number;
  sign: string;
}

const chineseTiers = (trillion: string, hundredMillion: string, tenThousand: string): readonly Tier[] => [
  { from: 1e12, places: 4, sign: trillion },
  { from: 1e8, places: 2, sign: hundredMillion },
  { from: 1e4, places: 2, sign: tenThousand },
];

const TIERS: Partial<Record<string, readonly Tier[]>> = {
  'zh-CN': chineseTiers('万亿', '亿', '万'),
  'zh-TW': chineseTiers('萬億', '億', '萬'),
};

const WESTERN_TIERS: readonly Tier[] = [
  { from: 1e12, places: 2, sign: 'T' },
  { from: 1e9, places: 2, sign: 'B' },
  { from: 1e6, places: 2, sign: 'M' },
  { from: 1e3, places: 2, sign: 'K' },
];

/** Writes a number with all its digits: JavaScript would write a small one as "1e-7". */
const plainText = (value: DecimalInput): string =>
  typeof value === 'number' ? new SafeDecimal(value).toString() : String(value ?? '');

interface CommaOptions {
  precision?: number;
  integerLength?: number;
  /** Rounding of the decimals. "dp" leaves out zeros at the end. */
  decimalType?: string;
}

interface InputOptions {
  integerLength?: number;
  precision?: number;
}

/**
 * Short forms of large numbers, and numbers for fields and orders. In functions whose names end in `BySymbol`, a
 * missing value becomes 0. For numbers that the user only reads, use `figures` in `src/lib/common`.
 */
export const NumberUtils = {
  toPriceBySymbol(value: DecimalInput, symbol: MarketDecimals, rounding: RoundingMode = ROUND_DOWN): string {
    return NumberCommonUtils.toFix(value, priceDecimals(symbol), rounding);
  },

  toAmountBySymbol(value: DecimalInput, symbol: MarketDecimals, rounding: RoundingMode = ROUND_DOWN): string {
    return NumberCommonUtils.toFix(value, amountDecimals(symbol), rounding);
  },

  toPriceNumBySymbol(value: DecimalInput, symbol: MarketDecimals, rounding: RoundingMode = ROUND_DOWN): number {
    return NumberCommonUtils.formatterDecimal(value, priceDecimals(symbol), rounding).toNumber();
  },

  toAmountNumBySymbol(value: DecimalInput, symbol: MarketDecimals, rounding: RoundingMode = ROUND_DOWN): number {
    return NumberCommonUtils.formatterDecimal(value, amountDecimals(symbol), rounding).toNumber();
  },

  /** Writes a price with the decimals of its market, even if `symbol` says otherwise. */
  toPrice(value: DecimalInput, symbol: MarketDecimals, rounding: RoundingMode = ROUND_DOWN): string {
    return shown(value, (price) => price.toFixed(marketOf(symbol)?.precision ?? 4, rounding));
  },

  /** Writes a volume or a market value in short: 1.5K, 2.3M. */
  toShortString(value: DecimalInput, localised = false, rounding: RoundingMode = SafeDecimal.ROUND_HALF_UP): string {
    return shown(value, (figure) => {
      const tiers = TIERS[AppState.getState().localeData.locale] ?? WESTERN_TIERS;
      const tier = tiers.find(({ from }) => figure.gte(from));
      if (!tier) return localised ? $stn(figure.toDP(2, rounding)) : figure.toDP(2, rounding).toString();
      const short = figure.div(tier.from).toDP(tier.places, rounding);
      if (!localised) return short.toString() + tier.sign;
      return $stn(short, tier.from === 1e12 ? { minimumFractionDigits: 2, maximumFractionDigits: 2 } : {}) + tier.sign;
    });
  },

  numberWithCommas(value: DecimalInput = '', options: CommaOptions = {}): string {
    const { precision, integerLength, decimalType } = options;
    let text = plainText(value).replace(/,/g, '');
    if (precision !== undefined) {
      text =
        decimalType === 'dp'
          ? NumberCommonUtils.formatterDecimalToStr(text, precision)
          : NumberCommonUtils.toFix(text, precision);
    }
    const [whole = '', fraction] = text.split('.');
    const grouped = whole.slice(0, integerLength).replace(/\B(?=(\d{3})+$)/g, ',');
    return fraction === undefined ? grouped : `${grouped}.${fraction}`;
  },

  /** Rounds a number. Zeros at the end are left out unless `keep` is true. */
  fixedNumber(value: DecimalInput, digits = 2, keep = false): string {
    return shown(value, (number) => {
      const rounded = number.toDP(digits);
      return keep ? rounded.toFixed(digits) : rounded.toString();
    });
  },

  /** Cleans a number while the user is still typing it: "12." keeps its point. */
  formatInputNumber(value: DecimalInput, { integerLength, precision }: InputOptions = {}): string {
    const [typed = '', ...rest] = plainText(value)
      .replace(/[^\d.]/g, '')
      .split('.');
    const digits = typed || (rest.length > 0 ? '0' : '');
    const whole = (digits && new SafeDecimal(digits).toString()).slice(0, integerLength);
    return rest.length === 0 || precision === 0 ? whole : `${whole}.${rest.join('').slice(0, precision)}`;
  },
};
