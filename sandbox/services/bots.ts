/*
 * Creates bots, lists and counts them, and works out in dollars what they hold and have gained.
 * Lists and counts start from a user's bots and narrow them with small filters, so several paths
 * share one handler. The dollar figures rest on three functions: `startPrice` finds what the
 * invested quote coins cost on average, `dollarGain` compares worth now with worth then, and
 * `savedSince` corrects for coins that were put in between at another price. Market prices are
 * asked for in whole seconds, while bots keep milliseconds.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { isZorvik } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isSinceMove } from '../accounts';
import { dayStart } from '../days';
import { deedsOf } from '../feed/deeds';
import { refuseUnverified } from '../identityGate';
import { tokenPage, wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import type { Bot } from '../trading/bots/Bot';
import { kindOf } from '../trading/bots/kinds';
import { PairBot } from '../trading/bots/PairBot';
import { SpotGrid } from '../trading/bots/spotGrid/SpotGrid';
import { tradingOf } from '../trading/current';
import { refuseStuckBot } from '../trading/leveraged/tokens';
import { baseNameOf } from '../trading/markets';
import type { Trading } from '../trading/trading';
import { botWorth } from '../trading/worth';

const NOT_OFFERED = -99_004;
const PAGE = 20;
const NOTHING = new SafeDecimal(0);

/** Creates bots, lists and counts them, and tells what they hold together. */
export const bots: Service = (routes, exchange) => {
  const trade = servicePath('tradeServiceHost');
  const botApi = servicePath('tradingBotApiHost');
  // Looked up on each call, so the handlers hold no trading state of their own.
  const trading = () => tradingOf(exchange);
  /** Start of the caller's day, with what the user had then and has paid in and out since. */
  const today = (call: Call) => {
    const start = dayStart(call, exchange.clock.now());
    const { worths } = trading();
    const paid = worths.paidSince(call.account.userId, start);
    return {
      start,
      had: worths.worthAt(call.account.userId, start),
      paid: { deposit: paid.in.toFixed(8), withdraw: paid.out.toFixed(8) },
    };
  };
  const access = { tokens: 'access' } as const;
  /** Bots of the user, newest first; finished ones in the order of their ends. */
  const own = ({ account, query }: Call) => {
    // Filtering gives new arrays, so the sort below can't disturb the order that `botsOf` keeps.
    const list = trading().botsOf(account.userId).filter(isListed).filter(isSinceMove(account)).filter(filterOf(query));
    return query.status === 'finished' ? list.sort((one, other) => other.closedAt - one.closedAt) : list;
  };

  routes.post(
    `${trade}/orders/:type/`,
    (call) => {
      // The bot has to exist before its deeds are searched. A copy gets the id of the first deed
      // listed for it as `action_id`, which a post can then refer to; for a bot that is no copy
      // the field stays undefined.
      const bot = createBot(trading(), call);
      const { copies } = trading();
      const original = copies.originalOf(bot.origin);
      const start = original && deedsOf(original, copies).find((deed) => deed.bot === bot);
      return { ...bot.record(), action_id: start?.id };
    },
    access,
  );

  const byToken = (call: Call) => tokenPage(own(call), call.query.page_token, PAGE, (bot) => bot.record());
  routes.get(`${trade}/orders/v2/`, byToken, access);
  routes.get(`${trade}/orders/`, byToken, access);
  routes.get(`${botApi}/orders/`, byToken, access);
  // Puts the type from the path into the query under the name that `filterOf` looks at first, so
  // it wins over types sent in the query.
  routes.get(
    `${trade}/orders/:type/`,
    (call) => byToken({ ...call, query: { ...call.query, qv_order_types: call.params.type ?? '' } }),
    access,
  );
  routes.get(
    `${trade}/order/basic_infos`,
    (call) => {
      const size = Number(call.query.pgnm) || PAGE;
      // Pages count from 0: page 2 with 20 a page starts at entry 40.
      const start = wholeNumberOf(call.query.pgno) * size;
      return own(call)
        .slice(start, start + size)
        .map((bot) => bot.record());
    },
    access,
  );
  routes.get(`${trade}/order/order_count`, (call) => ({ total: own(call).length }), access);

  const counts = ({ account }: Call) => countsOf(runningBots(trading(), account.userId).filter(isListed));
  routes.get(`${trade}/orders/statistical/quantity/`, counts, access);
  routes.get(`${botApi}/orders/statistical/quantity/`, counts, access);
  // Counts the running bots of all users, without a token. Unlike the user's own counts it doesn't
  // leave out simple futures.
  routes.get(`${trade}/order/statistic/bots`, () =>
    countsOf(
      trading()
        .allBots()
        .filter(({ isRunning }) => isRunning),
    ),
  );
  routes.get(
    `${trade}/order/order_balance`,
    ({ account }) => {
      // Simple futures are included here, because `isListed` isn't applied. A type without running
      // bots has no entry.
      const groups = Object.entries(groupByType(runningBots(trading(), account.userId)));
      return Object.fromEntries(
        groups.map(([type, list = []]) => [type, sumOf(list.map((bot) => botWorth(trading(), bot)))]),
      );
    },
    access,
  );
  // Bots for which `extractable` gives nothing are left out. A decimal of 0 is an object and so
  // would pass the filter.
  routes.get(
    `${trade}/orders/statistical/extractable_profit/`,
    ({ account }) =>
      runningBots(trading(), account.userId)
        .map((bot) => ({ bot, profit: bot.extractable() }))
        .filter(({ profit }) => profit)
        .map(({ bot: { origin, market }, profit }) => ({
          qv_order_id: origin.id,
          qv_order_type: origin.type,
          base: baseNameOf(market),
          quote: market.quote.code,
          symbol: market.symbol,
          max_amount: String(profit),
          withdraw_currency: market.quote.code,
        })),
    access,
  );

  routes.get(
    `${trade}/assets/today`,
    (call) => {
      const { start, had, paid } = today(call);
      const bot_assets = runningBots(trading(), call.account.userId).map((bot) => {
        // The record's `exchange` gets another name, because here that word already means the
        // service's parameter.
        const { qv_order_id, qv_order_type, base, quote, exchange: market, qv_order_data } = bot.record();
        // Investment and total profit use the same start price, so that both count from what the
        // coins cost. Profit of today counts from the start of the caller's day instead.
        return {
          qv_order_id,
          qv_order_type,
          base,
          quote,
          exchange: market,
          qv_order_data,
          investment: bot.paidIn().mul(startPrice(bot)).toFixed(8),
          assets_total_in_usd: botWorth(trading(), bot).toFixed(8),
          profit_today: gainSince(bot, start).toFixed(8),
          total_profit: dollarGain(bot, NOTHING, startPrice(bot)).toFixed(8),
        };
      });
      return { bot_assets, init_assets: had.total.toFixed(8), ...paid };
    },
    access,
  );
  routes.get(
    `${trade}/assets/today_init`,
    (call) => {
      const { had, paid } = today(call);
      return { spot_init_assets: had.trade.toFixed(8), fund_init_assets: '0', future_init_assets: '0', ...paid };
    },
    access,
  );

  /** Price of a bot's quote coin in dollars at a time (ms). */
  const quotePriceAt = ({ market }: Bot, at: number) => trading().dollarPrice(market.quote.code, Math.floor(at / 1000));

  /**
   * Average price in dollars of the quote coins that were put into a bot, or their present price as long as it waits.
   */
  function startPrice(bot: Bot): SafeDecimal {
    // A spot grid records the price at its opening. One that hasn't opened yet falls back to the
    // present price.
    if (bot instanceof SpotGrid) return bot.opening?.quotePrice ?? trading().dollarPrice(bot.market.quote.code);
    const first = quotePriceAt(bot, bot.createdAt);
    const invested = bot.invested();
    // Takes the saving per coin off the first price. With 100 coins at $1.00 and 100 more at
    // $0.90, $10 were saved on 200 coins, so the average is 1.00 - 0.05 = 0.95. Without an
    // investment there is nothing to divide by, and the first price stands.
    return invested.gt(0) ? first.sub(savedSince(bot, bot.createdAt, first).div(invested)) : first;
  }

  /** Dollars that were saved because quote coins put into a bot after a time (ms) cost less than `price`. */
  function savedSince(bot: Bot, since: number, price: SafeDecimal): SafeDecimal {
    if (!(bot instanceof PairBot) || bot.earnsBase) return NOTHING;
    // What was invested at the given time. `findLast` needs the moments to be in order, oldest
    // first; if none is that early, the whole investment counts as added later.
    let known = bot.moments.findLast(({ at }) => at <= since)?.invested ?? NOTHING;
    let saved = NOTHING;
    const later = bot.moments.filter(({ at }) => at > since);
    // The present state is added as a last moment, so that an investment not yet among the moments
    // is counted too.
    for (const { at, invested } of [...later, { at: exchange.clock.now(), invested: bot.invested() }]) {
      if (invested.eq(known)) continue;
      // Each change is valued at its own time: 50 coins added at $0.90 against a price of $1.00
      // save $5. A dearer coin gives a negative saving, and coins taken out turn the sign around.
      saved = saved.add(price.sub(quotePriceAt(bot, at)).mul(invested.sub(known)));
      known = invested;
    }
    return saved;
  }

  /**
   * Dollars that a bot has gained since an earlier time. `profit` and `quotePrice` are the bot's profit and the price
   * of its quote coin at that time.
   */
  function dollarGain(bot: Bot, profit: SafeDecimal, quotePrice: SafeDecimal): SafeDecimal {
    const price = trading().dollarPrice(bot.market.quote.code);
    // A bot that earns its base coin has its investment in that coin: the quote coin's price changes nothing about it.
    if (bot instanceof PairBot && bot.earnsBase) return bot.profit().sub(profit).mul(price);
    const invested = bot.invested();
    // Worth now less worth then, both with the present investment. With 100 invested, profit up
    // from 4 to 10 and the price up from 1.00 to 1.10, that is 110 × 1.10 - 104 × 1.00 = 17. Coins
    // added in between are charged at the earlier price, which is why `gainSince` adds
    // `savedSince`.
    return bot.profit().add(invested).mul(price).sub(profit.add(invested).mul(quotePrice));
  }

  function gainSince(bot: Bot, start: number): SafeDecimal {
    // A spot grid begins with its first moment, not with its creation, since it can wait before it
    // opens. One without moments counts as begun now.
    const begunAt = bot instanceof SpotGrid ? (bot.moments[0]?.at ?? exchange.clock.now()) : bot.createdAt;
    // A bot that began today has no profit from before, and its start price already averages later
    // investments; adding `savedSince` here would count the savings twice.
    if (begunAt >= start) return dollarGain(bot, NOTHING, startPrice(bot));
    const price = quotePriceAt(bot, start);
    return dollarGain(bot, bot.profitAt(start), price).add(savedSince(bot, start, price));
  }
};

