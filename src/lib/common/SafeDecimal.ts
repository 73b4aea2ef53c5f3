import Decimal from 'decimal.js';

/** Any value of a caller or a server's record. A missing value, or a text that is no number, counts as zero. */
export type DecimalInput = SafeDecimal | number | string | null | undefined;

export type RoundingMode = 0 | 1 | 2 | 3 | 4;

const DIGITS = 200;
/**
 * Largest exponent, just beyond that of floating-point numbers. Texts write every digit, so one short entry of a server
 * or an annualized return could fill the memory: larger values are infinite, smaller ones are zero.
 */
const MOST_EXPONENT = 400;

// 200 digits keep sums and products exact; texts never carry an exponent.
const Exact = Decimal.clone({
  precision: DIGITS,
  rounding: 4,
  toExpNeg: -9e15,
  toExpPos: 9e15,
  maxE: MOST_EXPONENT,
  minE: -MOST_EXPONENT,
  defaults: true,
});
// Quotients, powers, roots and logarithms have endless digits: 40 are enough, and quick.
const Rounded = Exact.clone({ precision: 40 });

const MOST_PLACES = 100;

/**
 * Whether a number of decimals is usable. It often comes from server records: where it is missing or senseless, the
 * value keeps its own decimals.
 */
const isCount = (places: number | undefined): places is number =>
  Number.isInteger(places) && Number(places) >= 0 && Number(places) <= MOST_PLACES;

const DECIMAL_TEXT = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;
const ZERO = new Exact(0);

/** Reads a decimal number; nothing for a missing value, or a text that is no number. */
function read(value: DecimalInput): Decimal | undefined {
  if (value instanceof SafeDecimal) return value.raw;
  if (typeof value === 'number') return new Exact(value);
  if (typeof value !== 'string') return undefined;
  const text = value.trim();
  if (DECIMAL_TEXT.test(text)) {
    const value = new Exact(text);
    return text.length > DIGITS ? value.toSignificantDigits(DIGITS) : value;
  }
  return text === 'Infinity' || text === '-Infinity' ? new Exact(text) : undefined;
}

const parse = (value: DecimalInput): Decimal => read(value) ?? ZERO;

/**
 * Decimal number for every amount, price and rate. It never changes, and no operation throws, except `max` and `min` of
 * no values.
 */
export class SafeDecimal {
  static readonly ROUND_UP = 0;
  static readonly ROUND_DOWN = 1;
  static readonly ROUND_CEIL = 2;
  static readonly ROUND_FLOOR = 3;
  static readonly ROUND_HALF_UP = 4;

  readonly raw: Decimal;

  constructor(value: DecimalInput) {
    this.raw = parse(value);
  }

  private static of(raw: Decimal): SafeDecimal {
    const result = Object.create(SafeDecimal.prototype) as { raw: Decimal };
    result.raw = raw;
    return result as SafeDecimal;
  }

  /** Runs an operation with limited digits, and returns the result to exact arithmetic. */
  private static rounded(operation: (round: typeof Rounded) => Decimal): SafeDecimal {
    return SafeDecimal.of(new Exact(operation(Rounded)));
  }

  /**
   * The value as a figure to show; nothing for a missing or unreadable value, which would otherwise count as zero, and
   * for one that is infinite or NaN.
   */
  static known(value: DecimalInput): SafeDecimal | undefined {
    const raw = read(value);
    return raw?.isFinite() ? SafeDecimal.of(raw) : undefined;
  }

  static max(...values: DecimalInput[]): SafeDecimal {
    return SafeDecimal.of(Exact.max(...values.map(parse)));
  }

  static min(...values: DecimalInput[]): SafeDecimal {
    return SafeDecimal.of(Exact.min(...values.map(parse)));
  }

  static sum(values: readonly DecimalInput[]): SafeDecimal {
    return SafeDecimal.of(values.reduce<Decimal>((sum, value) => sum.plus(parse(value)), ZERO));
  }

  static pow(base: DecimalInput, power: DecimalInput): SafeDecimal {
    return SafeDecimal.rounded((Round) => new Round(parse(base)).pow(parse(power)));
  }

  static log(value: DecimalInput, base: DecimalInput): SafeDecimal {
    return SafeDecimal.rounded((Round) => new Round(parse(value)).log(parse(base)));
  }

  static sqrt(value: DecimalInput): SafeDecimal {
    return SafeDecimal.rounded((Round) => new Round(parse(value)).sqrt());
  }

  static mul(a: DecimalInput, b: DecimalInput): SafeDecimal {
    return SafeDecimal.of(parse(a).times(parse(b)));
  }

  static abs(value: DecimalInput): SafeDecimal {
    return SafeDecimal.of(parse(value).abs());
  }

