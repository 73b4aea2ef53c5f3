import { useMemo } from 'react';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { type SwapTarget, swapMapOf } from '@/core/swap/swapPairs';
import type { SwapWay } from '@/core/swap/useSwapDeal';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Coins worth less than this (in dollars) aren't offered: they pay for no copy. */
const SMALL = 10;

type Balance = Pick<BalanceCurrencyRow, 'base' | 'available' | 'USDPrice'>;

/** Most coins that are offered. Nobody looks through more. */
const MOST = 6;

/** Coins of the user that can be changed into `to`, the most valuable balance first. */
export function payWays(to: string, targets: readonly SwapTarget[], balances: readonly Balance[]): SwapWay[] {
  return balances
    .flatMap(({ base: from, available, USDPrice }) => {
      const symbol = targets.find(({ coin }) => coin === from)?.targetSymbol;
      const worth = SafeDecimal.mul(available, USDPrice ?? 0);
      return symbol && worth.gt(SMALL) ? [{ worth, way: { from, to, symbol, isBuy: symbol.quote === from } }] : [];
    })
    .sort((one, other) => other.worth.comparedTo(one.worth))
    .slice(0, MOST)
    .map(({ way }) => way);
}

/** Coins that the signed-in user can pay with instead of `coin`. */
export function usePayWays(coin: string): readonly SwapWay[] {
  const markets = useExchangeSymbolData()?.allSymbols;
  const targets = useMemo(() => (markets && swapMapOf(markets).get(coin)) ?? [], [markets, coin]);
  const balances = useBalanceByAPIKey(useApiKey())?.trade.balances;
  return useMemo(() => payWays(coin, targets, balances ?? []), [coin, targets, balances]);
}
