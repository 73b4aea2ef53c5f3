import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { STAKED_COINS } from '../bots/recurringBuy/buyRules';

const DAYS_A_YEAR = 365;
/** Days until the end of the only bonus that is limited in time. */
const BONUS_DAYS = 10;

export interface StakingProduct {
  readonly id: number;
  readonly coin: string;
  /** Length of the term; 0 if the coins can be redeemed at any time. */
  readonly days: number;
  /** Yearly rate beside what the coin always earns, a fraction. */
  readonly bonus?: { readonly rate: string; readonly from?: number; readonly until?: number };
  readonly least: string;
  /** Highest amount that one user may stake. */
  readonly most: string;
  readonly isSoldOut?: boolean;
}

/** Staking products of an exchange that begins at `now`. */
export function stakingProducts(now: number): readonly StakingProduct[] {
  const midnight = now - (now % DAY);
  const ending = { rate: '0.01', from: midnight - DAY, until: midnight + BONUS_DAYS * DAY };
  const eth = { coin: 'ETH', least: '0.01', most: '100' };
  const sol = { coin: 'SOL', least: '0.1', most: '2000' };
  return [
    { ...eth, id: 1, days: 0 },
    { ...eth, id: 2, days: 30, bonus: ending },
    { ...eth, id: 3, days: 90, bonus: { rate: '0.02' }, isSoldOut: true },
    { ...sol, id: 4, days: 0 },
    { ...sol, id: 5, days: 30, bonus: { rate: '0.012' } },
  ];
}

export const rateOf = ({ coin }: StakingProduct): string => STAKED_COINS[coin] ?? '0';

/** Bonus of a product; none once it has ended. */
export const bonusOf = ({ bonus }: StakingProduct, now: number): StakingProduct['bonus'] =>
  now < (bonus?.until ?? Number.POSITIVE_INFINITY) ? bonus : undefined;

/** Interest for the day that begins at `start`, a fraction. */
export const dayRate = (product: StakingProduct, start: number): SafeDecimal =>
  new SafeDecimal(rateOf(product)).add(bonusOf(product, start)?.rate).div(DAYS_A_YEAR);
