import { useMemo } from 'react';
import {
  type GridProgress,
  gridProgress,
  includeOpenPositionStatus,
  type MovingGrid,
} from '@/lib/bot-trading/grid/gridProgress';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { useEverySecond } from '../useSecondsLeft';

interface OpeningGrid {
  order: MovingGrid | undefined;
  symbolInfo: Pick<SymbolRecord, 'baseDisplay' | 'precision' | 'symbolType'>;
  /** Word before the text, for a bot that has a grid for each direction. */
  directionPrefix?: string;
  isFocus: boolean;
  $st: TextLookup;
}

const countsSteps = (status: OrderInnerStatus | undefined): boolean =>
  status === OrderInnerStatus.destroyGrid || includeOpenPositionStatus.includes(status);

/** How far a grid has come in opening or closing its position, as the text for its card. */
export function useGFHTrendStatus({
  order,
  symbolInfo,
  directionPrefix = '',
  isFocus,
  $st,
}: OpeningGrid): GridProgress {
  const status = order?.innerStatus;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step of the bot's life counts anew
  const since = useMemo(() => Date.now(), [status]);
  const steps = useEverySecond(() => 1 + Math.floor((Date.now() - since) / 1000), isFocus && countsSteps(status));
  const progress = gridProgress(order, { symbol: symbolInfo, steps, $st });
  return { ...progress, content: progress.content && directionPrefix + progress.content };
}
