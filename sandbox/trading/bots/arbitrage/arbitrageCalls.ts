/*
 * Turns a user's requests about one arbitrage bot into calls on it, and its state into answers.
 * Figures pass as text, and limits for closing change their sign on the way in and out. Transfers
 * are checked here against what the bot can spare before the bot is asked to move anything. Some
 * refusals are thrown, while too large a payout of profit or margin gets an ordinary answer that
 * carries an error.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GapLimitType } from '@/lib/trade/wireArbitrage';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { isRecord, UnfitField } from '../../../fields';
import { tokenPage } from '../../../pages';
import { Refusal } from '../../../service';
import { BAD_AMOUNT, type BotCalls, UNKNOWN_BOT } from '../Bot';
import { type Body, decimal, text } from '../request';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { ArbitrageBot } from './ArbitrageBot';
import type { Income } from './Incomes';

const PAGE = 20;
const NOTHING = new SafeDecimal(0);

/** Refusal inside a successful answer: the service sends refusals that depend on the bot's state in this form. */
const TOO_MUCH = { status: 'error', error: 'too_much_amount' };

/** Requests of a user about an arbitrage bot. */
export const arbitrageCalls = (bot: ArbitrageBot): BotCalls => ({
  'GET incomes': ({ query }) => {
    const { list } = bot.incomes;
    // Ids come from the position in the list, which only grows at its end, so an entry keeps its
    // id. Reversing comes after that and touches only the new array.
    const records = list.map((income, index) => incomeRecord(bot, income, index));
    return tokenPage(records.reverse(), query.page_token, PAGE, (record) => record);
  },

  'POST trigger_price': ({ list }) => {
    // Only the first record counts; others in the list are ignored.
    const item = list.find(isRecord);
    if (!item) throw new UnfitField('body', 'a list with a price');
    const wanted = decimal(item, 'price');
    // Requests send the limit for closing with the opposite sign.
    bot.changeLimits(isForOpening(bot, text(item, 'type')) ? { open: wanted } : { close: NOTHING.sub(wanted) });
    // Both limits are answered, whichever was changed. A closing price sent as 0.002 is kept as
    // -0.002 and goes out as 0.002 again.
    return [
      { type: GapLimitType.open, direction: 1, price: bot.limits.open.toString() },
      { type: GapLimitType.close, direction: 1, price: NOTHING.sub(bot.limits.close).toString() },
    ];
  },

  'POST interrupt': () => {
    bot.interrupt();
    return {};
  },

  'PATCH ': ({ body }) => {
    // Anything but a literal true, even a missing field, switches it off.
    bot.setAutoSettlement(body.auto_settlement === true);
    return { auto_settlement: body.auto_settlement === true };
  },

  'POST transfer': ({ body }) => {
    expectRunning(bot);
    const amount = readAmount(body);
    // Any direction other than 'out' counts as 'in'.
    const direction = body.direction === 'out' ? 'out' : 'in';
    switch (`${text(body, 'type')} ${direction}`) {
      case `${TransferType.investment} in`:
        return transferAnswer(bot.invest(amount, text(body, 'coin')));
      case `${TransferType.investment} out`:
        return transferAnswer(bot.takeOut(text(body, 'coin'), reductionOf(bot, amount)));
      case `${TransferType.profit} out`:
        return amount.gt(bot.profitLeft) ? TOO_MUCH : transferAnswer(bot.takeProfit(amount));
      case `${TransferType.margin} in`:
        return transferAnswer(bot.moveMargin(direction, amount));
      case `${TransferType.margin} out`:
        return amount.gt(bot.freeMargin) ? TOO_MUCH : transferAnswer(bot.moveMargin(direction, amount));
      default:
        throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
    }
  },
});

function isForOpening({ task, isOpening, origin }: ArbitrageBot, type: string): boolean {
  // A running task decides before the bot's own state; `??` keeps the false of a closing task.
  if (type === GapLimitType.current) return task?.isOpening ?? isOpening;
  if (type === GapLimitType.open || type === GapLimitType.close) return type === GapLimitType.open;
  throw new Refusal(UNKNOWN_BOT, `${origin.type} bots have no ${type}`);
}

/** Amount to take out of the position, in whole steps. Some of the position must stay. */
function reductionOf({ contracts, leastReduction }: ArbitrageBot, amount: SafeDecimal): SafeDecimal {
  // Rounded down to whole steps: with steps of 10 and a position of 50, a wish for 37 becomes 30,
  // 7 is refused as zero, and 50 is refused because at most 40 may go.
  const wanted = amount.divToInt(leastReduction).mul(leastReduction);
  if (wanted.isZero()) throw new Refusal(BAD_AMOUNT, `The least that can be taken out is ${leastReduction}`);
  const most = contracts.amount.sub(leastReduction);
  if (wanted.gt(most)) throw new Refusal(BAD_AMOUNT, 'Some must stay', { max_amount: most.toString() });
  return wanted;
}

function incomeRecord({ origin }: ArbitrageBot, income: Income, index: number): Body {
  // Times go out in whole seconds. A rate of 0 is sent as "0", and only a missing one as empty
  // text.
  const { type, at, coin, amount, rate, operation = '' } = income;
  return {
    qv_order_id: origin.id,
    incomeId: `${origin.id}-${index + 1}`,
    timestamp: Math.floor(at / 1000),
    income_type: type,
    coin,
    amount: amount.toString(),
    rate: rate === undefined ? '' : String(rate),
    principal: '',
    external_id: operation,
  };
}
