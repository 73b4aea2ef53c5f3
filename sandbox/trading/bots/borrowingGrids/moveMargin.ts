/*
 * Checks the bot's state and the type of transfer before it reads the amount, then leaves the move
 * itself to the bot's `changeMargin`.
 */
import { TransferType } from '@/lib/trade/wireBotSettings';
import { type Call, Refusal } from '../../../service';
import { NOT_ENOUGH_BALANCE, UNKNOWN_BOT } from '../Bot';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { BorrowingGrid } from './BorrowingGrid';

/** Moves margin into a bot or out of it; nothing else can be moved. */
export const moveMargin =
  (bot: BorrowingGrid) =>
  ({ body }: Call) => {
    expectRunning(bot);
    if (body.type !== TransferType.margin) throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots only move margin`);
    const amount = readAmount(body);
    if (body.direction === 'in') return transferAnswer(bot.changeMargin('in', amount));
    // Exactly the whole margin may leave: with 50 in the bot, 50 passes and 51 is refused.
    if (amount.gt(bot.margin)) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less margin in the bot');
    return transferAnswer(bot.changeMargin('out', amount));
  };
