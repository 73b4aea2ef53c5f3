import { Refusal } from '../../../service';
import { BAD_AMOUNT } from '../Bot';
import type { ContractBot } from './ContractBot';
import { liquidationPrices, type Outlook } from './outlook';

/** What an operation would lead to, and the operation itself: so that nothing else happens than what was told. */
export interface Verdict<Answer extends { check_result: boolean; reason?: string }> {
  readonly answer: Answer;
  readonly run: () => unknown;
}

export function carryOut<Answer extends { check_result: boolean; reason?: string }>({
  answer,
  run,
}: Verdict<Answer>): unknown {
  if (!answer.check_result) throw new Refusal(BAD_AMOUNT, answer.reason ?? 'That is not possible now', answer);
  return run();
}

/** Where no price liquidates the bot, it is 0. */
export function pricesBeforeAndAfter(bot: ContractBot, outlook: Outlook) {
  const before = bot.liquidationPrices();
  const after = liquidationPrices(outlook, bot.markPrice);
  return {
    estimate_liquidation_price_up: String(before.up ?? 0),
    estimate_liquidation_price_down: String(before.down ?? 0),
    estimate_liquidation_price_up_after: String(after.up ?? 0),
    estimate_liquidation_price_down_after: String(after.down ?? 0),
  };
}
