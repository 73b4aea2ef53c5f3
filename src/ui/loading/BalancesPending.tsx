import { usePatience } from '@/core/usePatience';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { Loaded } from './Loaded';

const askAgain = () => void BalanceProvider.instance.refreshed().subscribe();

/** In place of the user's balances while they aren't known. When they don't come, it says so and asks again. */
export function BalancesPending({ height }: { height: number }) {
  const { isOver, retry } = usePatience(askAgain);
  return (
    <Loaded of={{ failure: isOver, reload: retry }} height={height}>
      {() => null}
    </Loaded>
  );
}
