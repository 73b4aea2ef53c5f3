import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { type CoinHoldings, readCoinHoldings } from '@/lib/balances/coinHoldings';
import { OwnSource } from '@/lib/balances/OwnSource';
import { useOwnBalances } from './balanceHooks';

// This source isn't part of the balance provider: many screens load that one, but only some need the coins of each
// account.
const coinHoldings = new OwnSource({
  dataKey: 'get_v2_balances_coins',
  ask: AssetAPILib.getBalancesCoins,
  read: readCoinHoldings,
  changes: BalanceProvider.instance.changes,
});

/** All coins of the signed-in user, by account, with the change of each coin's price in 24 hours. */
export const useBalancesCoins = (): CoinHoldings | undefined => useOwnBalances((key) => coinHoldings.follow(key));
