import { useMemo } from 'react';
import { oneOfEachCoin, useDWCoins } from '@/core/wallet/dwCoins';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';

/** Coin that the user can choose, with all its names. */
export interface NamedCoin {
  /** Name that the services use. */
  coin: string;
  /** Name that the user reads. */
  name: string;
  fullName: string;
}

export function namedCoin(coin: string, fullName?: string): NamedCoin {
  const name = parseBaseDisplay(coin);
  return { coin, name, fullName: fullName || name };
}

/** Adds the names that users know to coins, as soon as these names have loaded. */
export function useNamedCoins(coins: readonly string[]): NamedCoin[] {
  const { data } = useDWCoins();
  const names = useMemo(
    () => new Map(oneOfEachCoin(data ?? []).map(({ coinName, fullName }) => [coinName, fullName])),
    [data],
  );
  return useMemo(() => coins.map((coin) => namedCoin(coin, names.get(coin))), [coins, names]);
}

/** Whether one of a coin's names has the typed text in it. An empty text matches every coin. */
export function isFound({ name, fullName }: NamedCoin, typed: string): boolean {
  const wanted = typed.trim().toLowerCase();
  return name.toLowerCase().includes(wanted) || fullName.toLowerCase().includes(wanted);
}
