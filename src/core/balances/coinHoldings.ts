import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { type CoinHoldings, readCoinHoldings } from '@/lib/balances/coinHoldings';
import { OwnSource } from '@/lib/balances/OwnSource';
import { useOwnBalances } from './balanceHooks';

// The balance provider loads with the app, and this with the screens that need it.
const coinHoldings = new OwnSource({
  dataKey: 'get_v2_balances_coins',
  ask: AssetAPILib.getBalancesCoins,
  read: readCoinHoldings,
  changes: BalanceProvider.instance.changes,
});

/** Everything that the signed-in user has, by account and coin, with how each coin has moved in 24 hours. */
export const useBalancesCoins = (): CoinHoldings | undefined => useOwnBalances((key) => coinHoldings.follow(key));
