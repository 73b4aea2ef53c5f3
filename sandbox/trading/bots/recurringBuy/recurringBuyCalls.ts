/*
 * Answers requests about one recurring buy through tables of handlers keyed by method and name.
 * The reads page through the bot's changes, newest first, and build a chart from its history,
 * where each point carries the interest added up to that moment. The writes pass the work to the
 * bot and answer with an empty record.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireStakingPoint } from '@/lib/trade/wireRecords';
import { tokenPage } from '../../../pages';
import type { BotCalls } from '../Bot';
import { readRules } from './buyRules';
import type { RecurringBuy } from './RecurringBuy';

const PAGE = 20;

/** Requests that both generations of recurring buys answer. */
export const pauseCalls = (bot: RecurringBuy): BotCalls => ({
  'POST pause': () => {
    bot.pause();
    return {};
  },
  'POST resume': () => {
    bot.resume();
    return {};
  },
});

/** Requests of a user about a recurring buy. The copy-bot service answers some others. */
export const recurringBuyCalls = (bot: RecurringBuy): BotCalls => ({
  'GET adjust_record_list': ({ query }) =>
    tokenPage(
      bot.changes.toReversed(),
      query.page_token,
      PAGE,
      ({ at, interval, perVolume: volume, priceLimit: limit }) => ({
        create_time: at,
        ...(interval && { interval }),
        ...(volume && { per_volume: volume.toString() }),
        ...(limit && { price_limit: limit.toString() }),
      }),
    ),
  'GET history_chart': () => ({
    results: bot.history().map(
      ({ timestamp, balance = '0', investment }): WireStakingPoint => ({
        timestamp,
        staking_profit: SafeDecimal.sum(
          bot.interests.filter(({ at }) => at <= Number(timestamp)).map(({ amount }) => amount),
        ).toString(),
        total_balance: balance,
        investment,
      }),
    ),
  }),

  'POST adjust_param': ({ body }) => {
    // The body is read before the bot is touched, so a throw from `readRules` leaves the current
    // rules in force.
    bot.change(readRules(bot.market, body));
    return {};
  },
  ...pauseCalls(bot),
});
