import { useMemo, useState } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { useExchangeSymbolData } from '../market/symbolHooks';
import {
  exchanged,
  type SwapCoin,
  type SwapMap,
  type SwapPair,
  type SwapTarget,
  sourcesOf,
  swapFromCoins,
  swapMapOf,
  swapMarketOf,
  withCoins,
  withFrom,
  withTo,
} from './swapPairs';

export interface SwapPairState {
  swapCoin: SwapPair;
  /** Every coin that can be converted; empty until the markets are known. */
  swapFromCoins: readonly SwapCoin[];
  /** Coins that the first coin can be converted into. */
  swapToCoins: readonly SwapTarget[];
  swapSymbol?: SymbolRecord;
  swapSymbolTradeDirection?: ExchangeOrderSide;
}

const NO_MARKETS: SwapMap = new Map();

/** The coins that can be converted, and the two that the user has chosen. */
export function useSwapCoinPair({ initialFrom, initialTo }: { initialFrom?: string; initialTo?: string } = {}) {
  const markets = useExchangeSymbolData()?.allSymbols;
  const map = useMemo(() => (markets ? swapMapOf(markets) : NO_MARKETS), [markets]);
  const fromCoins = useMemo(() => swapFromCoins(map), [map]);
  const [pair, setPair] = useState<SwapPair>({});
  /** Coins that another page has asked for, maybe before the markets are known. */
  const [wishes, setWishes] = useState<readonly SwapPair[]>([{ from: initialFrom, to: initialTo }]);
  if (wishes.length > 0 && map.size > 0) {
    setWishes([]);
    setPair(wishes.reduce((before, wish) => withCoins(map, before, wish), pair));
  }
  const { symbol, side } = useMemo(() => swapMarketOf(map, pair), [map, pair]);
  const state: SwapPairState = {
    swapCoin: pair,
    swapFromCoins: fromCoins,
    swapToCoins: (pair.from && map.get(pair.from)) || [],
    swapSymbol: symbol,
    swapSymbolTradeDirection: side,
  };
  const actions = {
    /** Coins that can be converted into a coin. */
    swapCoinsFor: (coin: string): readonly SwapTarget[] => sourcesOf(map, coin),
    onSelectSwapFrom: (coin?: string) => setPair((before) => withFrom(map, before, coin)),
    onSelectSwapTo: (coin?: string) => setPair((before) => withTo(map, before, coin)),
    onSwapDirExchange: () => setPair((before) => exchanged(map, before)),
    /** Changes both coins, as soon as the markets are known. Without `from`, the first coin stays. */
    updateSwap: (wish: SwapPair) => setWishes((before) => [...before, wish]),
  };
  return [state, actions] as const;
}
