/*
 * Routes each call about a single bot to the code that answers it. A request is turned into a key
 * made of its method and call name; the bot is looked up with reading or owner's rights, the key
 * is checked against the service that was asked, and `run` then picks the bot's own answer or the
 * common one. Paths that carry just an id, or have it in the body, skip the check of the service.
 * No state is kept here: changes are made on the bot itself.
 */
import { servicePath } from '@/lib/common/wireHosts';
import type { WireBotDetail } from '@/lib/trade/wireBotAnswers';
import { BotOrderCloseModel } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { readableBot } from '../experts/readableBot';
import { textField } from '../fields';
import { tokenPage } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { type Bot, type BotCalls, UNKNOWN_BOT } from '../trading/bots/Bot';
import { oneOf, text } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { botOrderRecord, pairRecord, withoutOwner } from '../trading/records';

/**
 * Entries on a page of transfers, and of pairs when the request sets no usable limit.
 */
const PAGE = 20;

const { gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid, futures_smart_trade, futures_lite, copy_bot } =
  ExchangeOrderType;

/**
 * Groups of types that get the same calls, spread into the table below so that a row can add
 * single types to them.
 */
const FUTURES_GRIDS = [gridV4Futures, gridV4FuturesHedgeGrid];
const FUTURES_TRADES = [futures_smart_trade, futures_lite];

/** Types of bots that have a call at the newer service; all others have it at the older one. */
const AT_NEWER_SERVICE: Readonly<Record<string, readonly ExchangeOrderType[]>> = {
  'GET ': [gridV5, gridV4FuturesHedgeGrid, gridV4Futures, ...FUTURES_TRADES, copy_bot],
  'GET closed_exchange_orders': [gridV4, gridV5],
  'GET funding_fee': FUTURES_TRADES,
  'GET idle_funds': FUTURES_TRADES,
  'GET income': FUTURES_GRIDS,
  'GET paired_exchange_orders': [gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid],
  'GET reinvest_list': [gridV5],
  'GET reduce_check': FUTURES_GRIDS,
  'GET transfer': [gridV5, ...FUTURES_GRIDS, futures_lite],
  'GET transfer_history': [futures_smart_trade],
  'POST adjust_params': [gridV5, gridV4Futures],
  'POST adjust_params_check': [gridV4Futures],
  'POST cancel': [gridV5, gridV4Futures, copy_bot],
  'POST close_position': FUTURES_TRADES,
  'POST close_sell_model': Object.values(ExchangeOrderType),
  'POST customize_name': [gridV5, gridV4FuturesHedgeGrid, copy_bot],
  'POST edit_tpsl': FUTURES_TRADES,
  'POST margin_transfer_check': FUTURES_GRIDS,
  'POST modify_slippage': [gridV4Futures],
  'POST moving_grid_option': [gridV5],
  'POST note': [gridV5, gridV4FuturesHedgeGrid, copy_bot],
  'POST pause': [gridV5, gridV4Futures],
  'POST pause_resume_check': [gridV4Futures],
  'POST profit_auto_reinvest': [gridV5],
  'POST profit_transfer_check': FUTURES_GRIDS,
  'POST reduce': FUTURES_GRIDS,
  'POST resume': [gridV5, gridV4Futures],
  'POST transfer': [gridV5, ...FUTURES_GRIDS, copy_bot, ...FUTURES_TRADES],
  'POST trigger_price': [gridV5, ...FUTURES_GRIDS],
  'POST update_leverage': FUTURES_GRIDS,
  'POST update_leverage_check': FUTURES_GRIDS,
};
/** Call that both services answer, each in a form of its own. */
const POSITION_CHANGES = 'GET adjust_record_list';

/**
 * Calls that everybody may make for a bot that its owner shows: how it trades, but not what its owner moves in and out.
 */
const SHOWN = [
  '',
  'history_chart',
  'open_exchange_orders',
  'closed_exchange_orders',
  'paired_exchange_orders',
  'current_round',
  'current_rounds',
  'rounds',
  'rebalance_records',
  'snapshots',
  'incomes',
  'income',
  'funding_fee',
];

/** Calls with an address of their own, where the bot's id comes in the body. */
const BY_BODY = ['cancel', 'recover', 'take_profit', 'update_grid_fee_rate'];

