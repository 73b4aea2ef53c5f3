import { aboutOperation, type Desk, noteOperation, type Operation, stopOperation } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { adjustOperation } from './adjust/adjustOperation';
import type { SpotGrid } from './spotGrid';
import { stopGrid } from './stopGrid';

/** What the owner of a spot grid can do with it, beside watching it. */
export function gridMore(bot: SpotGrid, desk: Desk): readonly Operation[] {
  const ofRunning = () => [stopOperation(desk, () => stopGrid(bot, desk)), adjustOperation(bot, desk)];
  return [
    ...(bot.state === ExchangeOrderStatus.submitted ? ofRunning() : []),
    ...noteOperation(bot, desk),
    aboutOperation(bot, desk),
  ];
}
