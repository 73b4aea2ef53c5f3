import { aboutOperation, type Desk, noteOperation, type Operation, stopOperation } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { gridMore } from './gridMore';
import type { PairGrid } from './pairGrid';
import { isSpotGrid } from './spotGrid';
import { stopGrid } from './stopGrid';

/** What the owner of a grid can do with it. Those of earlier generations stay as they were set up. */
export function operationsOf(bot: PairGrid, desk: Desk): readonly Operation[] {
  if (isSpotGrid(bot)) return gridMore(bot, desk);
  return [
    ...(bot.state === ExchangeOrderStatus.submitted ? [stopOperation(desk, () => stopGrid(bot, desk))] : []),
    ...noteOperation(bot, desk),
    aboutOperation(bot, desk),
  ];
}