/** One bot of whatever kind: its detail, its orders and money, and everything that its owner does with it. */
export const botCalls: Service = (routes, exchange) => {
  const orders = `${servicePath('tradeServiceHost')}/orders`;
  const access = { tokens: 'access' } as const;

  // Finds a bot of the caller's own account. Whatever changes a bot must come through here and not
  // through `read`.
  const find = ({ account }: Call, id?: string, type?: string) => tradingOf(exchange).botOf(account.userId, id, type);
  /** Finds a bot to read from. Bots that others show can be read, and nothing more. */
  const read = ({ account }: Call, id?: string, type?: string) => readableBot(exchange, account, id, type);

  // Made once for each service; `isNewer` tells which of the two the request has reached.
  const serve = (isNewer: boolean) => (call: Call) => {
    const { type, id, name = '' } = call.params;
    // Both conditions matter: a POST needs the owner even if its name is in the list, and so does
    // a GET outside it, such as `transfer`.
    const isReading = call.method === 'GET' && SHOWN.includes(name);
    const bot = (isReading ? read : find)(call, id, type);
    // The detail has no name, so its key is "GET " with the space at the end, as in the table. A
    // PATCH likewise becomes "PATCH ".
    const wanted = `${call.method} ${name}`;
    // Must come before the table is asked. This key isn't in it, so the newer service would
    // otherwise refuse the call. There it runs under another name, which gives the answer its
    // other form.
    if (wanted === POSITION_CHANGES) return run(bot, isNewer ? 'GET adjust_record_pages' : wanted, call);
    // A `gridV5` bot is listed under "GET ", so its detail is served when `isNewer` is true and
    // refused at the older service. For `gridV4` it is the other way round. A key without a row
    // counts as an empty list and so belongs to the older service for all types.
    if ((AT_NEWER_SERVICE[wanted] ?? []).includes(bot.origin.type) === isNewer) return run(bot, wanted, call);
    throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have ${name || 'their detail'} at the other service`);
  };
  // Both services get the same four paths, so a call sent to the wrong one reaches `serve` and
  // gets a refusal that says where to go, not an unknown path.
  for (const [service, isNewer] of [
    [orders, false],
    [servicePath('tradingBotApiHost'), true],
  ] as const) {
    routes.get(`${service}/:type/:id/`, serve(isNewer), access);
    routes.get(`${service}/:type/:id/:name/`, serve(isNewer), access);
    routes.patch(`${service}/:type/:id/`, serve(isNewer), access);
    routes.post(`${service}/:type/:id/:name/`, serve(isNewer), access);
  }
  const ordersOfBot = `${servicePath('tradeServiceHost')}/order/:id/exchange_orders`;
  // Anyone who may see the bot can read these orders. The path has no type, so the bot is found by
  // its id alone.
  routes.get(ordersOfBot, (call) => run(read(call, call.params.id), 'GET exchange_orders', call), access);
  routes.post(`${orders}/:id/note/`, (call) => run(find(call, call.params.id), 'POST note', call), access);
  for (const name of BY_BODY) {
    const path = `${servicePath('tradeServiceHost')}/order/${name}`;
    // The id is a required text field of the body, and the bot must be the caller's own. The key
    // has the same form as elsewhere, such as "POST cancel".
    routes.post(path, (call) => run(find(call, textField(call.body, 'qv_order_id')), `POST ${name}`, call), access);
  }
};

/**
 * The bot's own calls win over the common ones, so a kind of bot can replace a shared answer by
 * defining the same key. A key found in neither is refused with the code for an unknown bot.
 */
function run(bot: Bot, name: string, call: Call): unknown {
  const answer = bot.calls[name] ?? commonCalls(bot)[name];
  if (!answer) throw new Refusal(UNKNOWN_BOT, `${bot.origin.type} bots have no ${name}`);
  return answer(call);
}

/** Why a transfer failed, by its direction. */
const REASONS = { in: 'not_enough_balance', out: 'too_much_amount' } as const;

/** Calls that every bot answers. */
function commonCalls(bot: Bot): BotCalls {
  // Filtering copies the list, so reversing it leaves the bot's own order alone; the last transfer
  // in it comes first. Without a type in the query, transfers of all types are listed. A reason is
  // given just for those whose status is `error`, chosen by direction.
  const transfers: BotCalls[string] = ({ query }) =>
    tokenPage(
      bot.transfers.filter(({ type }) => !query.type || type === query.type).reverse(),
      query.page_token,
      PAGE,
      ({ id, at, amount, ...rest }) => ({
        ...rest,
        transfer_id: id,
        amount: amount.toString(),
        error: rest.status === 'error' ? REASONS[rest.direction] : null,
        create_time: at,
      }),
    );
  // Built for the one bot that was asked about. The detail can be read by others too, so the full
  // record goes to the owner and a reduced one to anybody else. The two order counts are added
  // last and therefore replace fields of the same name in the record.
  return {
    'GET ': ({ account }): WireBotDetail => ({
      ...(account.userId === bot.origin.userId ? bot.record() : withoutOwner(bot)),
      exchange_open_orders_count: bot.waiting().length,
      placed_exchange_order_count: bot.placed,
    }),
    'GET history_chart': () => ({ results: bot.history() }),
    'GET open_exchange_orders': () => bot.waiting().map(botOrderRecord),
    'GET paired_exchange_orders': ({ query }) =>
      tokenPage(bot.pairs(query.only_paired !== 'true'), query.page_token, Number(query.limit) || PAGE, pairRecord),
    'GET transfer': transfers,
    'GET transfer_history': transfers,

    'POST cancel': ({ body }) => {
      // Without a wish the model stays undefined, which leaves the choice to the bot's `close`.
      const wish = text(body, 'close_sell_model');
      // Earnings are converted only for the boolean true; the text "true" counts as no.
      bot.close({
        reason: OrderClosedReason.userCancel,
        model: wish ? oneOf(BotOrderCloseModel, wish, BotOrderCloseModel.NOT_SELL) : undefined,
        intoEarnCoin: body.convert_into_earn_coin === true,
        note: text(body, 'close_note'),
        part: text(body, 'trend'),
      });
      return { qv_order_id: bot.origin.id };
    },
    'POST customize_name': ({ body }) => {
      // Passes the name alone and answers with what the bot holds afterwards, not with the text
      // that was sent. The note below works the same way.
      bot.rename({ customName: text(body, 'customize_name') });
      return { customize_name: bot.customName };
    },
    'POST note': ({ body }) => {
      bot.rename({ note: text(body, 'note') });
      return { note: bot.note };
    },
  };
}
