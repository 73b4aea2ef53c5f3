import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type ArbitrageCoin, CM_FSASupportQuotes } from '@/lib/bot-trading/arbitrage/coinMargined';

interface Question {
  onChoose?: (coin: ArbitrageCoin) => void;
  /** Name of the coin that was chosen before. */
  selectCoin?: string;
  /**
   * The page that asked needs an answer. If the user leaves without a choice, they keep the coin that was chosen
   * before.
   */
  isAwaited?: boolean;
}

/** Returns a function that hands the chosen coin back and closes the page. */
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
