/*
 * Lets an owner look into one grid bot and steer it. Most routes go through `serve`, which hands
 * the found bot and the call to an operation; routes with other paths call `find` themselves.
 * Operations read the body with the readers of gridPlan, check the bot's step where it matters,
 * call one method of the bot and answer from the bot's state afterwards. Lists are copied before
 * they are turned newest first, so the bot's own records keep their order.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireBotDetail, WirePositionRecord, WireTriggerItem } from '@/lib/trade/wireBotAnswers';
import { BotOrderCloseModel, GridAdjustPositionType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { isRecord } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { type BotTransfer, NOT_ENOUGH_BALANCE } from '../trading/bots/Bot';
import type { GridBot } from '../trading/bots/GridBot';
import type { Pair } from '../trading/bots/GridWork';
import { historyOf } from '../trading/bots/gridHistory';
import { decimal, oneOf, readCloseModels, readRange, readStop, text } from '../trading/bots/gridPlan';
import type { PositionChange } from '../trading/bots/gridRecords';
import { botOrderRecord, pairRecord } from '../trading/records';
import { findGrid, gridCalls, OLD_SERVICE, type Operation, UNKNOWN_BOT, V4_AND_V5, V5 } from './gridCalls';
import { tokenPage } from './pages';

const BAD_AMOUNT = -30_004;
const PAGE = 20;
const ZERO = new SafeDecimal(0);

/** One bot: its detail, its orders and money, and everything that its owner does with it. */
export const botOperations: Service = (routes, exchange) => {
  const trade = `${servicePath('tradeServiceHost')}/orders`;
  const botApi = servicePath('tradingBotApiHost');
  const access = { tokens: 'access' } as const;

  // The third argument of `serve` names the services under which an operation is offered, so that
  // one function can answer older and newer paths alike.
  const serve = gridCalls(routes, exchange);
  const find = (call: Call) => findGrid(exchange, call, call.params.id, call.params.type);

  serve(
    'get',
    '',
    V5,
    (bot): WireBotDetail => ({
      ...bot.record(),
      exchange_open_orders_count: bot.work.waiting().length,
      placed_exchange_order_count: bot.work.placed,
    }),
  );
  serve('get', 'history_chart', OLD_SERVICE, (bot) => ({ results: historyOf(bot) }));
  serve('get', 'open_exchange_orders', OLD_SERVICE, (bot) => bot.work.waiting().map(botOrderRecord));
  serve('get', 'paired_exchange_orders', V4_AND_V5, (bot, { query }) => {
    // Halves are left out only for the exact text "true"; any other value, or none, includes them.
    const halves = query.only_paired === 'true' ? [] : bot.work.halves();
    // The spread makes a copy, so the bot's own pairs aren't reordered. Sorting is stable:
    // reversing first puts the later entry ahead when two pairs have the same time of last trade.
    const pairs = [...bot.work.pairs, ...halves].reverse().sort((one, other) => lastTradeAt(other) - lastTradeAt(one));
    // A limit that is absent, 0 or not a number gives 20.
    const size = Number(query.limit) || PAGE;
    return tokenPage(pairs, query.page_token, size, (pair) => pairRecord(bot.origin.market, pair));
  });
  // Without a tag all position orders are listed; with one, only those whose bot has the same tag.
  serve('get', 'closed_exchange_orders', V4_AND_V5, ({ positionOrders }, { query }) => ({
    results: positionOrders.filter(({ bot }) => !query.tag || bot?.tag === query.tag).map(botOrderRecord),
  }));

  const close: Operation = (bot, { body }) => {
    const wish = text(body, 'close_sell_model');
    // An empty wish is passed on as undefined, so that the bot can tell "nothing chosen" from a
    // chosen model. Only a real `true` converts the proceeds; the text "true" doesn't.
    bot.close({
      reason: OrderClosedReason.userCancel,
      model: wish ? oneOf(BotOrderCloseModel, wish, BotOrderCloseModel.NOT_SELL) : undefined,
      intoEarnCoin: body.convert_into_earn_coin === true,
      note: text(body, 'close_note'),
    });
    return { qv_order_id: bot.origin.id };
  };
  serve('post', 'cancel', V5, close);
  serve('post', 'pause', V5, (bot) => {
    expectRunning(bot);
    bot.pause();
    return {};
  });
  serve('post', 'resume', V5, (bot) => {
    // Only a paused bot can resume, just as `pause` above needs a running one, so repeating either
    // call is refused.
    if (bot.step !== OrderInnerStatus.paused) throw new Refusal(UNKNOWN_BOT, 'The bot is not paused');
    bot.resume();
    return {};
  });
  serve('post', 'adjust_params', V5, (bot, { body }) => {
    expectRunning(bot);
    const type = oneOf(GridAdjustPositionType, body.type, GridAdjustPositionType.adjustParams);
    // The bot's present grid type stands before the body in the spread: it applies unless the body
    // has a `grid_type` of its own.
    bot.adjust(
      type,
      decimal(body, 'base_invest'),
      decimal(body, 'quote_invest'),
      readRange(bot.origin.market, { grid_type: bot.plan.range.type, ...body }),
    );
    return {};
  });
  // The older service sends the whole list, oldest first, the newer one pages of it.
  const changesOf = (bot: GridBot) => bot.changes.map((change) => changeRecord(bot, change));
  // `changesOf` builds a new array on each call, which is why the newer route may reverse it in
  // place.
  routes.get(`${trade}/:type/:id/adjust_record_list/`, (call) => changesOf(find(call)), access);
  routes.get(
    `${botApi}/:type/:id/adjust_record_list/`,
    (call) => tokenPage(changesOf(find(call)).reverse(), call.query.page_token, PAGE, (change) => change),
    access,
  );

  serve('post', 'trigger_price', V5, (bot, { list }) => {
    expectRunning(bot);
    // Entries that aren't objects are skipped. The others take effect in their order, and the
    // answer then lists every trigger that is set, not just the changed ones.
    for (const item of list.filter(isRecord)) setTrigger(bot, item);
    return triggerItems(bot);
  });
  routes.post(
    `${botApi}/:type/:id/close_sell_model/`,
    (call) => {
      const bot = find(call);
      // The present models go in as well, so that the reader has them next to what the body says.
      // The answer comes from the plan after the change.
      bot.changeStops({ closeModels: readCloseModels(call.body, bot.plan.closeModels) });
      return bot.plan.closeModels;
    },
    access,
  );

  // Gives the bot only the name; `setNote` below gives the same method only the note. Each answers
  // with what the bot holds afterwards.
  const rename = (bot: GridBot, { body }: Call) => {
    bot.rename({ customName: text(body, 'customize_name') });
    return { customize_name: bot.customName };
  };
  serve('post', 'customize_name', V5, rename);
  const setNote: Operation = (bot, { body }) => {
    bot.rename({ note: text(body, 'note') });
    return { note: bot.note };
  };
  routes.post(`${trade}/:id/note/`, (call) => setNote(find(call), call), access);
  routes.post(`${botApi}/:type/:id/note/`, (call) => setNote(find(call), call), access);

  // Filtering gives a new array, so reversing leaves the bot's transfers alone. A call without a
  // type gets both profits and investments.
  const transfers: Operation = (bot, { query }) =>
    tokenPage(
      bot.transfers.filter(({ type }) => !query.type || type === query.type).reverse(),
      query.page_token,
      PAGE,
      ({ id, at, amount, ...rest }) => ({ ...rest, transfer_id: id, amount: amount.toString(), create_time: at }),
    );
  serve('get', 'transfer', V5, transfers);
  serve('get', 'transfer_history', OLD_SERVICE, transfers);
  serve('post', 'transfer', V5, (bot, { body }) => {
    expectRunning(bot);
    const type = oneOf(TransferType, body.type, TransferType.profit);
    const amount = decimal(body, 'amount');
    // This comes before the direction is looked at, so 0 and negative amounts are refused for both
    // kinds of transfer.
    if (!amount.gt(0)) throw new Refusal(BAD_AMOUNT, 'The amount must be above 0');
    if (type === TransferType.profit && body.direction === 'out') {
      // Taking out exactly what is extractable is allowed: with 3 in profit, 3 passes and 3.01 is
      // refused.
      if (amount.gt(bot.extractable())) throw new Refusal(NOT_ENOUGH_BALANCE, 'There is less profit in the bot');
      return transferAnswer(bot.takeProfit(amount));
    }
    if (type === TransferType.investment && body.direction === 'in') {
      // Without a coin, the investment is in the market's quote coin.
      return transferAnswer(bot.invest(text(body, 'coin') || bot.origin.market.quote.code, amount));
    }
    // Reached by the two other pairings, a profit going in or an investment going out, and by a
    // missing or unknown direction.
    throw new Refusal(UNKNOWN_BOT, 'Spot grids take investments in and give profits out');
  });
};

