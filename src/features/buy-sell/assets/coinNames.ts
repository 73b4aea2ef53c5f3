import { useMemo } from 'react';
import { oneOfEachCoin, useDWCoins } from '@/core/wallet/dwCoins';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';

/** A coin that can be chosen, by all of its names. */
export interface NamedCoin {
  /** What the services call it. */
  coin: string;
  /** What people read. */
  name: string;
  fullName: string;
}

export function namedCoin(coin: string, fullName?: string): NamedCoin {
  const name = parseBaseDisplay(coin);
  return { coin, name, fullName: fullName || name };
}

/** Coins with the names that people know them by, as soon as these are there. */
export function useNamedCoins(coins: readonly string[]): NamedCoin[] {
  const { data } = useDWCoins();
  const names = useMemo(
    () => new Map(oneOfEachCoin(data ?? []).map(({ coinName, fullName }) => [coinName, fullName])),
    [data],
  );
  return useMemo(() => coins.map((coin) => namedCoin(coin, names.get(coin))), [coins, names]);
}

/** Whether a coin has what was typed in a name that people know; everything matches an empty text. */
export function isFound({ name, fullName }: NamedCoin, typed: string): boolean {
  const wanted = typed.trim().toLowerCase();
  return name.toLowerCase().includes(wanted) || fullName.toLowerCase().includes(wanted);
}
