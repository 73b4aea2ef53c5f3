import { cutNumber, TRUE_DIGITS } from './cutNumber';
import { amountDecimals, knownPriceDecimals, type MarketDecimals } from './marketDecimals';
import { UNKNOWN_FIGURE } from './NumberCommonUtils';
import { groupDigits } from './NumberFormatter';
import { type DecimalInput, type RoundingMode, SafeDecimal } from './SafeDecimal';

/*
 * How people read figures. What isn't known reads "--", and everything is cut: no balance looks larger than it is.
 * Requests and fields take `NumberCommonUtils.formatterDecimalToStr`, which cuts to a step.
 */

type Figure = number | SafeDecimal;

export type GainTone = 'gain' | 'loss' | 'none';

/** Numbers keep to their own digits, which is quick: most figures are written anew at every price. */
const knownFigure = (value: DecimalInput): Figure | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : SafeDecimal.known(value);

const toNumber = (figure: Figure): number => (typeof figure === 'number' ? figure : figure.toNumber());

function cut(figure: Figure, places: number, rounding: RoundingMode = SafeDecimal.ROUND_DOWN): string {
  if (typeof figure === 'number' && rounding === SafeDecimal.ROUND_DOWN) return cutNumber(figure, places);
  return new SafeDecimal(figure).toFixed(places, rounding);
}

const exactly = (figure: Figure): string =>
  (typeof figure === 'number' ? new SafeDecimal(figure).toSD(TRUE_DIGITS) : figure).toString();

/** Leaves no empty decimals, or so many of them that "1.5" reads "1.50". */
function trim(plain: string, least: number): string {
  const [whole = '', decimals = ''] = plain.split('.');
  const needed = decimals.replace(/0+$/, '');
  return needed ? `${whole}.${needed.padEnd(least, '0')}` : whole;
}

/** Whether a text of a figure tells of a gain or a loss. What reads as nothing, or "--", is neither. */
export function gainTone(text: string): GainTone {
  if (text.startsWith('+')) return 'gain';
  return /^-[^-]/.test(text) ? 'loss' : 'none';
}

/** "+" for a gain. What reads as nothing has no sign. */
const signed = (plain: string): string => (/^-|^[0.]*$/.test(plain) ? plain : `+${plain}`);

/** So many that a price is read well, and no fewer when its last digit is a zero: prices that tick stand still. */
export function placesFor(price: number): number {
  if (price >= 100) return 2;
  return price >= 1 ? 4 : 3 - Math.floor(Math.log10(price));
}

/**
 * A price with the decimals of its market, or without one (a price in the display currency) as many as its size needs;
 * exact where somebody has set it. Nothing costs 0: such a price isn't known.
 */
export function priceText(price: DecimalInput, market: MarketDecimals | { exact: true } = {}): string {
  const figure = knownFigure(price);
  if (figure === undefined || toNumber(figure) <= 0) return UNKNOWN_FIGURE;
  if ('exact' in market) return groupDigits(exactly(figure));
  return groupDigits(cut(figure, knownPriceDecimals(market) ?? placesFor(toNumber(figure))));
}

/** "50,000 – 70,000" */
export const fromTo = (from: string | number, to: string | number): string => `${from} – ${to}`;

interface AmountOptions {
  /** To the last digit: what somebody types, sends or receives. */
  exact?: boolean;
  /** For gains and losses. Zeros at the end stay, so that figures that tick stand still. */
  sign?: boolean;
  /** False where the coin stands beside the figure. */
  unit?: boolean;
  /** What something is worth in dollars: from a cent on it has two decimals. What a single trade earns needs more. */
  money?: boolean;
  /** Up for what is needed at least. */
  rounding?: RoundingMode;
  /** In columns of orders and trades: all amounts have the decimals of their market. */
  market?: MarketDecimals;
}

/** A profit beside the name of its coin. */
export const GAIN: AmountOptions = { sign: true, unit: false };

const CENTS = 2;
const CENT = 0.01;
const MOST_PLACES = 8;
const MOST_DIGITS = 10;

const isDollar = (coin: string): boolean => coin.toUpperCase().includes('USD');

/** Dollars have cents from 1 on; grids earn less than one at a time. Of coins people own every digit that counts. */
function amountPlaces(size: number, coin: string): number {
  if (!isDollar(coin)) {
    const wholeDigits = String(Math.floor(size)).length;
    return Math.min(MOST_PLACES, Math.max(CENTS, MOST_DIGITS - wholeDigits));
  }
  if (size >= 1 || size === 0) return CENTS;
  return size >= 0.0001 ? 4 : MOST_PLACES;
}

/** "1,250.50 USDT", "0.0125 BTC" */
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

/** Where there is no room for all decimals of a figure, two that count stay: a little must not read as nothing. */
export const withoutLastDecimals = (figure: string): string => figure.replace(/(\.0*\d\d)\d+/, '$1');

interface PercentOptions {
  /** For gains and losses, whose zeros at the end stay. */
  sign?: boolean;
  places?: number;
}

/** Takes per cent: 12.5 reads "12.50%", and 5 reads "5%". */
export function percentText(percent: DecimalInput, { sign = false, places = 2 }: PercentOptions = {}): string {
  const figure = knownFigure(percent);
  if (figure === undefined) return UNKNOWN_FIGURE;
  const full = cut(figure, places);
  return `${groupDigits(sign ? signed(full) : trim(full, places))}%`;
}
