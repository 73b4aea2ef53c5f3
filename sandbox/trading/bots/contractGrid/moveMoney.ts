import { TransferType } from '@/lib/trade/wireBotSettings';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import { NOT_ENOUGH_BALANCE, UNKNOWN_BOT } from '../Bot';
import { type Body, text } from '../request';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { ContractBot } from './ContractBot';

/** Moves margin into a bot or out of it, and profit only out, as far as the position can do without the money. */
export function moveMoney(bot: ContractBot, body: Body) {
  // More margin may be what keeps a paused bot from being liquidated.
  if (bot.step !== OrderInnerStatus.paused) expectRunning(bot);
  const { type, direction } = body;
  const amount = readAmount(body);
  const coin = text(body, 'coin') || bot.market.quote.code;
  if (type === TransferType.margin && direction === 'in') return transferAnswer(bot.changeMargin('in', amount, coin));
  if (type === TransferType.margin && direction === 'out') {
    if (amount.gt(bot.inCoin(bot.spareMargin(), coin))) {
      throw new Refusal(NOT_ENOUGH_BALANCE, 'The position needs the margin');
    }
    return transferAnswer(bot.changeMargin('out', amount, coin));
  }
  if (type !== TransferType.profit || direction !== 'out') {
    throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
  }
  if (amount.gt(bot.undrawn())) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less profit in the bot');
  return transferAnswer(bot.takeProfit(amount));
}