function expectRunning({ step }: GridBot): void {
  if (step !== OrderInnerStatus.running) throw new Refusal(UNKNOWN_BOT, `The bot is busy: ${step}`);
}

/**
 * A pair without a sell counts by its buy, so that half pairs and full ones can be sorted
 * together.
 */
function lastTradeAt({ buy, sell }: Pair): number {
  return (sell ?? buy).lastTradeAt;
}

function transferAnswer({ id, status }: BotTransfer) {
  return { transfer_id: id, status };
}

/**
 * The quote amount is what was left after buying base coin: 100 invested in quote at a cost of 60
 * gives 40. An investment in another coin starts from 0, so the same cost gives -60. The average
 * price is cost by base, 60 / 0.002 = 30000, cut to 12 decimals; without base it is "0", which
 * avoids a division by zero.
 */
function changeRecord(
  { origin }: GridBot,
  { type, at, invested, coin, base, cost }: PositionChange,
): WirePositionRecord {
  return {
    qv_order_id: origin.id,
    type,
    create_time: at,
    invest_amount: invested.toString(),
    invest_coin: coin,
    base_amount: base.toString(),
    quote_amount: (coin === origin.market.quote.code ? invested : ZERO).sub(cost).toString(),
    avg_price: base.isZero() ? '0' : cost.div(base).toDP(12).toString(),
    profit: '0',
    amount: '0',
  };
}

/**
 * Maps the names in requests and answers to the plan's fields. `setTrigger` and `triggerItems`
 * both use it, so they can't disagree.
 */
const TRIGGERS = { 'stop-profit': 'profitStop', 'stop-loss': 'lossStop' } as const;

function setTrigger(bot: GridBot, item: Readonly<Record<string, unknown>>): void {
  const type = text(item, 'type');
  if (type !== 'stop-profit' && type !== 'stop-loss') throw new Refusal(UNKNOWN_BOT, `${type} can't be changed`);
  const name = TRIGGERS[type];
  const earlier = bot.plan[name];
  // Type and delay fall back to those of the earlier stop, so changing just a price keeps them.
  // The price and the high price aren't carried over and must be sent again to stay.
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

function triggerItems({ plan }: GridBot): WireTriggerItem[] {
  // A stop that isn't set is left out of the list; one without a high price has an empty text
  // there.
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