  add(x: DecimalInput): SafeDecimal {
    return SafeDecimal.of(this.raw.plus(parse(x)));
  }
  plus(x: DecimalInput): SafeDecimal {
    return this.add(x);
  }
  sub(x: DecimalInput): SafeDecimal {
    return SafeDecimal.of(this.raw.minus(parse(x)));
  }
  minus(x: DecimalInput): SafeDecimal {
    return this.sub(x);
  }
  mul(x: DecimalInput): SafeDecimal {
    return SafeDecimal.of(this.raw.times(parse(x)));
  }
  times(x: DecimalInput): SafeDecimal {
    return this.mul(x);
  }
  div(x: DecimalInput): SafeDecimal {
    return SafeDecimal.rounded((Round) => new Round(this.raw).div(parse(x)));
  }
  dividedBy(x: DecimalInput): SafeDecimal {
    return this.div(x);
  }
  /** Whole part of the quotient. */
  divToInt(x: DecimalInput): SafeDecimal {
    return SafeDecimal.of(this.raw.divToInt(parse(x)));
  }
  mod(x: DecimalInput): SafeDecimal {
    return SafeDecimal.of(this.raw.mod(parse(x)));
  }
  pow(x: DecimalInput): SafeDecimal {
    return SafeDecimal.pow(this, x);
  }
  abs(): SafeDecimal {
    return SafeDecimal.of(this.raw.abs());
  }
  absoluteValue(): SafeDecimal {
    return this.abs();
  }
  ceil(): SafeDecimal {
    return SafeDecimal.of(this.raw.ceil());
  }
  floor(): SafeDecimal {
    return SafeDecimal.of(this.raw.floor());
  }

  toDecimalPlaces(places?: number, rounding: RoundingMode = SafeDecimal.ROUND_HALF_UP): SafeDecimal {
    return isCount(places) ? SafeDecimal.of(this.raw.toDecimalPlaces(places, rounding)) : this;
  }
  toDP(places?: number, rounding?: RoundingMode): SafeDecimal {
    return this.toDecimalPlaces(places, rounding);
  }
  toSignificantDigits(digits: number, rounding: RoundingMode = SafeDecimal.ROUND_HALF_UP): SafeDecimal {
    return isCount(digits) && digits > 0 ? SafeDecimal.of(this.raw.toSignificantDigits(digits, rounding)) : this;
  }
  toSD(digits: number, rounding?: RoundingMode): SafeDecimal {
    return this.toSignificantDigits(digits, rounding);
  }
  decimalPlaces(): number {
    return this.raw.decimalPlaces();
  }
  dp(): number {
    return this.decimalPlaces();
  }

  comparedTo(x: DecimalInput): number {
    return this.raw.comparedTo(parse(x));
  }
  equals(x: DecimalInput): boolean {
    return this.raw.equals(parse(x));
  }
  eq(x: DecimalInput): boolean {
    return this.equals(x);
  }
  greaterThan(x: DecimalInput): boolean {
    return this.raw.greaterThan(parse(x));
  }
  gt(x: DecimalInput): boolean {
    return this.greaterThan(x);
  }
  greaterThanOrEqualTo(x: DecimalInput): boolean {
    return this.raw.greaterThanOrEqualTo(parse(x));
  }
  gte(x: DecimalInput): boolean {
    return this.greaterThanOrEqualTo(x);
  }
  lessThan(x: DecimalInput): boolean {
    return this.raw.lessThan(parse(x));
  }
  lt(x: DecimalInput): boolean {
    return this.lessThan(x);
  }
  lessThanOrEqualTo(x: DecimalInput): boolean {
    return this.raw.lessThanOrEqualTo(parse(x));
  }
  lte(x: DecimalInput): boolean {
    return this.lessThanOrEqualTo(x);
  }

  isZero(): boolean {
    return this.raw.isZero();
  }
  isNaN(): boolean {
    return this.raw.isNaN();
  }
  isFinite(): boolean {
    return this.raw.isFinite();
  }

  toNumber(): number {
    return this.raw.toNumber();
  }
  toString(): string {
    return this.raw.toString();
  }
  valueOf(): string {
    return this.toString();
  }
  toJSON(): string {
    return this.toString();
  }
  /** Text with exactly `places` decimals; without arguments the full value. Never an exponent, never "-0.00". */
  toFixed(places?: number, rounding: RoundingMode = SafeDecimal.ROUND_HALF_UP): string {
    if (!isCount(places)) return this.toString();
    const rounded = this.raw.toDecimalPlaces(places, rounding);
    return (rounded.isZero() ? ZERO : rounded).toFixed(places);
  }
}
