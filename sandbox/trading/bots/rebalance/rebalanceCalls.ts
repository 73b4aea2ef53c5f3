/*
 * Answers the requests of a user about one rebalance bot: its past deeds and snapshots, and
 * changes of its name, rule, stops, coins and investment. The handlers check and read the request,
 * then leave the work to the bot. Settings can already change while the bot waits for its trigger
 * prices, but transfers make no such exception. Both lists are answered in the reverse of the
 * diary's order.
 */
import { SRRecordType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { textField } from '../../../fields';
import { tokenPage } from '../../../pages';
import { Refusal } from '../../../service';
import { type BotCalls, UNKNOWN_BOT } from '../Bot';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import { isDone } from './Diary';
import type { RebalanceBot } from './RebalanceBot';
import { DONE, deedRecord, snapshotRecord } from './rebalanceData';
import { readRule, readStops } from './rebalancePlan';

const PAGE = 20;

const { adjustInvestmentIn, adjustInvestmentOut } = SRRecordType;
/** Actions that only the bot's own user may see. */
const MOVES: readonly SRRecordType[] = [adjustInvestmentIn, adjustInvestmentOut];

/** Requests of a user about a rebalance bot. */
export const rebalanceCalls = (bot: RebalanceBot): BotCalls => ({
  'GET rebalance_records': ({ account, query }) => {
    const isOwner = account.userId === bot.origin.userId;
    const deeds = bot.diary.deeds.filter((deed) => isOwner || !MOVES.includes(deed.type));
    // Both filters come before the paging, so a page of 20 counts only deeds that this user may
    // see. They also make a new array, so reversing it leaves the diary's own order alone.
    return tokenPage(
      deeds.filter((deed) => query.status !== DONE || isDone(deed)).reverse(),
      query.page_token,
      PAGE,
      deedRecord,
    );
  },
  'GET snapshots': () => bot.diary.snapshots.map(snapshotRecord).reverse(),

  'POST rename': ({ body }) => {
    bot.setName(textField(body, 'user_order_name'));
    return { user_order_name: bot.name };
  },
  'POST update_rebalance_param': ({ body }) => {
    expectOpen(bot);
    bot.changeRule(readRule(body, bot.rule));
    return {};
  },
  'POST stop_percentages': ({ body }) => {
    expectOpen(bot);
    // A stop that the body doesn't name keeps its value, and one named without a text is dropped.
    bot.changeStops(readStops(body, bot.stops));
    return {};
  },
  'POST portfolio': ({ body }) => {
    expectOpen(bot);
    bot.changeCoins(body, body.return_small_coins === true);
    return {};
  },
  'POST transfer': ({ body }) => {
    expectRunning(bot);
    // Comes before the check of the type and the reading of an amount, as this request needs
    // neither.
    if (body.type === SRRecordType.allocateOut) {
      bot.allocateRests();
      return {};
    }
    if (body.type !== TransferType.investment) {
      throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
    }
    const amount = readAmount(body);
    return transferAnswer(body.direction === 'out' ? bot.takeOut(amount) : bot.invest(amount));
  },
});

/** Accepts a running bot, and one that still waits for its trigger prices. */
function expectOpen(bot: RebalanceBot): void {
  if (bot.step !== OrderInnerStatus.conditionLock) expectRunning(bot);
}
