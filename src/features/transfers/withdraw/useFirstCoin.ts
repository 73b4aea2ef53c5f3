import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { findCoin } from '@/core/wallet/chains';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

const USUAL_COIN = 'USDT';
const MOST_PATIENCE = 6000;

/**
 * The coin with which the form begins: the one that is worth most in the user's balance. Undefined while that isn't
 * known.
 */
export function useFirstCoin(coins: readonly DWCoinInfo[]): string | undefined {
  const balances = useBalanceByAPIKey(useApiKey())?.trade.balances;
  const isSettled = useKnownOrLate(balances !== undefined, MOST_PATIENCE);
  // The balances begin with the most valuable one.
  const own = balances?.find(
    ({ base, available }) => new SafeDecimal(available).gt(0) && findCoin(coins, base)?.withdraw_enabled,
  );
  return isSettled ? (own?.base ?? USUAL_COIN) : undefined;
}
