import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../service';
import { BAD_AMOUNT, type Bot, type BotTransfer, UNKNOWN_BOT } from './Bot';
import { type Body, decimal } from './request';

export function expectNotEnded({ isRunning }: Bot): void {
  if (!isRunning) throw new Refusal(UNKNOWN_BOT, 'The bot has ended.');
}

export function expectRunning(bot: Bot): void {
  expectNotEnded(bot);
  if (bot.step !== OrderInnerStatus.running)
    throw new Refusal(UNKNOWN_BOT, 'The bot is busy. Please try again in a moment.');
}

export function readAmount(body: Body): SafeDecimal {
  const amount = decimal(body, 'amount');
  if (!amount.gt(0)) throw new Refusal(BAD_AMOUNT, 'The amount must be above 0');
  return amount;
}

export function transferAnswer({ id, status }: BotTransfer) {
  return { transfer_id: id, status };
}

/**
 * Part of the investment that leaves when money is taken out: the same part as of the bot's value. The profit in
 * percent stays the same, so no stop comes nearer.
 */
export const investedPart = (taken: SafeDecimal, worth: SafeDecimal, investment: SafeDecimal): SafeDecimal =>
  investment.mul(taken).div(worth);
