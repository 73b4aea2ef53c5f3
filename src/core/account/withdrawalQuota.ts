import { defaultIfEmpty, forkJoin, interval, map, type Observable } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { followByReading } from '@/lib/common/follow';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { listOf, oneOf, recordOf, text } from '@/lib/common/readers';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { getUSDFiatValue } from '../market/usdValue';
import { type LiveData, useOwnLive } from '../useLive';

/** Payment channels, in the words of the quota service. */
export const BALANCE_CHANNEL = {
  COIN: 'COIN',
  FBO: 'FBO',
  KGI: 'KGI',
  CIRCLE: 'CIRCLE',
  'CIRCLE-ACH': 'CIRCLE-ACH',
  CIRCLE_ACH: 'CIRCLE-ACH',
  'CIRCLE-CARD': 'CIRCLE-CARD',
  CIRCLE_CARD: 'CIRCLE-CARD',
  'CIRCLE-MOBILE': 'CIRCLE-MOBILE',
  CIRCLE_MOBILE: 'CIRCLE-MOBILE',
  'CHECKOUT-CARD': 'CHECKOUT-CARD',
  CHECKOUT_CARD: 'CHECKOUT-CARD',
  'CHECKOUT-ACH': 'CHECKOUT-ACH',
  CHECKOUT_ACH: 'CHECKOUT-ACH',
  'CHECKOUT-MOBILE': 'CHECKOUT-MOBILE',
  CHECKOUT_MOBILE: 'CHECKOUT-MOBILE',
  STRIPE_ACH: 'STRIPE-ACH',
} as const;
export type BALANCE_CHANNEL = (typeof BALANCE_CHANNEL)[keyof typeof BALANCE_CHANNEL];

export const QuotaCheckType = {
  DEPOSIT_ROLLING_QUOTA_CHECK: 'DEPOSIT_ROLLING_QUOTA_CHECK',
  WITHDRAWAL_ROLLING_QUOTA_CHECK: 'WITHDRAWAL_ROLLING_QUOTA_CHECK',
  WITHDRAWAL_TPLUSN_QUOTA_CHECK: 'WITHDRAWAL_TPLUSN_QUOTA_CHECK',
  COINOUT_ROLLING_QUOTA_CHECK: 'COINOUT_ROLLING_QUOTA_CHECK',
  COINOUT_TPLUSN_QUOTA_CHECK: 'COINOUT_TPLUSN_QUOTA_CHECK',
} as const;
export type QuotaCheckType = (typeof QuotaCheckType)[keyof typeof QuotaCheckType];

/** US dollars that are left, by type of limit. A type that is missing sets no limit. */
export type RemainingQuotas = Partial<Record<QuotaCheckType, string>>;

const readQuotas = recordOf({
  details: listOf(recordOf({ checkType: oneOf(Object.values(QuotaCheckType)), quota: text }, 'checkType', 'quota')),
});

/**
 * Reads what is left by each limit. An answer without a list means that there are no limits. After a limit was lowered,
 * less than nothing can be left, which counts as 0.
 */
const remainingQuotas = (channel: BALANCE_CHANNEL, direction: 'deposit' | 'withdraw'): Observable<RemainingQuotas> =>
  AccountService.getDwRemainQuotas(channel, direction).pipe(
    map((answer) => readQuotas(answer)?.details ?? []),
    map((details) =>
      Object.fromEntries(details.map(({ checkType, quota }) => [checkType, SafeDecimal.max(quota, 0).toString()])),
    ),
  );

/** How often quotas are read while a form is open (ms): prices and quotas change meanwhile. */
const AGAIN_AFTER = 60_000;

/** Follows quotas. They are read whenever the screen comes to the front, and every minute while it stays there. */
const useQuotas = <T>(subject: readonly string[], read: (() => Observable<T>) | undefined): LiveData<T> =>
  useOwnLive(
    ['quotas', ...subject],
    read && ((reloads) => followByReading({ name: 'remaining_quotas', read, news: interval(AGAIN_AFTER), reloads })),
  );

/** US dollars that can still come in or go out through a channel. Nothing is asked for until a channel is chosen. */
export const useRemainingQuotas = (channel: BALANCE_CHANNEL | undefined, direction: 'deposit' | 'withdraw') =>
  useQuotas([channel ?? '', direction], channel && (() => remainingQuotas(channel, direction)));

/** Limits for withdrawing a coin now, as far as they are known. */
export interface CoinQuota {
  /** Amount that is left of the day's limit. */
  left?: string;
  /**
   * Amount of the coin that can leave now. Dollars that a bank could still take back must stay, also in the form of
   * coins.
   */
  free?: string;
  /** Price of one coin in US dollars. */
  price?: number;
}

const COIN_DECIMALS = 8;

/** Converts a quota to an amount of coins. It is never worth more than the quota. */
export function coinsFor(quota: string | undefined, price: number | undefined): string | undefined {
  if (!quota || !price) return undefined;
  return NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(quota).div(price), COIN_DECIMALS);
}

export const useCoinQuota = (coinName: string): LiveData<CoinQuota> =>
  useQuotas(['coin', coinName], () =>
    forkJoin([
      remainingQuotas(BALANCE_CHANNEL.COIN, 'withdraw'),
      getUSDFiatValue(coinName).pipe(defaultIfEmpty(undefined)),
    ]).pipe(
      map(([quotas, price]) => ({
        left: coinsFor(quotas.COINOUT_ROLLING_QUOTA_CHECK, price),
        free: coinsFor(quotas.COINOUT_TPLUSN_QUOTA_CHECK, price),
        price,
      })),
    ),
  );
