import { getTradeDependencyInstance } from '../../common/dependency';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { useTicker } from '../../quotation/tickerHooks';
import { isSet } from '../isSet';

/*
 * Bots that are quoted in bitcoin and the like can be paid for in USDT. The service changes it at its own price, a moment
 * later than the form: bounds leave room for that.
 */

export const PriceCoefficient = 1.02;
const U = 'USDT';

export interface QuoteToUInfo {
  /** The investment is typed in USDT and has to become the quote coin. */
  needTransfer: boolean;
  quoToUSymbol?: SymbolRecord;
  /** Absent while it isn't known. */
  quoteToUPrice?: string;
}

interface PaidPair {
  symbol: Pick<SymbolRecord, 'quote'> | undefined;
  investCoin: string | undefined;
}

/** What the quote coin costs, where a bot is paid for in USDT and quoted in another coin. */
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

/** What was typed, without a point that nothing follows. */
export const plainNumber = (typed: string): string => typed && new SafeDecimal(typed).toString();

/** A typed amount in the quote coin; empty while it can't be told. */
export function toQuote(typed: string, { needTransfer, quoteToUPrice }: QuoteToUInfo, decimals: number): string {
  if (!needTransfer || typed === '') return plainNumber(typed);
  return quoteToUPrice ? formatterDecimalToStr(new SafeDecimal(typed).div(quoteToUPrice), decimals) : '';
}

export const adjustPrice = (price: DecimalInput): SafeDecimal => SafeDecimal.mul(price, PriceCoefficient);

/** The least that has to be typed for an amount of the quote coin. */
export const calcMinQuote = (amount: DecimalInput, price: DecimalInput): string =>
  adjustPrice(price).mul(amount).toString();

/** The most that can be typed for it. */
export const calcMaxQuote = (amount: DecimalInput, price: DecimalInput, cap: DecimalInput): string =>
  SafeDecimal.min(SafeDecimal.mul(amount, price).div(PriceCoefficient), cap).toString();

/** Of an amount for a running grid that is typed in another coin than the grid's. */
export interface ConvertingInfo {
  /** What one quote coin costs in it. */
  unitPrice: string;
  /** Decimals of what is typed. */
  precision?: number;
  unit: string;
}

/**
 * What a grid gets of a typed amount, or gives for it, in its quote coin: less comes in and more goes out than at the
 * price of now, so that nobody is promised too much. Empty while it can't be told.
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
