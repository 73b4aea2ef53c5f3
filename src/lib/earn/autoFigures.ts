import { DAY } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { isBaseSide } from './dualFigures';
import {
  DCAutoOrderSubState,
  TrueDCAutoStrategyState,
  type WireAutoStrategy,
  type WireRound,
} from './wireAutoStrategy';

const { known } = SafeDecimal;
const NOTHING = new SafeDecimal(0);
const YEAR = 365 * DAY;
const DOLLARS = ['USDT', 'BUSD', 'USDC'];
/** Value up to which the rest of a coin counts as nothing, after a strategy has changed into the other coin. */
const DUST = '0.01';

/** A figure for the screen. One that isn't known is absent, and screens show "--". Rates are fractions. */
export type Figure = SafeDecimal | undefined;

export const ratio = (part: Figure, whole: DecimalInput): Figure => {
  const divisor = known(whole);
  return part && divisor && !divisor.isZero() ? part.div(divisor) : undefined;
};

export const annualise = (rate: Figure, start?: number, end?: number): Figure =>
  rate && start && end && end > start ? rate.div(end - start).mul(YEAR) : undefined;

const isStopped = ({ true_strategy_state }: WireAutoStrategy) =>
  true_strategy_state === TrueDCAutoStrategyState.waitRelease;
const isClosed = ({ strategy_state }: WireAutoStrategy) => strategy_state === TrueDCAutoStrategyState.closed;

/**
 * Price at which a strategy is valued. Above the strike of its investment, the base coin will be sold for no more than
 * the strike.
 */
export function valuationPrice(strategy: WireAutoStrategy, price: DecimalInput): Figure {
  const { stop_run_price, close_price, current_dual_type, current_invest } = strategy;
  if (isStopped(strategy)) return known(stop_run_price) ?? known(price);
  if (isClosed(strategy)) return known(stop_run_price) ?? known(close_price);
  const [index, strike] = [known(price), known(current_invest?.strike)];
  const isCapped = current_dual_type !== undefined && isBaseSide({ dual_type: current_dual_type });
  return isCapped && index && strike ? SafeDecimal.min(index, strike) : index;
}

/** Amounts of both coins that a strategy holds, without dust. */
export function holdings(strategy: WireAutoStrategy, price: DecimalInput): { base: Figure; currency: Figure } {
  const index = known(price);
  const hasDust = DOLLARS.includes(strategy.currency.toUpperCase());
  const clean = (amount: Figure, worth: Figure): Figure => (hasDust && worth?.lte(DUST) ? NOTHING : amount);
  const [base, currency] = [known(strategy.hold_base_amount), known(strategy.hold_currency_amount)];
  return {
    base: index && !index.isZero() ? clean(base, base?.mul(index)) : undefined,
    currency: clean(currency, currency),
  };
}

export const RECEIVED_TYPE = { B: 'B', U: 'U', MIXED: 'MIXED', ERROR: 'ERROR' } as const;
export type RECEIVED_TYPE = (typeof RECEIVED_TYPE)[keyof typeof RECEIVED_TYPE];

/** Kind of coins that a strategy brings: the base coin, money, or both. */
export function receivedType({ base, currency }: ReturnType<typeof holdings>): RECEIVED_TYPE {
  const [hasBase, hasCurrency] = [base, currency].map((amount) => amount !== undefined && !amount.isZero());
  if (hasBase) return hasCurrency ? RECEIVED_TYPE.MIXED : RECEIVED_TYPE.B;
  return hasCurrency ? RECEIVED_TYPE.U : RECEIVED_TYPE.ERROR;
}

/** Interest of a round, in the coin that the round invests. */
export function getRoundArbitrageInterest(round: WireRound | undefined): SafeDecimal {
  if (!round) return NOTHING;
  const { dual_filled, currency_filled, strike, base_settle_ratio, currency_settle_ratio } = round;
  if (isBaseSide(round)) return new SafeDecimal(dual_filled).mul(base_settle_ratio);
  return new SafeDecimal(currency_settle_ratio).add(1).mul(dual_filled).mul(strike).sub(currency_filled);
}

/**
 * Interest of a round that isn't in a strategy's totals yet: the service adds it to the totals at the next full hour.
 */
function pendingInterest({ latest_hour_balance, round, current_invest, change_price }: WireAutoStrategy): SafeDecimal {
  if (!latest_hour_balance || latest_hour_balance.round === round) return NOTHING;
  const interest = getRoundArbitrageInterest(current_invest);
  const price = current_invest && isBaseSide(current_invest) ? known(change_price) : undefined;
  return price ? interest.mul(price) : interest;
}

