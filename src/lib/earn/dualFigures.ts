import { DAY } from '@/lib/common/durations';
import { percentText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import {
  DCMActivityType,
  DualCoinType,
  DualInvestmentStatus,
  DualSettlementStatus,
  type WireDualExtra,
  type WireDualOrder,
  type WireDualPrice,
  type WireDualProduct,
} from './wireDual';

const RATE_PLACES = 5;
const PERIOD_RATE_PLACES = 20;
/** Decimals of amounts, where the record of an investment doesn't tell them. */
const USUAL_PLACES = { base_precision: 8, currency_precision: 4 };
/** Most decimals of an amount that came back. */
const MOST_PLACES = 8;

/** A product with its yearly return. Its rate includes the bonus of a first investment. */
export interface DualProduct extends WireDualProduct {
  /** Rate without the bonus, for requests to the service. */
  origin_profit_cos_ratio: string;
  /** Yearly return as a fraction. */
  annualizedRate: string;
  /** Yearly return as text: "+12.50%". */
  annualized: string;
}

const bonusOf = (extra: WireDualExtra | undefined): string =>
  (extra?.activity_type === DCMActivityType.user_first && extra.extra_profit_mul) || '1';

export function filterProduct(product: WireDualProduct): DualProduct {
  const days = new SafeDecimal(product.expire_time - now()).div(DAY);
  const ratio = SafeDecimal.mul(product.profit_cos_ratio, bonusOf(product.extra));
  const annual = ratio.mul(product.base_profit).div(days).mul(365);
  return {
    ...product,
    profit_cos_ratio: String(ratio),
    origin_profit_cos_ratio: product.profit_cos_ratio,
    annualizedRate: String(annual.toDP(RATE_PLACES)),
    annualized: percentText(annual.mul(100), { sign: true }),
  };
}

/** Gives a product its current terms, since those from a list are older. Its bonus stands in lists alone. */
export const withPrice = (
  product: DualProduct,
  { base_profit, profit_cos_ratio }: Pick<WireDualPrice, 'base_profit' | 'profit_cos_ratio'>,
): DualProduct => filterProduct({ ...product, base_profit, profit_cos_ratio });

/**
 * Return of an investment over its whole time, as a fraction. The ratio of an investment is a quotient, which may have
 * endless digits: rounding gives back the rate that it was made from.
 */
export const periodRate = ({ base_profit, profit_cos_ratio }: Pick<DualProduct, 'base_profit' | 'profit_cos_ratio'>) =>
  SafeDecimal.mul(base_profit, profit_cos_ratio).toDP(PERIOD_RATE_PLACES);

export const isBaseSide = ({ dual_type }: Pick<WireDualProduct, 'dual_type'>): boolean =>
  dual_type === DualCoinType.base;

/** Coin that the user puts in. */
export const investCoin = (of: Pick<WireDualProduct, 'dual_type' | 'base' | 'currency'>): string =>
  isBaseSide(of) ? of.base : of.currency;

export interface DualReturn {
  /** Sum that comes back when the price ends at the strike or above it. */
  biggerReturn: string;
  biggerReturnUnit: string;
  /** Sum that comes back when the price ends below the strike. */
  lowerReturn: string;
  lowerReturnUnit: string;
}

type Terms = Pick<
  DualProduct,
  | 'dual_type'
  | 'base'
  | 'currency'
  | 'base_profit'
  | 'profit_cos_ratio'
  | 'strike'
  | 'base_precision'
  | 'currency_precision'
>;

/** Turns `sum`, in the coin that is put in, into what comes back in either coin. */
function inBothCoins(sum: SafeDecimal, terms: Terms): DualReturn {
  const { base, currency, strike, base_precision, currency_precision } = terms;
  const isBase = isBaseSide(terms);
  return {
    biggerReturn: NumberCommonUtils.formatterDecimalToStr(isBase ? sum.mul(strike) : sum, currency_precision),
    biggerReturnUnit: currency,
    lowerReturn: NumberCommonUtils.formatterDecimalToStr(isBase ? sum : sum.div(strike), base_precision),
    lowerReturnUnit: base,
  };
}

/** The two possible outcomes of an investment, to the last digit. */
export const calculateDCFMReturn = (amount: DecimalInput, terms: Terms): DualReturn =>
  inBothCoins(periodRate(terms).add(1).mul(amount), terms);

/** The two possible outcomes for money of the trial fund: only the profit is the user's. */
export const calculateTrialReturn = (amount: DecimalInput, terms: Terms): DualReturn =>
  inBothCoins(periodRate(terms).mul(amount), terms);

/** Adds the rate that an investment really gets, and the decimals of its amounts where they are missing. */
export function parseDualOrder(order: WireDualOrder): WireDualOrder {
  const { base_profit, base_settle_ratio, currency_settle_ratio } = order;
  const earned = isBaseSide(order) ? base_settle_ratio : currency_settle_ratio;
  const ratio = new SafeDecimal(base_profit).isZero() ? '0' : String(new SafeDecimal(earned).div(base_profit));
  return { ...USUAL_PLACES, ...order, profit_cos_ratio: ratio };
}

const OPENING: readonly DualInvestmentStatus[] = [
  DualInvestmentStatus.SUBMITTED,
  DualInvestmentStatus.CONFIRMED,
  DualInvestmentStatus.PARTIAL_FILLED,
];
const RUNNING: readonly DualSettlementStatus[] = [DualSettlementStatus.UNSETTLED, DualSettlementStatus.SETTLING];

const CALLED_OFF: readonly DualInvestmentStatus[] = [DualInvestmentStatus.CANCELED, DualInvestmentStatus.REJECTED];

export const isOpening = ({ investment_state }: Pick<WireDualOrder, 'investment_state'>): boolean =>
  OPENING.includes(investment_state);

/** Part of an investment that has opened, in the coin that was put in. */
export const filledOf = (order: WireDualOrder): SafeDecimal =>
  new SafeDecimal(isBaseSide(order) ? order.base_filled : order.currency_filled);

/**
 * Whether an investment was cancelled by the user or the service before any of it had opened: then everything comes
 * back. A part that had opened runs on.
 */
export const isCalledOff = (order: WireDualOrder): boolean =>
  CALLED_OFF.includes(order.investment_state) && filledOf(order).isZero();

/** Whether an investment has an outcome. One that still runs or was called off has none. */
export const isSettled = (order: WireDualOrder): boolean =>
  !isOpening(order) && !isCalledOff(order) && !RUNNING.includes(order.settlement_state);

export const isTrialOrder = ({ extra }: Pick<WireDualOrder, 'extra'>): boolean =>
  extra?.activity_type === DCMActivityType.user_adv;

/**
 * Time until which the user can collect the profit of a trial; undefined for the user's own money, which waits for
 * ever.
 */
export function claimEnd(order: Pick<WireDualOrder, 'extra' | 'expire_time' | 'settlement_state'>): number | undefined {
  const { extra, expire_time, settlement_state } = order;
  const isWaiting = settlement_state === DualSettlementStatus.SETTLED && isTrialOrder(order);
  return isWaiting && extra?.expire_span_time ? expire_time + extra.expire_span_time : undefined;
}

/** Whether the profit of a trial is lost because the user didn't collect it in time. */
export const isProfitLost = ({ settlement_state }: Pick<WireDualOrder, 'settlement_state'>): boolean =>
  settlement_state === DualSettlementStatus.ABANDONED;

export interface DualConvertInfo {
  /** Whether the price has turned the investment into the other coin. */
  convert: boolean;
  coin: string;
  /** Sum that came back; for a trial only its profit. */
  count: string;
  /** Profit over the sum that was put in, in the coin that came back. */
  profit: string;
}

/** Outcome of an investment; undefined as long as it isn't settled. */
export function dualOrderConvertInfo(order: WireDualOrder): DualConvertInfo | undefined {
  if (!isSettled(order)) return undefined;
  const { base, currency, strike, base_settlement, currency_settlement } = order;
  const isBase = isBaseSide(order);
  const isPaidInBase = new SafeDecimal(currency_settlement).isZero();
  const filled = filledOf(order);
  // `dual_filled` is the invested sum in the base coin, as the service counts it. Dividing by the strike here would
  // leave a remainder in the profit.
  const own = isPaidInBase ? order.dual_filled : isBase ? filled.mul(strike) : filled;
  const [coin, sum, precision] = isPaidInBase
    ? [base, base_settlement, order.base_precision]
    : [currency, currency_settlement, order.currency_precision];
  const profit = NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(sum).sub(own), precision);
  const count = isTrialOrder(order) ? profit : NumberCommonUtils.formatterDecimalToStr(sum, MOST_PLACES);
  return { convert: isPaidInBase !== isBase, coin, count, profit };
}

/**
 * Sum that was put in, its coin, and the coin that it may become. The sum is the part that has opened; while an
 * investment opens, or when none of it has, it is all that was ordered.
 */
export function dualOrderInvestInfo(order: WireDualOrder): { value: string; coin: string; targetCoin: string } {
  const { base, currency, base_amount, currency_amount } = order;
  const [ordered, coin, targetCoin] = isBaseSide(order)
    ? [base_amount, base, currency]
    : [currency_amount, currency, base];
  const filled = filledOf(order);
  const value = isOpening(order) || filled.isZero() ? new SafeDecimal(ordered) : filled;
  return { value: String(value), coin, targetCoin };
}

/** The interest of an investment, in the coin that was put in. */
export const earnedOf = (order: WireDualOrder): string =>
  NumberCommonUtils.formatterDecimalToStr(
    periodRate(order).mul(dualOrderInvestInfo(order).value),
    isBaseSide(order) ? order.base_precision : order.currency_precision,
  );

/** Whole days until a product ends; a day that has begun counts. */
export const getProductPeriod = (expireTime: number): number => Math.ceil((expireTime - now()) / DAY);
