import { Refusal } from '../../../service';
import { BAD_AMOUNT } from '../Bot';
import type { ContractBot } from './ContractBot';
import { liquidationPrices, type Outlook } from './outlook';

/**
 * Outcome of an operation, and the operation itself. Both come from one calculation, so the operation does what its
 * check has told.
 */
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

/** Liquidation prices of a bot before and after an operation: 0 where no price liquidates the bot. */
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
