/*
 * Maps a user's requests about a martingale bot to what the bot can do. Reads turn its rounds into
 * records, with null or an empty list where no round is current; writes parse the body and leave
 * the change itself to the bot.
 */
import { TransferType } from '@/lib/trade/wireBotSettings';
import { tokenPage } from '../../../pages';
import { Refusal } from '../../../service';
import { type BotCalls, UNKNOWN_BOT } from '../Bot';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { MartingaleBot } from './MartingaleBot';
import { roundRecord } from './martingaleData';
import { readPriceRange, readStops } from './martingalePlan';

const PAGE = 20;

/** Requests of a user about a martingale bot. */
export const martingaleCalls = (bot: MartingaleBot): BotCalls => ({
  'GET current_round': () => (bot.isRunning && bot.round ? roundRecord(bot, bot.round) : null),
  'GET current_rounds': () => ({ current_rounds: bot.isRunning && bot.round ? [roundRecord(bot, bot.round)] : [] }),
  'GET rounds': ({ query }) =>
    tokenPage(bot.rounds.filter(({ orders }) => orders.length > 0).reverse(), query.page_token, PAGE, (round) =>
      roundRecord(bot, round),
    ),
  'GET idle_funds': () => ({ idle_funds: bot.quoteAmount.toString() }),

  'POST renew': () => {
    bot.renew();
    return {};
  },
  'POST stop_scaling_price': ({ body }) => {
    // The present range is passed along, so a request that names only the lower limit leaves the
    // upper one in force.
    bot.changeRange(readPriceRange(bot.market, body, bot.range));
    return {};
  },
  'POST update_stop_percentage': ({ body }) => {
    bot.changeStops(readStops(body, bot.stops));
    return {};
  },
  'POST transfer': ({ body }) => {
    // Comes before the body is read, so a bot that is not running refuses a transfer whatever it
    // asks for.
    expectRunning(bot);
    if (body.type !== TransferType.investment) {
      throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
    }
    const amount = readAmount(body);
    return transferAnswer(body.direction === 'out' ? bot.takeOut(amount) : bot.invest(amount));
  },
});
