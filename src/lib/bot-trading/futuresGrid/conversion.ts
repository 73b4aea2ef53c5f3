import { getTradeDependencyInstance } from '../../common/dependency';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { useTicker } from '../../quotation/tickerHooks';
import { isSet } from '../isSet';

/**
 * Factor that leaves room for another price. Bots that are quoted in bitcoin and the like can be paid for in USDT, and
 * the service converts the money at its own price, a moment later than the form.
 */
export const PriceCoefficient = 1.02;
const U = 'USDT';

export interface QuoteToUInfo {
  /** Whether the investment is typed in USDT and must become the quote coin. */
  needTransfer: boolean;
  quoToUSymbol?: SymbolRecord;
  /** Price of the quote coin in USDT; absent while it isn't known. */
  quoteToUPrice?: string;
}

interface PaidPair {
  symbol: Pick<SymbolRecord, 'quote'> | undefined;
  investCoin: string | undefined;
}

/** Price of the quote coin, where a bot is paid for in USDT and quoted in another coin. */
export function useQuoteToUInfo({ symbol, investCoin }: PaidPair, isActive = true): QuoteToUInfo {
  const quote = symbol?.quote ?? U;
  const needTransfer = quote !== U && investCoin === U;
  const ticker = useTicker({ base: needTransfer ? quote : '', quote: U, isActive });
  if (!needTransfer) return { needTransfer };
  const quoToUSymbol = getTradeDependencyInstance().getSymbolInfo(`${quote}/${U}`);
  const price = ticker && isSet(ticker.latest) ? new SafeDecimal(ticker.latest) : undefined;
  return { needTransfer, quoToUSymbol, quoteToUPrice: price?.toDP(quoToUSymbol?.precision ?? 2).toString() };
}

const { formatterDecimalToStr } = NumberCommonUtils;

/** Decimals of an amount of the coin that a pair is quoted in. */
export const costDecimals = (symbol: Pick<SymbolRecord, 'precisionCost'> | undefined): number =>
  symbol?.precisionCost ?? 2;

/** A typed number, without a decimal point at its end. */
export const plainNumber = (typed: string): string => typed && new SafeDecimal(typed).toString();

/** A typed amount in the quote coin; empty while the price for it isn't known. */
export function toQuote(typed: string, { needTransfer, quoteToUPrice }: QuoteToUInfo, decimals: number): string {
  if (!needTransfer || typed === '') return plainNumber(typed);
  return quoteToUPrice ? formatterDecimalToStr(new SafeDecimal(typed).div(quoteToUPrice), decimals) : '';
}

export const adjustPrice = (price: DecimalInput): SafeDecimal => SafeDecimal.mul(price, PriceCoefficient);

/** Smallest sum that the user must type for an amount of the quote coin. */
export const calcMinQuote = (amount: DecimalInput, price: DecimalInput): string =>
  adjustPrice(price).mul(amount).toString();

/** Largest sum that the user can type for an amount of the quote coin. */
export const calcMaxQuote = (amount: DecimalInput, price: DecimalInput, cap: DecimalInput): string =>
  SafeDecimal.min(SafeDecimal.mul(amount, price).div(PriceCoefficient), cap).toString();

/** Terms for an amount that the user types in another coin than the quote coin of a running grid. */
export interface ConvertingInfo {
  /** Price of one quote coin in the typed coin. */
  unitPrice: string;
  /** Decimals of the typed amount. */
  precision?: number;
  unit: string;
}

/**
 * Amount of its quote coin that a grid gets for a typed amount, or gives for it. Less comes in and more goes out than
 * at the current price, so that the user isn't promised too much. Empty while it isn't known.
 */
export function convertedAmount(
  typed: string,
  direction: 'in' | 'out',
  convertingInfo: ConvertingInfo | undefined,
  decimals: number,
): string {
  if (!convertingInfo || typed === '') return plainNumber(typed);
  const { unitPrice } = convertingInfo;
  const inQuote =
    direction === 'in'
      ? new SafeDecimal(typed).div(adjustPrice(unitPrice))
      : SafeDecimal.mul(typed, PriceCoefficient).div(unitPrice);
  return inQuote.isFinite() ? formatterDecimalToStr(inQuote, decimals) : '';
}
