import { defaultIfEmpty, forkJoin, interval, map, type Observable } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { followByReading } from '@/lib/common/follow';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { expecting, listOf, oneOf, recordOf, text } from '@/lib/common/readers';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { getUSDFiatValue } from '../market/usdValue';
import { type LiveData, useOwnLive } from '../useLive';

/** Funding channels of the quota service. */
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

/** US dollars that are left, by what limits them. One that isn't named doesn't limit. */
export type RemainingQuotas = Partial<Record<QuotaCheckType, string>>;

const readQuotas = recordOf(
  { details: listOf(recordOf({ checkType: oneOf(Object.values(QuotaCheckType)), quota: text }, 'checkType', 'quota')) },
  'details',
);

const remainingQuotas = (channel: BALANCE_CHANNEL, direction: 'deposit' | 'withdraw'): Observable<RemainingQuotas> =>
  AccountService.getDwRemainQuotas(channel, direction).pipe(
    map(expecting(readQuotas)),
    map(({ details }) => Object.fromEntries(details.map(({ checkType, quota }) => [checkType, quota]))),
  );

/** Prices and quotas change while a form is open. */
const AGAIN_AFTER = 60_000;

/** Asked for anew whenever the screen comes to the front, and each minute while it is there. */
const useQuotas = <T>(subject: readonly string[], read: (() => Observable<T>) | undefined): LiveData<T> =>
  useOwnLive(
    ['quotas', ...subject],
    read && ((reloads) => followByReading({ name: 'remaining_quotas', read, news: interval(AGAIN_AFTER), reloads })),
  );

/** What may still come in or leave through a channel, once one is chosen. */
export const useRemainingQuotas = (channel: BALANCE_CHANNEL | undefined, direction: 'deposit' | 'withdraw') =>
  useQuotas([channel ?? '', direction], channel && (() => remainingQuotas(channel, direction)));

/** How much of a coin may be withdrawn now, as far as anybody can tell. */
export interface CoinQuota {
  /** Until the day's limit is reached. */
  left?: string;
  /** What doesn't come from dollars that a bank could still take back. */
  free?: string;
  /** US dollars for one coin. */
  price?: number;
}

const COIN_DECIMALS = 8;

/** Never more than the quota. */
export function coinsFor(quota: string | undefined, price: number | undefined): string | undefined {
  if (!quota || !price) return undefined;
  return NumberCommonUtils.formatterDecimalToStr(SafeDecimal.max(new SafeDecimal(quota).div(price), 0), COIN_DECIMALS);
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
