import { useCallback, useState } from 'react';
import type { FollowOrder } from '@/features/trading';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { followedFields } from './followedFields';
import type { AdvancedSettings, GridFields } from './useGridParams';

/**
 * Entries in the form of a grid. If the new grid takes over the settings of another order, the form begins with these.
 */
export function useGridFields(followed?: FollowOrder) {
  const [fields, setFields] = useState(() => followedFields(followed));
  const change = useCallback((part: Partial<GridFields>) => setFields((before) => ({ ...before, ...part })), []);
  const changeAdvanced = useCallback((part: Partial<AdvancedSettings>) => {
    setFields(({ amount, ...before }) => {
      const advanced = { ...before.advanced, ...part };
      // The amount is emptied when it changes its meaning: with both coins, it is that of one order.
      const isSameAmount = advanced.useAllCoins === before.advanced.useAllCoins;
      return { ...before, advanced, amount: isSameAmount ? amount : NO_AMOUNT };
    });
  }, []);
  return [fields, change, changeAdvanced] as const;
}
