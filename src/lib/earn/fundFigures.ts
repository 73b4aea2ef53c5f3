import { forkJoin, map, type Observable } from 'rxjs';
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '../common/SafeDecimal';
import { coinDeposits, type DepositCoin, type DepositRecord } from '../trade/api/coinDeposits';
import {
  DepositStatus,
  type WireDepositPosition,
  type WireInterest,
  type WireInterestSum,
} from '../trade/wireDeposits';
import { midnightAfter, midnightBefore } from './fundHours';

const PLACES = 8;
const SMALLEST = '0.00000001';
const DAYS_PER_YEAR = 365;
const FIRST_COINS = ['BTC', 'BUSD', 'ETH', 'USDT'];

/** A coin of the fund, with what the user has in it. Amounts are decimal texts. */
export interface FundCoin extends DepositCoin {
  /** Money that the user has put in, without interest. */
  total: string;
  /** Part of `total` that earns nothing yet. */
  hold: string;
  /**
   * Interest that waits to be collected; `interestGranted` is all interest so far, `interestCollected` what was
   * collected of it.
   */
  interestAmount: string;
  interestGranted: string;
  interestCollected: string;
}

const rankOf = ({ coin }: FundCoin): string => {
  const place = FIRST_COINS.indexOf(coin);
  return place < 0 ? `9${coin}` : String(place);
};

/** Joins the answers about each coin. The best known coins come first, then all others by name. */
export function mergeFundCoins(
  coins: readonly DepositCoin[],
  positions: readonly WireDepositPosition[],
  interests: readonly WireInterestSum[],
): FundCoin[] {
  const merged = coins.map((each): FundCoin => {
    const { total = '0', hold = '0' } = positions.find(({ coin }) => coin === each.coin) ?? {};
    const { amount = '0', granted = '0', collected = '0' } = interests.find(({ coin }) => coin === each.coin) ?? {};
    return {
      ...each,
      // The service may write what lies in the fund with a minus sign.
      total: SafeDecimal.abs(total).toString(),
      hold: SafeDecimal.abs(hold).toString(),
      interestAmount: amount,
      interestGranted: granted,
      interestCollected: collected,
    };
  });
  return merged.sort((a, b) => (rankOf(a) < rankOf(b) ? -1 : 1));
}

export const queryFundCoins = (): Observable<FundCoin[]> =>
  forkJoin([
    coinDeposits.queryFMCoins(),
    coinDeposits.queryFMPositions(),
    coinDeposits.queryFMInterestAggregate(),
  ]).pipe(map((answers) => mergeFundCoins(...answers)));

/** Whether the user has something in a coin. Interest alone counts, too, or the user wouldn't find it. */
export const isHeld = ({ total, interestAmount }: FundCoin): boolean =>
  new SafeDecimal(total).gt(0) || new SafeDecimal(interestAmount).gt(0);

/** Whether the fund takes more of the coin. */
export const canInvest = (coin: DepositCoin): boolean =>
  coin.canInvest && new SafeDecimal(coin.leftInvestQuota).gte(SafeDecimal.max(coin.minInvest, SMALLEST));

/**
 * Amount that can be taken out now: everything, unless the service says that nothing can be. If there is a limit, it
 * refuses by itself.
 */
export const redeemable = ({ total, canRedeem }: FundCoin): SafeDecimal =>
  new SafeDecimal(canRedeem === false ? 0 : total);

/** Yearly interest in percent. */
export const yearlyRate = ({ dailyInterest }: DepositCoin): SafeDecimal =>
  new SafeDecimal(dailyInterest).mul(100 * DAYS_PER_YEAR);

/** Part of a coin that earns interest already. */
export const earning = ({ total, hold }: FundCoin): SafeDecimal => new SafeDecimal(total).sub(hold);

/**
 * Fee for taking coins out: a day's interest for those that haven't earned yet. Coins that earn already go first, and
 * are free.
 */
export function redemptionFee(coin: FundCoin, amount: string): SafeDecimal {
  const early = SafeDecimal.min(new SafeDecimal(amount).sub(earning(coin)), coin.hold);
  return SafeDecimal.max(0, early).mul(coin.dailyInterest).toDP(PLACES, SafeDecimal.ROUND_DOWN);
}

/** Interest of the last 24 hours. */
export function lastProfit(interests: readonly WireInterest[], now: number): SafeDecimal {
  const latest = interests.filter(({ action, timestamp }) => action === 'GRANT' && timestamp > now - DAY);
  return SafeDecimal.sum(latest.map(({ amount }) => amount));
}

interface ExpectedInterest {
  time: number;
  /** "settling": the interest is due and hasn't come yet. "starting": at that time the first coins begin to earn. */
  state: 'expected' | 'settling' | 'starting';
  amount?: SafeDecimal;
}

export interface FundRecords {
  interests: readonly WireInterest[];
  transactions: readonly DepositRecord[];
}

/** Next interest of a coin. */
export function GetFMIncomeInterestExpect(coin: FundCoin, records: FundRecords, now: number): ExpectedInterest {
  const base = earning(coin);
  const midnight = midnightBefore(now);
  const next = midnightAfter(now);
  if (!base.gt(0)) return { time: next, state: 'starting' };
  // Coins that were put in on the day before have only earned since midnight: no interest was due for them then.
  const begun = records.transactions.filter(({ depositType, status, createTime }) => {
    const isIn = depositType === 'INVEST' && status === DepositStatus.SUCCESS;
    return isIn && createTime >= midnight - DAY && createTime < midnight;
  });
  const isPaid = records.interests.some(({ action, timestamp }) => action === 'GRANT' && timestamp >= midnight);
  if (!isPaid && base.gt(SafeDecimal.sum(begun.map(({ amount }) => amount))))
    return { time: midnight, state: 'settling' };
  const amount = base.mul(coin.dailyInterest).toDP(PLACES, SafeDecimal.ROUND_DOWN);
  return { time: next, state: 'expected', amount };
}
