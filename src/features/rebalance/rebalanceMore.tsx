import { type Desk, isWaiting, noteOperation, type Operation, stopOperation } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import type { Rebalance } from './rebalanceBot';
import { stopRebalance } from './stop/stopRebalance';

/** What the owner of a portfolio can do with it. One that waits for its prices can only be stopped. */
export function rebalanceMore(bot: Rebalance, desk: Desk): readonly Operation[] {
  const isOpen = bot.state === ExchangeOrderStatus.submitted;
  return [
    ...(isOpen ? [stopOperation(desk, () => stopRebalance(bot, desk))] : []),
    ...(isWaiting(bot) ? [] : noteOperation(bot, desk)),
  ];
}
