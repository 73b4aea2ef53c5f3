/*
 * Gives bots a share id and shows them by it, alone or in a pool that can be filtered. Links, the
 * pool and copying all read the same map from share id to bot, which sharing fills. A link works
 * without signing in and also after the bot has stopped, whereas the pool holds running bots only.
 * The routes for trade permission and for a user's profits don't touch that map.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireSharedBot } from '@/lib/trade/wireBotAnswers';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Exchange } from '../exchange';
import { textField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { randomText } from '../signIns';
import { type Bot, UNKNOWN_BOT } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';
import { withoutOwner } from '../trading/records';
import type { Trading } from '../trading/trading';

/** Shared bots by their ids, which nobody can guess. */
const shares = new WeakMap<Trading, Map<string, Bot>>();

/**
 * The map hangs on the present trading object, so a new one starts without shares and the old map
 * can go with its owner. It is created at the first use.
 */
function sharesOf(exchange: Exchange): Map<string, Bot> {
  const trading = tradingOf(exchange);
  const known = shares.get(trading) ?? new Map<string, Bot>();
  shares.set(trading, known);
  return known;
}

/** Bots whose owners show them to others: by link, and in the pool where anybody finds them. */
export const sharedBots: Service = (routes, exchange) => {
  const service = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;

  const share = (userId: string, botId?: string) => {
    const bot = tradingOf(exchange).botOf(userId, botId);
    // A bot that is already shared keeps its id, so earlier links stay good and the pool shows it
    // once. The match is by object, not by order id.
    const known = [...sharesOf(exchange)].find(([, shared]) => shared === bot);
    const id = known?.[0] ?? randomText();
    sharesOf(exchange).set(id, bot);
    return { order_share_id: id };
  };
  routes.get(
    service + ORDER_SERVICE_PATHS.shareId,
    ({ account, query }) => share(account.userId, query.qv_order_id),
    access,
  );
  exchange.command('share', (body) => share(exchange.accountFor(body).userId, textField(body, 'bot')));
  routes.get(`${service}/orders/order_share/:id`, ({ params }) => {
    const bot = sharesOf(exchange).get(params.id ?? '');
    if (!bot) throw new Refusal(UNKNOWN_BOT, 'Nobody shares this bot');
    return sharedRecord(bot);
  });

  // Both pool routes pass their own condition and share the rest: the bot must run and fit the
  // query. The bot_id sent out is the share id, while qv_order_id within the record is the bot's
  // own.
  const pool = (isShown: (bot: Bot) => boolean, { query }: Call) =>
    [...sharesOf(exchange)]
      .filter(([, bot]) => bot.isRunning && isShown(bot) && fits(bot, query))
      .map(([id, bot]) => ({ bot_id: id, ...sharedRecord(bot) }));
  routes.get(`${service}/pool/bots`, (call) => pool(() => true, call));
  routes.get(
    `${service}/pool/my_bots`,
    (call) => pool(({ origin }) => origin.userId === call.account.userId, call),
    access,
  );
  routes.post(
    `${service}/pool/copy_bot`,
    ({ body }) => {
      // The id expected here is the share id from the pool, not the order id.
      const bot = sharesOf(exchange).get(textField(body, 'bot_id'));
      if (!bot?.isRunning) throw new Refusal(UNKNOWN_BOT, 'The bot has left the pool');
      return sharedRecord(bot);
    },
    access,
  );

  // Every signed-in user may trade with bots.
  for (const name of ['ask_trade_permission', 'query_trade_permission']) {
    routes.post(`${service}/order/${name}`, () => ({}), access);
  }
  routes.get(
    `${service}/order/grid_profits`,
    ({ account }) => {
      const trading = tradingOf(exchange);
      // Each bot's profit is in the quote coin of its market, so it is also turned into dollars at
      // the present price; only those amounts can be added up.
      const profits = trading.botsOf(account.userId).map((bot) => {
        const { code } = bot.market.quote;
        const profit = bot.profit();
        return { currency: code, profit, inDollars: profit.mul(trading.dollarPrice(code)), at: bot.createdAt };
      });
      return {
        total_profit: SafeDecimal.sum(profits.map(({ inDollars }) => inDollars)).toFixed(8),
        total_currencies: [...new Set(profits.map(({ currency }) => currency))],
        profit_data: profits.map(({ currency, profit, at }) => ({ currency, profit: String(profit), timestamp: at })),
      };
    },
    access,
  );
};

/**
 * The record goes through withoutOwner before it leaves, on every route that shows a shared bot.
 */
const sharedRecord = (bot: Bot): WireSharedBot => ({ qv_order_id: bot.origin.id, qv_order: withoutOwner(bot) });

/**
 * A filter that is missing or empty lets everything through: with base BTC and no quote, each BTC
 * pair fits. Those given must all match.
 */
function fits({ origin: { type }, market }: Bot, { qv_order_type, base, quote }: Call['query']): boolean {
  const isOfPair = (!base || market.base.code === base) && (!quote || market.quote.code === quote);
  return isOfPair && (!qv_order_type || type === qv_order_type);
}
