import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { findCoin } from '@/core/wallet/chains';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

const USUAL_COIN = 'USDT';
const MOST_PATIENCE = 6000;

/** The name of the coin that the form begins with: what the user has most of. Nothing while that isn't known. */
export function useFirstCoin(coins: readonly DWCoinInfo[]): string | undefined {
  const balances = useBalanceByAPIKey(useApiKey())?.trade.balances;
  const isSettled = useKnownOrLate(balances !== undefined, MOST_PATIENCE);
  // The dearest stand first.
  const own = balances?.find(
    ({ base, available }) => new SafeDecimal(available).gt(0) && findCoin(coins, base)?.withdraw_enabled,
  );
  return isSettled ? (own?.base ?? USUAL_COIN) : undefined;
}
