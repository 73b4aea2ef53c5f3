import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { AccountService } from '@/lib/account/AccountService';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { listOf, oneOf, recordOf, text } from '@/lib/common/readers';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { getUSDFiatValue } from '../market/usdValue';
import { showToast } from '../notices';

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

export interface QuotaDetail {
  checkType: QuotaCheckType;
  /** US dollars that are left. */
  quota: string;
  [limit: string]: unknown;
}

interface QuotaRequest {
  channel?: BALANCE_CHANNEL;
  type: 'deposit' | 'withdraw';
}

const NONE: QuotaDetail[] = [];
const readDetail = recordOf({ checkType: oneOf(Object.values(QuotaCheckType)), quota: text }, 'checkType', 'quota');
const readDetails = recordOf({
  // The funding screens read further limits.
  details: listOf((value): QuotaDetail | undefined => {
    const detail = readDetail(value);
    return detail && { ...(value as object), ...detail };
  }),
});

/** What is left of a channel's quota, asked anew whenever the screen comes to the front. */
export function useBalanceData({
  channel,
  type,
}: QuotaRequest): [details: QuotaDetail[], loading: boolean, reload: () => void] {
  const isFocused = useIsFocused();
  const [details, setDetails] = useState(NONE);
  const [loading, setLoading] = useState(false);
  const [request, setRequest] = useState({});
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new request record asks again
  useEffect(() => {
    if (!isFocused || !channel) return;
    setLoading(true);
    const reading = AccountService.getDwRemainQuotas(channel, type).subscribe({
      next: (quota) => {
        setDetails(readDetails(quota)?.details ?? NONE);
        setLoading(false);
      },
      error: () => {
        showToast('Unknown error');
        setLoading(false);
      },
    });
    return () => reading.unsubscribe();
  }, [isFocused, channel, type, request]);
  return [details, loading, useCallback(() => setRequest({}), [])];
}

const COIN_DECIMALS = 8;

/** How much of a coin a quota in US dollars lets out; never more than the quota. */
function withdrawalLimit(quota: string | undefined, price: number | undefined): string {
  if (!quota || !price) return '';
  const amount = SafeDecimal.max(new SafeDecimal(quota).div(price), 0);
  return NumberCommonUtils.formatterDecimalToStr(amount, COIN_DECIMALS);
}

/** The largest amount of a coin that may be withdrawn now; empty until it is known. */
export function useCoinWithdrawLimitMax(coinName: string): [limit: string, refresh: () => void] {
  const [details, loading, reload] = useBalanceData({ channel: BALANCE_CHANNEL.COIN, type: 'withdraw' });
  const [price, setPrice] = useState<number>();
  useEffect(() => {
    setPrice(undefined);
    const prices = getUSDFiatValue(coinName).subscribe({ next: setPrice, error: () => {} });
    return () => prices.unsubscribe();
  }, [coinName]);
  const detail = details.find(({ checkType }) => checkType === QuotaCheckType.COINOUT_ROLLING_QUOTA_CHECK);
  return [withdrawalLimit(loading ? undefined : detail?.quota, price), reload];
}
