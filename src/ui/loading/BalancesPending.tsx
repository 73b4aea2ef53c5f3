import { usePatience } from '@/core/usePatience';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { Loaded } from './Loaded';

const askAgain = () => void BalanceProvider.instance.refreshed().subscribe();

/**
 * Shown while the user's balances aren't known. If they don't come, it says so, and a tap asks again, unless a request or
 * the pause before its next try is running.
 */
export function BalancesPending({ height }: { height: number }) {
  const { isOver, retry } = usePatience(askAgain);
  return (
    <Loaded of={{ failure: isOver, reload: retry }} height={height}>
      {() => null}
    </Loaded>
  );
}
