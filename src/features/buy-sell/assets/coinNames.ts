import { useMemo } from 'react';
import { oneOfEachCoin, useDWCoins } from '@/core/wallet/dwCoins';

/** A coin that can be chosen, by both of its names. */
export interface NamedCoin {
  coin: string;
  fullName: string;
}

/** Coins with the names that people know them by, as soon as these are there. */
export function useNamedCoins(coins: readonly string[]): NamedCoin[] {
  const { data } = useDWCoins();
  const names = useMemo(
    () => new Map(oneOfEachCoin(data ?? []).map(({ coinName, fullName }) => [coinName, fullName])),
    [data],
  );
  return useMemo(() => coins.map((coin) => ({ coin, fullName: names.get(coin) || coin })), [coins, names]);
}

/** Whether a coin has what was typed in one of its names; everything matches an empty text. */
export function isFound({ coin, fullName }: NamedCoin, typed: string): boolean {
  const wanted = typed.trim().toLowerCase();
  return coin.toLowerCase().includes(wanted) || fullName.toLowerCase().includes(wanted);
}
