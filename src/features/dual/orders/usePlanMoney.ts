import { useOwnLive } from '@/core/useLive';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { WireDualOrder } from '@/lib/earn/wireDual';

/**
 * Money in plans, which no list of investments contains: what the dual wallet holds while no investment is open. Empty
 * where there is none. Nothing while that isn't known, or while investments are open.
 */
export function usePlanMoney(orders: readonly WireDualOrder[] | undefined): string | undefined {
  const isWanted = orders?.length === 0;
  const { data } = useOwnLive(
    ['money in plans', isWanted],
    isWanted ? (reloads) => followByReading({ name: 'queryWallet', read: DCMV2.queryWallet, reloads }) : undefined,
  );
  return data?.balance
    .map(({ coin, free, frozen }) => ({ coin, amount: new SafeDecimal(free).add(frozen) }))
    .filter(({ amount }) => amount.gt(0))
    .map(({ coin, amount }) => amountText(amount.toString(), coin, { exact: true }))
    .join(', ');
}
