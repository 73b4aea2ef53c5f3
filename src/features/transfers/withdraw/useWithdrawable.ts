import { useCoinQuota } from '@/core/account/withdrawalQuota';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { availableNow, type Withdrawable } from './withdrawAmount';

/**
 * How much of a coin the user can withdraw, once balance and limits are known, and the coin's price in US dollars if it
 * has one.
 */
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
