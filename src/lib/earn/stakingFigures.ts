import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '../common/SafeDecimal';
import { now } from '../common/serverTime';
import {
  DONE,
  STAKING_ACCOUNT,
  StakingOpType,
  type WireActiveStake,
  type WireStakingBalance,
  type WireStakingOperation,
  type WireStakingProduct,
  type WireStakingProductDetail,
} from './wireStaking';

const DAYS_A_YEAR = 365;
const DECIMALS = 8;

/** Cuts an amount of staked coins or rewards to the decimals that they have. */
const cut = (amount: SafeDecimal): string => amount.toDP(DECIMALS, SafeDecimal.ROUND_DOWN).toString();

export const sumOf = (items: readonly { amount: string }[]): string =>
  cut(SafeDecimal.sum(items.map(({ amount }) => amount)));

/** A staking product, with what the user has in it. Rates are fractions a year. */
export interface StakingProductItem {
  productId: number;
  coin: string;
  /** Term in days; 0 for a product that can be redeemed at any time. */
  period: number;
  apr: string;
  extra: string;
  /** End of the extra rate. Absent for a rate without an end. */
  extraEndTime?: number;
  amount: string;
  profit24h: string;
  profit: string;
}

type Totals = Pick<StakingProductItem, 'amount' | 'profit24h' | 'profit'>;

/** All products of one coin, with their totals. */
export interface StakingProductGroup extends Totals {
  type: string;
  data: readonly StakingProductItem[];
}

const NONE: Totals = { amount: '0', profit24h: '0', profit: '0' };

export function calculateTotals(items: readonly Totals[]): Totals {
  const sum = (field: keyof Totals) => cut(SafeDecimal.sum(items.map((item) => item[field])));
  return { amount: sum('amount'), profit24h: sum('profit24h'), profit: sum('profit') };
}

export const readProduct = (
  product: WireStakingProduct,
  row: WireStakingBalance['rows'][number] | undefined,
): StakingProductItem => ({
  productId: product.product_id,
  coin: product.coin,
  period: product.lock_days,
  apr: product.apr,
  extra: product.extra_apr ?? '0',
  extraEndTime: product.promoted_duration?.to_ts,
  ...(row ? { amount: row.amount, profit24h: row.profit_24h, profit: row.profit } : NONE),
});

/** The extra rate of a product as it is paid now: "0" once its time is over. */
export const extraNow = (extra = '0', end?: number): string => (end !== undefined && end <= now() ? '0' : extra);

/** Groups products by coin. Coins with few products come first. */
export function groupProducts(
  products: readonly WireStakingProduct[],
  { rows }: Pick<WireStakingBalance, 'rows'>,
): StakingProductGroup[] {
  const byCoin = new Map<string, StakingProductItem[]>();
  for (const product of products) {
    const row = rows.find(({ product_id }) => product_id === product.product_id);
    const item = readProduct(product, row);
    byCoin.set(item.coin, [...(byCoin.get(item.coin) ?? []), item]);
  }
  return [...byCoin]
    .map(([type, data]) => ({ type, data, ...calculateTotals(data) }))
    .sort((a, b) => a.data.length - b.data.length);
}

/** Products with the highest rate, by coin. */
export type BestStakingProductMap = ReadonlyMap<string, WireStakingProduct>;

export function bestProducts(products: readonly WireStakingProduct[]): BestStakingProductMap {
  const best = new Map<string, WireStakingProduct>();
  for (const product of products) {
    const known = best.get(product.coin);
    if (!known || new SafeDecimal(product.apr).gt(known.apr)) best.set(product.coin, product);
  }
  return best;
}

const DATE = /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:\.\d+)?)?)?\s*(Z|[+-]\d\d:?\d\d)?$/;

/** A date text in milliseconds. Phones and browsers read such texts each in their own way; without a zone it is UTC. */
export function readDate(date: string | undefined): number | undefined {
  const parts = DATE.exec(date?.trim() ?? '');
  if (!parts) return undefined;
  const [year, month, day, hour, minute, second] = parts.slice(1, 7).map((part) => Number(part ?? 0));
  const zone = parts[7]?.replace(':', '') ?? 'Z';
  const ahead = zone === 'Z' ? 0 : Number(`${zone[0]}1`) * (Number(zone.slice(1, 3)) * 60 + Number(zone.slice(3)));
  return Date.UTC(year ?? 0, (month ?? 1) - 1, day, hour, minute, second) - ahead * 60_000;
}

export type ActiveStakeRecord = ReturnType<typeof readStake>;

export const readStake = (wire: WireActiveStake) => ({
  txid: wire.txid,
  accountId: wire.account_id ?? STAKING_ACCOUNT,
  productId: wire.product_id,
  coin: wire.coin,
  amount: wire.amount,
  days: wire.days,
  /** Last moment of the stake's term, in milliseconds. */
  maturity: readDate(wire.maturity),
  repeat: wire.repeat === true,
  /** True for a stake that is left over from another one, and has no term of its own. */
  isLeftOver: wire.recur_policy === 0 && !!wire.parent_txid,
  startTime: wire.profit_info?.profit_effective_time,
  /** Rewards so far; absent while they aren't known. */
  profit: wire.accumulate_profit?.amount,
});

/**
 * Whether the user sees an operation: those that are done, and redemptions until they have arrived. From then on, an
 * operation of their own stands for them.
 */
export const isShownOperation = ({ op_type, status }: WireStakingOperation): boolean =>
  (op_type === StakingOpType.UNDER_REDEEM) !== (status === DONE);

/** Whether a stake earns nothing any more, and waits for the user to redeem it. */
export const isOver = ({ days, isLeftOver, maturity }: ActiveStakeRecord, now: number): boolean =>
  days > 0 && (isLeftOver || (maturity !== undefined && maturity <= now));

type Terms = Pick<WireStakingProductDetail, 'lock_days' | 'apr' | 'extra_apr' | 'promoted_duration' | 'profit_info'>;

const daysBetween = (start: number, end: number, { from_ts, to_ts }: { from_ts: number; to_ts: number }): number =>
  Math.max(0, Math.floor((Math.min(end, to_ts) - Math.max(start, from_ts)) / DAY));

/** Estimated rewards of a term. An extra rate counts for the days on which it is paid. */
export function estimateProfit(amount: string, terms: Terms): string {
  const { lock_days: days, apr, extra_apr: extra = '0', promoted_duration: promotion, profit_info } = terms;
  const start = profit_info?.profit_effective_time;
  const extraDays = promotion && start !== undefined ? daysBetween(start, start + days * DAY, promotion) : days;
  const rate = SafeDecimal.mul(apr, days).add(SafeDecimal.mul(extra, extraDays));
  return cut(rate.mul(amount).div(DAYS_A_YEAR));
}
