import { type Desk, noteOperation, type Operation, stopOperation } from '@/features/bots';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { ArbitrageBot } from './arbitrageBot';
import { stopArbitrage } from './life/endWork';

/** What the owner of an arbitrage bot can do with it. Only one whose position stands can change it. */
export function arbitrageMore(bot: ArbitrageBot, desk: Desk): readonly Operation[] {
  if (bot.state !== ExchangeOrderStatus.submitted) return [];
  const isSettled = bot.innerStatus === OrderInnerStatus.running;
  return [stopOperation(desk, () => stopArbitrage(bot, desk)), ...(isSettled ? [] : []), ...noteOperation(bot, desk)];
}
