/*
 * Answers users' requests about grids on spot markets by checking the input and then calling the
 * bot. `spotGridCalls` gives a table of handlers bound to one bot; unfit input leaves them as a
 * thrown `Refusal` or `UnfitField`. New stops pass through `setTrigger` into `changeStops`, and
 * `triggerItems` then reads the plan again, so the answer shows what the bot holds.
 * `releaseProfit` stands apart because it needs a `RangeGrid`, which knows its undrawn profit.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireTriggerItem } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { isRecord, textField, UnfitField } from '../../../fields';
import { type Call, Refusal } from '../../../service';
import { botOrderRecord } from '../../records';
import { type BotCalls, NOT_ENOUGH_BALANCE, UNKNOWN_BOT } from '../Bot';
import { text } from '../request';
import { expectRunning, readAmount, transferAnswer } from '../transfers';
import type { RangeGrid } from './RangeGrid';
import type { SpotGrid } from './SpotGrid';
import { readCloseModels, readStop } from './spotPlan';

const HIGHEST_FEE = '0.01';
/**
 * Wire names of the stops and their fields in the plan. Reading and writing share this table, and
 * its order is the order of the answer.
 */
const TRIGGERS = { 'stop-profit': 'profitStop', 'stop-loss': 'lossStop' } as const;

/** Requests of a user about any grid on a spot market. */
export const spotGridCalls = (bot: SpotGrid): BotCalls => ({
  'GET closed_exchange_orders': ({ query }) => ({
    results: bot.positionOrders.filter((order) => !query.tag || order.bot?.tag === query.tag).map(botOrderRecord),
  }),

  'POST trigger_price': ({ list }) => {
    expectRunning(bot);
    for (const item of list.filter(isRecord)) setTrigger(bot, item);
    return triggerItems(bot);
  },
  'POST close_sell_model': ({ body }) => {
    // The present models are the fallback here, where a new bot has the usual ones.
    bot.changeStops({ closeModels: readCloseModels(body, bot.plan.closeModels) });
    return bot.plan.closeModels;
  },

  'POST recover': () => bot.tryAgain(),
  'POST update_grid_fee_rate': ({ body }) => {
    const rate = new SafeDecimal(textField(body, 'fee_rate'));
    // Both limits are allowed: "0.01" passes, "0.011" is refused.
    if (rate.lt(0) || rate.gt(HIGHEST_FEE)) throw new UnfitField('fee_rate', `0 to ${HIGHEST_FEE}`);
    bot.countFeesAt(rate);
  },
});

/** Pays out profit of a running grid. */
export const releaseProfit =
  (bot: RangeGrid) =>
  ({ body }: Call) => {
    expectRunning(bot);
    if (body.type !== TransferType.profit || body.direction !== 'out') {
      throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no such transfer`);
    }
    const amount = readAmount(body);
    // `readAmount` has already refused 0 and less. Taking out exactly the undrawn profit is
    // allowed.
    if (amount.gt(bot.undrawn())) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less profit in the bot');
    return transferAnswer(bot.takeProfit(amount));
  };

function setTrigger(bot: SpotGrid, item: Readonly<Record<string, unknown>>): void {
  const type = text(item, 'type');
  if (type !== 'stop-profit' && type !== 'stop-loss') throw new Refusal(UNKNOWN_BOT, `${type} can't be changed`);
  const name = TRIGGERS[type];
  const earlier = bot.plan[name];
  // The item's fields are renamed to fit the prefix "stop". Type and delay fall back on the
  // earlier stop, prices don't: after a stop with a delay of 60, an item with just the price 2100
  // keeps the 60. If both prices are zero, `readStop` gives undefined, and that is passed on as
  // the new stop.
  const stop = readStop(
    {
      stop: item.price,
      stop_high: item.stop_high_price,
      stop_type: item.stop_type ?? earlier?.type,
      stop_delay: item.stop_delay ?? earlier?.delay,
    },
    'stop',
  );
  bot.changeStops({ [name]: stop });
}

function triggerItems({ plan }: SpotGrid): WireTriggerItem[] {
  return Object.entries(TRIGGERS).flatMap(([type, name]) => {
    const stop = plan[name];
    if (!stop) return [];
    return [
      {
        type,
        price: stop.value.toString(),
        stop_high_price: stop.high?.toString() ?? '',
        stop_type: stop.type,
        stop_delay: stop.delay,
      },
    ];
  });
}
