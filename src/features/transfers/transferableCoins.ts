import { BalanceType } from './routes';

export const DEFAULT_COIN = 'USDT';

/** The coins that can move between two of the user's balances. */
export function transferableCoins(...accounts: (BalanceType | undefined)[]): readonly string[] {
  if (accounts.includes(BalanceType.FUND)) return [DEFAULT_COIN, 'BTC', 'ETH', 'ARPA'];
  return accounts.includes(BalanceType.FUTURES) ? [DEFAULT_COIN, 'BNB'] : [];
}
