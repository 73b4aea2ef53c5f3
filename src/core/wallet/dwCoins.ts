import { useMemo } from 'react';
import { defer, ReplaySubject, share, timer } from 'rxjs';
import { useAnswer } from '@/lib/common/streamHooks';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** Fees, limits and open chains change: nobody sees them older than this. */
const GOOD_FOR = 60_000;

/** Every coin on every chain, asked for once by all who show them. */
export const dwCoins = defer(publicTradeAPI.requestAllBrokerCoins).pipe(
  share({
    connector: () => new ReplaySubject(1),
    resetOnComplete: () => timer(GOOD_FOR),
    resetOnRefCountZero: false,
  }),
);

/** The coins that can come in and go out, one record for each chain. */
export const useDWCoins = () => useAnswer('coins and chains', () => dwCoins);

/** Finds the coin and chain that a record names. */
export function useCoinOf(): (currency: string) => DWCoinInfo | undefined {
  const { data } = useDWCoins();
  return useMemo(() => {
    const byCode = new Map(data?.map((coin) => [coin.currency, coin]));
    return (currency) => byCode.get(currency);
  }, [data]);
}

/** The first record of each coin: its usual chain. */
export function oneOfEachCoin(list: readonly DWCoinInfo[]): DWCoinInfo[] {
  const known = new Map<string, DWCoinInfo>();
  for (const coin of list) if (!known.has(coin.coinName)) known.set(coin.coinName, coin);
  return [...known.values()];
}

/** Whether a coin can come in and go out at all; nothing until the list is there. */
export function useOneCoinAllowDW(coinName: string): { canDeposit?: boolean; canWithdraw?: boolean } {
  const { data } = useDWCoins();
  const coin = data?.find((each) => each.coinName === coinName);
  if (!data) return {};
  return { canDeposit: coin?.supportDeposit ?? false, canWithdraw: coin?.supportWithdraw ?? false };
}