/** Whether a bot is in the usual lists. Simple futures have one of their own. */
const isListed = ({ origin }: Bot): boolean => origin.type !== ExchangeOrderType.futures_lite;

/**
 * Identity, type and market are checked in this order before anything is created, so a refused
 * call leaves no bot.
 */
function createBot(trading: Trading, { account, params, body }: Call): Bot {
  refuseUnverified(account);
  const kind = kindOf(params.type);
  if (!kind) throw new Refusal(NOT_OFFERED, `Bots of the type ${params.type} are not offered yet`);
  refuseStuckBot(trading.market(`${body.base}/${body.quote}`), body);
  return trading.createBot(kind, account, params.type as ExchangeOrderType, body);
}

function filterOf(query: Call['query']): (bot: Bot) => boolean {
  const { status, exchange, base, quote, copy_type: copyType } = query;
  const types = (query.qv_order_types ?? query.qv_order_type ?? '').split(',').filter(Boolean);
  // A filter that is absent lets every bot through. Any status but "running" asks for bots that
  // have ended, and a base without a quote, or the reverse, is ignored. The exchange is judged
  // from the query alone, so another exchange gives an empty list.
  return ({ isRunning, origin, markets }) =>
    (!status || isRunning === (status === 'running')) &&
    (!exchange || isZorvik(exchange)) &&
    (!(base && quote) || markets.some(({ symbol }) => symbol === `${base}/${quote}`)) &&
    (!copyType || origin.copyType === copyType) &&
    (types.length === 0 || types.includes(origin.type));
}

function runningBots(trading: Trading, userId: string): Bot[] {
  return trading.botsOf(userId).filter(({ isRunning }) => isRunning);
}

/**
 * Only types that occur become keys, so counts made from this leave other types out and don't show
 * 0. The defaults of `[]` in the callers are for the type checker, which sees each group as
 * optional.
 */
function groupByType(list: readonly Bot[]) {
  return Object.groupBy(list, ({ origin }) => origin.type);
}

function countsOf(list: readonly Bot[]) {
  return Object.entries(groupByType(list)).map(([type, each = []]) => ({ qv_order_type: type, num: each.length }));
}

function sumOf(amounts: readonly SafeDecimal[]): string {
  return SafeDecimal.sum(amounts).toFixed(8);
}
