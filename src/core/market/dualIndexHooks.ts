import { useMemo } from 'react';
import { useLatest } from '@/lib/common/streamHooks';
import { type DualIndex, SFIndexMgr } from '@/lib/quotation/SFIndexMgr';
import { useApiKey } from '../account/useAccount';
import { usePageFocused } from '../PageFocusManager';

/** The price at which a coin's dual investments are settled. Only signed-in users get it. */
export function useDualIndexPriceWithEnable(base: string, enable: boolean, quote = 'USD'): DualIndex | undefined {
  const key = useApiKey()?.key_id;
  const isActive = usePageFocused() && enable && key !== undefined;
  const pair = `${base}_${quote}`;
  const stream = useMemo(() => (isActive ? SFIndexMgr.instance.observerCoins([pair]) : undefined), [isActive, pair]);
  return useLatest(stream, `${key} ${pair}`)?.[0];
}
