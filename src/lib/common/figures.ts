import { cutNumber, TRUE_DIGITS } from './cutNumber';
import { amountDecimals, knownPriceDecimals, type MarketDecimals } from './marketDecimals';
import { UNKNOWN_FIGURE } from './NumberCommonUtils';
import { groupDigits } from './NumberFormatter';
import { type DecimalInput, type RoundingMode, SafeDecimal } from './SafeDecimal';

/*
 * Texts of figures for the user. An unknown figure reads "--", and decimals are cut, not rounded, unless the caller
 * names a rounding mode: no balance looks larger than it is. Requests and fields use
 * `NumberCommonUtils.formatterDecimalToStr`, which cuts to a step.
 */

type Figure = number | SafeDecimal;

export type GainTone = 'gain' | 'loss' | 'none';

/**
 * The figure, if it is known. Plain numbers stay plain numbers, which is quick: most figures are written anew at every
 * price.
 */
const knownFigure = (value: DecimalInput): Figure | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : SafeDecimal.known(value);

const toNumber = (figure: Figure): number => (typeof figure === 'number' ? figure : figure.toNumber());

function cut(figure: Figure, places: number, rounding: RoundingMode = SafeDecimal.ROUND_DOWN): string {
  if (typeof figure === 'number' && rounding === SafeDecimal.ROUND_DOWN) return cutNumber(figure, places);
  return new SafeDecimal(figure).toFixed(places, rounding);
}

const exactly = (figure: Figure): string =>
  (typeof figure === 'number' ? new SafeDecimal(figure).toSD(TRUE_DIGITS) : figure).toString();

/** Removes zeros at the end, but keeps `least` decimals if there are any: "1.5" reads "1.50". */
function trim(plain: string, least: number): string {
  const [whole = '', decimals = ''] = plain.split('.');
  const needed = decimals.replace(/0+$/, '');
  return needed ? `${whole}.${needed.padEnd(least, '0')}` : whole;
}

/** Whether the text of a figure shows a gain or a loss. Zero and "--" are neither. */
export function gainTone(text: string): GainTone {
  if (text.startsWith('+')) return 'gain';
  return /^-[^-]/.test(text) ? 'loss' : 'none';
}

/** Adds "+" to a gain. Zero gets no sign. */
const signed = (plain: string): string => (/^-|^[0.]*$/.test(plain) ? plain : `+${plain}`);

/**
 * Number of decimals with which a price reads well. A zero at the end counts too, so that changing prices don't jump.
 */
export function placesFor(price: number): number {
  if (price >= 100) return 2;
  return price >= 1 ? 4 : 3 - Math.floor(Math.log10(price));
}

/**
 * Text of a price with the decimals of its market. Without a market (a price in the display currency) the size decides;
 * a price that the user has set is exact. A price of 0 is an unknown one, because nothing costs 0.
 */
export function priceText(price: DecimalInput, market: MarketDecimals | { exact: true } = {}): string {
  const figure = knownFigure(price);
  if (figure === undefined || toNumber(figure) <= 0) return UNKNOWN_FIGURE;
  if ('exact' in market) return groupDigits(exactly(figure));
  return groupDigits(cut(figure, knownPriceDecimals(market) ?? placesFor(toNumber(figure))));
}

/** Text of a price with the coin that is paid, such as "65,000.00 USDT". An unknown price reads "--" alone. */
export function priceWithCoin(price: DecimalInput, coin: string, market?: MarketDecimals | { exact: true }): string {
  const text = priceText(price, market);
  return text === UNKNOWN_FIGURE ? text : `${text} ${coin}`;
}

/** Text of a price in dollars, such as "$65,000.00". An unknown price reads "--" alone. */
export function dollarPrice(price: DecimalInput, market?: MarketDecimals): string {
  const text = priceText(price, market);
  return text === UNKNOWN_FIGURE ? text : `$${text}`;
}

/** Text of a range, such as "50,000 – 70,000". */
export const fromTo = (from: string | number, to: string | number): string => `${from} – ${to}`;

interface AmountOptions {
  /** Writes every digit, for amounts that the user types, sends or receives. */
  exact?: boolean;
  /** Writes "+" or "-", for gains and losses. Zeros at the end stay, so that changing figures don't jump. */
  sign?: boolean;
  /** False leaves out the coin's name, where it stands beside the figure. */
  unit?: boolean;
  /**
   * For the worth of something in dollars: two decimals from one cent on. The profit of a single trade needs more
   * decimals.
   */
  money?: boolean;
  /** Rounding mode. Amounts that are needed at least are rounded up. */
  rounding?: RoundingMode;
  /** Market whose decimals all amounts get, for columns of orders and trades. */
  market?: MarketDecimals;
}

/** Options for a profit that stands beside the name of its coin. */
export const GAIN: AmountOptions = { sign: true, unit: false };

const CENTS = 2;
const CENT = 0.01;
const MOST_PLACES = 8;
const MOST_DIGITS = 10;

const isDollar = (coin: string): boolean => coin.toUpperCase().includes('USD');

/**
 * Number of decimals of an amount. Dollars have cents from 1 on, and more below: grids earn less than one at a time.
 * Coins keep every digit that matters to their owner.
 */
function amountPlaces(size: number, coin: string): number {
  if (!isDollar(coin)) {
    const wholeDigits = String(Math.floor(size)).length;
    return Math.min(MOST_PLACES, Math.max(CENTS, MOST_DIGITS - wholeDigits));
  }
  if (size >= 1 || size === 0) return CENTS;
  return size >= 0.0001 ? 4 : MOST_PLACES;
}

/** Text of an amount, such as "1,250.50 USDT" or "0.0125 BTC". */
export function amountText(amount: DecimalInput, coin = '', options: AmountOptions = {}): string {
  const { exact = false, sign = false, unit = true, money = false, rounding, market } = options;
  const figure = knownFigure(amount);
  if (figure === undefined) return UNKNOWN_FIGURE;
  if (market) return groupDigits(cut(figure, amountDecimals(market)));
  const size = Math.abs(toNumber(figure));
  const places = money && size >= CENT ? CENTS : amountPlaces(size, coin);
  const full = exact ? exactly(figure) : cut(figure, places, rounding);
  const plain = sign && size > 0 && !exact ? full : trim(full, isDollar(coin) ? CENTS : 0);
  const text = groupDigits(sign ? signed(plain) : plain);
  return unit && coin ? `${text} ${coin}` : text;
}

/**
 * Shortens a figure where there is no room for all decimals. Two stay, not counting zeros before them: a small amount
 * must not read as nothing.
 */
export const withoutLastDecimals = (figure: string): string => figure.replace(/(\.0*\d\d)\d+/, '$1');

interface PercentOptions {
  /** Writes "+" or "-", for gains and losses, whose zeros at the end stay. */
  sign?: boolean;
  places?: number;
}

/** Text of a percentage. The value is in percent: 12.5 reads "12.50%", and 5 reads "5%". */
export function percentText(percent: DecimalInput, { sign = false, places = 2 }: PercentOptions = {}): string {
  const figure = knownFigure(percent);
  if (figure === undefined) return UNKNOWN_FIGURE;
  const full = cut(figure, places);
  return `${groupDigits(sign ? signed(full) : trim(full, places))}%`;
}
