import { useState } from 'react';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { SwapCoin, SwapPair } from '@/core/swap/swapPairs';
import { useSwapCoinPair } from '@/core/swap/useSwapCoinPair';
import { useSwapDeal, useSwapRange } from '@/core/swap/useSwapDeal';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { namedCoin } from '../assets/coinNames';
import { sellableAssets } from '../assets/sellableAssets';

/**
 * Coin among `coins` of which the user's balance is worth most. Undefined while the balances aren't known, or without
 * `coins`.
 */
function useDearestCoin(coins: readonly SwapCoin[] | undefined): string | undefined {
  const apiKey = useApiKey();
  const balances = useBalanceByAPIKey(coins && apiKey)?.trade.balances;
  if (!coins || !balances) return undefined;
  const named = coins.map(({ coin }) => namedCoin(coin));
  return sellableAssets(named, balances, true).find(({ available }) => new SafeDecimal(available).gt(0))?.coin;
}

/** Form that changes one coin into another, with current prices and the current balance while its page is in front. */
export function useSwapForm({ from: initialFrom, to: initialTo }: SwapPair) {
  const [pair, actions] = useSwapCoinPair({ initialFrom, initialTo });
  const asked = useRouteParams<{ from?: string | null; to?: string | null }>();
  const [taken, take] = useState<object>();
  /**
   * Coin that the user wants to get, as long as nobody has said what they give. The coin that is worth most in their
   * balance is then given for it.
   */
  const [wanted, setWanted] = useState(initialTo);
  if (asked !== taken) {
    // The coins that the page was opened with are taken over once. What the user chooses afterwards stays.
    take(asked);
    if (asked.from || asked.to) {
      actions.updateSwap({ from: asked.from ?? undefined, to: asked.to ?? undefined });
      setWanted(asked.from ? undefined : (asked.to ?? undefined));
    }
  }
  const dearest = useDearestCoin(wanted ? actions.swapCoinsFor(wanted) : undefined);
  if (wanted && dearest) {
    setWanted(undefined);
    actions.updateSwap({ from: dearest, to: wanted });
  }
  const byUser =
    <T extends unknown[]>(act: (...values: T) => void) =>
    (...values: T): void => {
      setWanted(undefined);
      act(...values);
    };

  const { swapSymbol: symbol, swapSymbolTradeDirection: side } = pair;
  const { from = '', to = '' } = pair.swapCoin;
  const [typed, setTyped] = useState({ coin: '', text: '' });
  const way = { from, to, symbol, isBuy: side === ExchangeOrderSide.buy };
  const range = useSwapRange(way);
  // An amount of one coin says nothing of another, and each market takes its own decimals.
  const isOfCoin = typed.coin === from && typed.text !== '';
  const amount = isOfCoin ? NumberCommonUtils.formatterDecimalToStr(typed.text, range.decimals) : '';
  const deal = useSwapDeal(way, range, amount);
  return {
    from,
    to,
    fromCoins: pair.swapFromCoins,
    toCoins: pair.swapToCoins,
    swapCoinsFor: actions.swapCoinsFor,
    updateSwap: byUser(actions.updateSwap),
    onSelectSwapFrom: byUser(actions.onSelectSwapFrom),
    onSelectSwapTo: byUser(actions.onSelectSwapTo),
    onSwapDirExchange: byUser(actions.onSwapDirExchange),
    amount,
    setAmount: byUser((text: string) => setTyped({ coin: from, text })),
    decimals: range.decimals,
    available: range.available,
    most: range.most,
    error: deal?.error,
    deal,
  };
}

export type SwapForm = ReturnType<typeof useSwapForm>;
