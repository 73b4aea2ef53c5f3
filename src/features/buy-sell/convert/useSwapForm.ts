import { useState } from 'react';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { useCoinTransferQuantity } from '@/core/swap/estimate';
import { spreadOf, useSymbolSwapConfig } from '@/core/swap/swapConfig';
import { useSwapLimitByOrderBook } from '@/core/swap/swapLimits';
import type { SwapPair } from '@/core/swap/swapPairs';
import { useSwapCoinPair } from '@/core/swap/useSwapCoinPair';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { mostToGive, type SwapDeal, swapError } from './swapDeal';

const SOME_DECIMALS = 4;

/** A form that changes one coin into another, with the prices and the balance of now while its page is in front. */
export function useSwapForm({ from: initialFrom, to: initialTo }: SwapPair) {
  const $st = useStr();
  const [pair, actions] = useSwapCoinPair({ initialFrom, initialTo });
  const asked = useRouteParams<{ from?: string | null; to?: string | null }>();
  const [taken, take] = useState<object>();
  if (asked !== taken) {
    // Each visit that names coins has them, once: what people choose afterwards stays.
    take(asked);
    if (asked.from || asked.to) actions.updateSwap({ from: asked.from ?? undefined, to: asked.to ?? undefined });
  }

  const { swapSymbol: symbol, swapSymbolTradeDirection: side } = pair;
  const { from = '', to = '' } = pair.swapCoin;
  const isBuy = side === ExchangeOrderSide.buy;
  const [typed, setTyped] = useState({ coin: '', text: '' });
  // An amount of one coin says nothing of another.
  const amount = typed.coin === from ? typed.text : '';
  const available = useCoinBalance(from || undefined, usePageFocused())?.available;
  const limits = useSwapLimitByOrderBook(symbol, isBuy);
  const spread = spreadOf(useSymbolSwapConfig({ base: symbol?.base, quote: symbol?.quote }), isBuy);
  // People see the price before they have typed anything.
  const estimate = useCoinTransferQuantity({ symbol, isBuy, amount: amount || '1', spread });
  const decimals = (isBuy ? symbol?.precisionCost : symbol?.amount) ?? SOME_DECIMALS;
  const error = swapError(amount, { coin: from, available, limits }, $st);
  const deal: SwapDeal | undefined = symbol && { from, to, symbol, isBuy, amount, spread, estimate, error };
  return {
    from,
    to,
    fromCoins: pair.swapFromCoins,
    toCoins: pair.swapToCoins,
    ...actions,
    amount,
    setAmount: (text: string) => setTyped({ coin: from, text }),
    decimals,
    available,
    most: mostToGive(available, limits?.max, decimals),
    error,
    deal,
  };
}

export type SwapForm = ReturnType<typeof useSwapForm>;
