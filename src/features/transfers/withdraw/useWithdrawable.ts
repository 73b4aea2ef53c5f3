import { useCoinQuota } from '@/core/account/withdrawalQuota';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { availableNow, type Withdrawable } from './withdrawAmount';

/** What may leave of a coin, once balance and limits are known, and its price in US dollars where it has one. */
export function useWithdrawable(coinName: string) {
  const balance = useCoinBalance(coinName);
  const { data: quota, failure, reload } = useCoinQuota(coinName);
  const data: Withdrawable | undefined = balance &&
    quota && {
      available: availableNow(String(balance.available), quota.free),
      total: String(balance.balance),
      left: quota.left,
    };
  return { data, price: quota?.price, failure, reload };
}