/** Profit of a strategy in money: the value of what it holds, less what was put in. */
export function getBCOrderProfit(strategy: WireAutoStrategy, price: DecimalInput): Figure {
  const value = valuationPrice(strategy, price);
  const { hold_base_amount, hold_currency_amount, auto_static } = strategy;
  return value
    ?.mul(new SafeDecimal(hold_base_amount))
    .add(new SafeDecimal(hold_currency_amount))
    .sub(new SafeDecimal(auto_static?.investment))
    .add(pendingInterest(strategy));
}

export function getBCEndTime(strategy: WireAutoStrategy): number | undefined {
  const { current_invest, stop_run_time, close_time } = strategy;
  if (!current_invest) return undefined;
  if (isStopped(strategy)) return stop_run_time || current_invest.expire_time;
  if (isClosed(strategy)) return stop_run_time || close_time;
  return Math.max(current_invest.expire_time, now());
}

/** Interest of all rounds together, in money. */
export function getBCArbitrageInterest(strategy: WireAutoStrategy): { value: Figure; rate: Figure; apr: Figure } {
  const { auto_static, current_invest, latest_hour_balance, origin_invest_amount, create_time } = strategy;
  if (auto_static) {
    return { value: known(auto_static.income), rate: known(auto_static.rota), apr: known(auto_static.apr) };
  }
  if (!current_invest) return { value: undefined, rate: undefined, apr: undefined };
  const value = new SafeDecimal(latest_hour_balance?.cycle_income).add(pendingInterest(strategy));
  const rate = ratio(value, origin_invest_amount);
  return { value, rate, apr: annualise(rate, create_time, getBCEndTime(strategy)) };
}

/** Profit or loss from the price of the base coin, while the strategy holds that coin. */
export function getBCBaseVolatile(strategy: WireAutoStrategy, price: DecimalInput): { value: Figure; rate: Figure } {
  const { base } = holdings(strategy, price);
  const [profit, interest] = [getBCOrderProfit(strategy, price), getBCArbitrageInterest(strategy).value];
  const value = base?.gt(0) && profit && interest ? profit.sub(interest) : undefined;
  return { value, rate: ratio(value, strategy.origin_invest_amount) };
}

/** Amount of the base coin that a strategy holds, and the cost of one coin. */
export function getBCBaseHolding(
  strategy: WireAutoStrategy,
  price: DecimalInput,
): { amount: SafeDecimal; cost: Figure } {
  const { base } = holdings(strategy, price);
  const value = valuationPrice(strategy, price);
  const effect = getBCBaseVolatile(strategy, price).value;
  if (!base?.gt(0) || !value || !effect) return { amount: NOTHING, cost: undefined };
  return { amount: base, cost: base.mul(value).sub(effect).div(base) };
}

/** Whole profit of a strategy as a yearly rate. */
export function getBCApy(strategy: WireAutoStrategy, price: DecimalInput): Figure {
  const rate = ratio(getBCOrderProfit(strategy, price), strategy.auto_static?.investment);
  return annualise(rate, strategy.create_time, getBCEndTime(strategy));
}

/** Figures of a strategy that buys a dip once: what it has brought, and the cost of one coin. */
export function getBTDFigures(strategy: WireAutoStrategy, price: DecimalInput) {
  const { sub_state, auto_static, current_invest } = strategy;
  const { undeal_closed, user_closed, changed } = DCAutoOrderSubState;
  const [income, investment] = [known(auto_static?.income), known(auto_static?.investment)];
  const bought = known(current_invest?.base_settlement);
  const receivedOf = (): { type: RECEIVED_TYPE; amount?: SafeDecimal } => {
    if (sub_state === undeal_closed || sub_state === user_closed) {
      return { type: RECEIVED_TYPE.U, amount: income?.add(new SafeDecimal(investment)) };
    }
    return sub_state === changed ? { type: RECEIVED_TYPE.B, amount: bought } : { type: RECEIVED_TYPE.ERROR };
  };
  const isKnown = valuationPrice(strategy, price) !== undefined && investment !== undefined;
  const hasBought = isKnown && bought?.gt(0);
  return {
    received: receivedOf(),
    holding: isKnown ? (hasBought ? bought : NOTHING) : undefined,
    cost: hasBought ? ratio(investment, bought) : undefined,
    investment,
    profit: income,
    rate: known(auto_static?.rota),
    apr: known(auto_static?.apr),
  };
}
