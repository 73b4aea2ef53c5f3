/*
 * Holds the chosen coins in component state and adds or removes one by its `base`. An addition at
 * the limit of `MOST_COINS` shows a toast and leaves the list as it was.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { toast } from '@/ui/overlays/toast';
import { MOST_COINS } from '../coins/portfolioChanges';

/** The coins that the user is choosing, in the order in which they were picked. */
export function useCoinChoice(first: readonly SRSymbol[]) {
  const $st = useStr();
  const [chosen, setChosen] = useState(first);
  const toggle = (symbol: SRSymbol) => {
    const others = chosen.filter(({ base }) => base !== symbol.base);
    // A shorter list means that the coin was already chosen, so a coin can be removed even when
    // the list is full.
    if (others.length < chosen.length) setChosen(others);
    else if (chosen.length >= MOST_COINS) toast($st('max_coins_count_added_error_tip', { max: MOST_COINS }));
    else setChosen([...chosen, symbol]);
  };
  return { chosen, setChosen, toggle };
}
