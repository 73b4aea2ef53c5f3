import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type ArbitrageCoin, CM_FSASupportQuotes } from '@/lib/bot-trading/arbitrage/coinMargined';

interface Question {
  onChoose?: (coin: ArbitrageCoin) => void;
  /** The coin of before, by its name. */
  selectCoin?: string;
  /** Whoever asked waits for an answer: leaving the page, in whatever way, keeps the coin of before. */
  isAwaited?: boolean;
}

/** Hands the chosen coin back, and closes the page. */
export function useCoinAnswer({ onChoose, selectCoin, isAwaited }: Question): (coin: ArbitrageCoin) => void {
  const navigation = useNavigation();
  const isAnswered = useRef(false);
  const answer = (coin: ArbitrageCoin | undefined) => {
    if (isAnswered.current || !coin) return;
    isAnswered.current = true;
    onChoose?.(coin);
  };
  useEffect(() =>
    navigation.addListener('beforeRemove', () => {
      if (isAwaited) answer(CM_FSASupportQuotes.find(({ spotCoin }) => spotCoin === selectCoin));
    }),
  );
  return (coin) => {
    answer(coin);
    navigation.goBack();
  };
}
