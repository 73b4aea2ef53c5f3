import { useMemo } from 'react';
import { SharedAnswer } from '@/lib/common/SharedAnswer';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { type LiveData, useLive } from '../useLive';

/** Every coin on every chain. The list is read again after a minute, since fees, limits and open chains change. */
export const dwCoins = new SharedAnswer<readonly DWCoinInfo[]>({
  name: 'coins and chains',
  ask: publicTradeAPI.requestAllBrokerCoins,
  goodFor: 60_000,
});

/** Coins that can be deposited and withdrawn, with one record for each chain. */
export const useDWCoins = (): LiveData<readonly DWCoinInfo[]> =>
  useLive('coins and chains', (reloads) => dwCoins.follow(reloads));

/** Answers a function that finds a coin and its chain by the `currency` of a record. */
export function useCoinOf(): (currency: string) => DWCoinInfo | undefined {
  const { data } = useDWCoins();
  return useMemo(() => {
    const byCode = new Map(data?.map((coin) => [coin.currency, coin]));
    return (currency) => byCode.get(currency);
  }, [data]);
}

/** The first record of each coin, which is the one for its usual chain. */
export function oneOfEachCoin(list: readonly DWCoinInfo[]): DWCoinInfo[] {
  const known = new Map<string, DWCoinInfo>();
  for (const coin of list) if (!known.has(coin.coinName)) known.set(coin.coinName, coin);
  return [...known.values()];
}

/** Whether a coin can be deposited and withdrawn on at least one chain; nothing until the list is there. */
export function useOneCoinAllowDW(coinName: string): { canDeposit?: boolean; canWithdraw?: boolean } {
  const { data } = useDWCoins();
  const chains = data?.filter((each) => each.coinName === coinName);
  return {
    canDeposit: chains?.some(({ supportDeposit }) => supportDeposit),
    canWithdraw: chains?.some(({ supportWithdraw }) => supportWithdraw),
  };
}
