/*
 * Prepares requests that people send on to the trading service to copy a bot or stop a copy,
 * offers sizes of grids with their least investments, and reports the profit of grids by day.
 * Preparing places no order: the answer names the method, path and payload of the request to send
 * next. `settingsOf` turns the original's plan back into the fields of a new order, and picks the
 * number of grid prices by the money if the user gave none. The daily reports exist twice, for
 * published grids and for a user's own, and share their code through `reportDays`.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { GridStopType, OrderFollowType } from '@/lib/trade/wireBotSettings';
import {
  COPY_TRADE_PATHS,
  OrderFeedAction,
  type WireGridPair,
  type WireGridPreset,
  type WireGridProfit,
  type WirePreparedOrder,
} from '@/lib/trade/wireCopyTrade';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { Account } from '../accounts';
import { noonOf } from '../days';
import { recordField, textField } from '../fields';
import { tokenPage, wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { pairsOfDay, pathOfWeek } from '../trading/bots/advice';
import { UNKNOWN_BOT } from '../trading/bots/Bot';
import { endOf, type Pair } from '../trading/bots/fills';
import { RecurringBuy } from '../trading/bots/recurringBuy/RecurringBuy';
import { decimal } from '../trading/bots/request';
import { stopData } from '../trading/bots/spotGrid/gridData';
import { readRange } from '../trading/bots/spotGrid/gridPlan';
import { isTooNarrow, ladder, leastInvestment } from '../trading/bots/spotGrid/ladder';
import { RangeGrid } from '../trading/bots/spotGrid/RangeGrid';
import type { PublishedBot } from '../trading/copies';
import { tradingOf } from '../trading/current';

const YEAR_DAYS = 365;
const PAGE = 10;
/** Numbers of grid prices that are offered to people with less money than the original has. */
const PRESET_ROWS = [2, 3, 5, 8, 12, 20, 30, 50, 80, 120, 200, 300, 500];
const NOTHING = new SafeDecimal(0);

/** Prepares the orders by which people copy a bot and stop their copies, and reports what grids earned day by day. */
export const copyOrders: Service = (routes, exchange) => {
  const service = servicePath('kolTApi');
  const trade = servicePath('tradeServiceHost');
  const access = { tokens: 'access' } as const;
  // Looks the trading state up at each use, so handlers don't keep an old one.
  const trading = () => tradingOf(exchange);
  /** Changes to a user's next prepared order that the user hasn't agreed to. */
  const surprises = new WeakMap<Account, Readonly<Record<string, unknown>>>();

  /** `{account, changes}`: changes the next prepared order, as a hacked service would. */
  exchange.command('preparedOrders', (body) => {
    // A second command for the same account replaces the first changes; they don't add up.
    surprises.set(exchange.accountFor(body), recordField(body, 'changes'));
    return {};
  });

  routes.post(
    service + COPY_TRADE_PATHS.action,
    ({ account, body }): WirePreparedOrder => {
      const id = textField(body, 'copy_qv_order_id');
      const keyId = textField(body, 'key_id');
      // Stopping needs no published original, just the user's own copy, so it is handled before
      // the lookup below. A copy can thus be stopped after its original has closed.
      if (body.action === OrderFeedAction.close) {
        const { type } = trading().botOf(account.userId, id).origin;
        // Anything but a literal `true` counts as no, so a missing field or the text "true"
        // doesn't convert coins.
        const payload = { convert_into_earn_coin: body.convert_into_earn_coin === true };
        return { method: 'POST', path: `${trade}/orders/${type}/${id}/cancel/`, payload };
      }
      const published = trading().copies.byId(id);
      // One test covers both an id that nobody published and an original that has stopped since
      // the user opened its page.
      if (!published?.bot.isRunning) throw new Refusal(UNKNOWN_BOT, 'This bot can no longer be copied');
      const { type } = published.bot.origin;
      // The order of the spreads matters: the settings come after the fixed fields, and the
      // changes set by command come last, so they win over any field of the same name.
      const payload = {
        exchange: ExchangeID.VURUDUZ2,
        key_id: keyId,
        copy_type: OrderFollowType.copy_trade,
        copy_from: id,
        ...settingsOf(
          published,
          decimal(body, 'amount'),
          wholeNumberOf(String(body.row ?? '')),
          trading().matching.price(published.bot.market),
        ),
        ...surprises.get(account),
      };
      // The changes serve one order. They are removed only after the payload is complete, so a
      // refusal on the way, or a request to stop a copy, leaves them for the next order.
      surprises.delete(account);
      return { method: 'POST', path: `${trade}/orders/${type}/`, payload };
    },
    access,
  );

  // Offers the usual numbers of prices together with the original's own, sorted in: an original
  // with 10 prices puts 10 between 8 and 12. One that is already among them appears once, thanks
  // to the set.
  routes.post(service + COPY_TRADE_PATHS.presets, ({ body }): { list: WireGridPreset[] } => {
    const market = trading().marketOf(body);
    const range = readRange(market, recordField(body, 'qv_order_data'));
    const price = trading().matching.price(market);
    // Numbers of prices beyond the original's are for people who set up a bot of their own.
    const rows = [...new Set([...PRESET_ROWS, range.row])].sort((one, other) => one - other);
    // More prices in the same range lie closer together, so the large numbers drop out first in a
    // narrow range.
    const possible = rows.filter((row) => !isTooNarrow(ladder({ ...range, row })));
    // The week's prices are read once and used for all sizes. The path wants seconds, the clock
    // gives milliseconds.
    const path = pathOfWeek(market, Math.floor(exchange.clock.now() / 1000));
    // The least investment is rounded up to cents so that paying exactly the sum shown is enough.
    return {
      list: possible.map((row) => ({
        row,
        min_quote_total_investment: leastInvestment(market, ladder({ ...range, row }), price).toFixed(
          2,
          SafeDecimal.ROUND_UP,
        ),
        daily_paired_count: Math.round(pairsOfDay(path, ladder({ ...range, row }))),
      })),
    };
  });

  // Accepts the token under either of two names; `page_token` wins if both are given.
  const page = <T>({ query }: Call, all: readonly T[], write: (each: T) => WireGridProfit) =>
    tokenPage(all, query.page_token ?? query.next_page_token, wholeNumberOf(query.limit) || PAGE, write);
  // Adds two routes for one kind of grid: its days with their profits, and the pairs of a single
  // day. `find` decides whose grids can be seen, and `options` whether a token is needed; by
  // default none is.
  const reportDays = (path: string, dayPath: string, find: (call: Call) => RangeGrid, options = {}) => {
    routes.get(
      service + path,
      (call) => {
        const bot = find(call);
        // A pair belongs to the day on which it ended, and that day is named by its noon. A map
        // keeps the order of insertion, so the days follow the order in which the bot gives its
        // pairs.
        const days = Map.groupBy(bot.pairs(false), (pair) => noonOf(call, endOf(pair)));
        const { results, next_page_token } = page(call, [...days], ([timestamp, pairs]) =>
          dayRecord(bot, timestamp, pairs),
        );
        return { records: results, next_page_token };
      },
      options,
    );
    routes.get(
      service + dayPath,
      (call) => {
        const bot = find(call);
        // The asked moment is brought to noon in the same way as the pairs' ends, so both sides
        // can be compared exactly and the moment needn't be noon itself.
        const day = noonOf(call, Number(call.query.day_ts));
        const pairs = bot.pairs(false).filter((pair) => noonOf(call, endOf(pair)) === day);
        const { results, next_page_token } = page(
          call,
          pairs,
          (pair): WireGridPair => ({
            timestamp: endOf(pair),
            profit: profitOf(pair).toString(),
            coin: bot.market.quote.code,
            buy_price: pair.buy?.price.toString(),
            sell_price: pair.sell?.price.toString(),
            fee_in_quote: new SafeDecimal(pair.buy?.fee ?? 0).add(pair.sell?.fee ?? 0).toString(),
          }),
        );
        // The day's profit and `count` come from all its pairs, while `records` holds one page of
        // them, so the totals are the same on each page.
        return { ...dayRecord(bot, day, pairs), count: pairs.length, records: results, next_page_token };
      },
      options,
    );
  };
  // Takes `unknown` so that a missing bot and one of another class end in the same refusal, and
  // callers get a `RangeGrid` without a cast.
  const grid = (bot: unknown): RangeGrid => {
    if (bot instanceof RangeGrid) return bot;
    throw new Refusal(UNKNOWN_BOT, 'There is no such grid');
  };
  reportDays(COPY_TRADE_PATHS.botDays, COPY_TRADE_PATHS.botDay, ({ query }) =>
    grid(trading().copies.byId(query.qv_order_id)?.bot),
  );
  // Own copies are looked up by user as well as by id, which is why these two routes need an
  // access token.
  reportDays(
    COPY_TRADE_PATHS.copyDays,
    COPY_TRADE_PATHS.copyDay,
    ({ account, query }) => grid(trading().botOf(account.userId, query.qv_order_id)),
    access,
  );
};

/** Settings of a copy: those of its original, with as many prices as its money is enough for. */
export function settingsOf(
  { bot }: PublishedBot,
  amount: SafeDecimal,
  row: number,
  price: number,
): Readonly<Record<string, unknown>> {
  const { market } = bot;
  const quote = market.quote.code;
  // For a recurring buy the amount is the price of each purchase, not of the whole, so the total
  // investment is "0". A price limit of zero means none and is left out.
  if (bot instanceof RecurringBuy) {
    const { interval, priceLimit } = bot.rules;
    const coin = {
      base: market.base.code,
      interval: String(interval),
      per_volume: amount.toString(),
      price_limit: priceLimit.gt(0) ? priceLimit.toString() : undefined,
    };
    const qv_order_data = {
      type: bot.origin.type,
      quote_total_investment: '0',
      enable_staking: bot.stakes,
      trigger_time: bot.startAt,
      portfolio: [coin],
    };
    return { qv_order_type: bot.origin.type, quote, qv_order_data };
  }
  if (!(bot instanceof RangeGrid)) throw new Refusal(UNKNOWN_BOT, 'Such bots can only be looked at');
  const { range, earnCoin, trend, condition, profitStop, lossStop, closeModels } = bot.plan;
  // Turns prices from ticks back into decimal text. The whole amount is put in as the quote coin,
  // and a `row` of 0 leaves the choice to `mostRows`. Start condition, stops and closing modes are
  // taken over from the original's plan.
  return {
    base: market.base.code,
    quote,
    type: bot.origin.type,
    top: market.tick.mul(range.top).toString(),
    bottom: market.tick.mul(range.bottom).toString(),
    row: row || mostRows(bot, amount, price),
    grid_type: range.type,
    earn_coin: earnCoin,
    trend,
    open_price: market.tick.mul(price).toString(),
    base_total_investment: '0',
    quote_total_investment: amount.toString(),
    leverage: '1',
    extra_margin: '',
    condition: condition ? market.tick.mul(condition.price).toString() : '',
    condition_direction: condition && String(condition.direction),
    profit_stop_type: GridStopType.price,
    loss_stop_type: GridStopType.price,
    ...stopData('profit_stop', profitStop),
    ...stopData('loss_stop', lossStop),
    ...closeModels,
  };
}

/** Number of prices for people who leave that to the service: the most that their money is enough for. */
function mostRows({ plan: { range }, market }: RangeGrid, amount: SafeDecimal, price: number): number {
  // Ascending and never above the original's own number: an original with 10 prices gives 2, 3, 5,
  // 8, 10.
  const rows = [...PRESET_ROWS.filter((row) => row < range.row), range.row];
  // Searches from the end, so the largest affordable number is found first: if 10 and 8 cost too
  // much and 5 doesn't, it is 5. Money that isn't enough even for the smallest grid still gets 2.
  return rows.findLast((row) => leastInvestment(market, ladder({ ...range, row }), price).lte(amount)) ?? 2;
}

/**
 * What the sale brought less what the purchase cost, both after fees: bought for 100 and sold for
 * 102 with a fee of 0.1 each, the profit is 1.8. A pair that lacks one side has earned nothing
 * yet.
 */
const profitOf = ({ buy, sell }: Pair): SafeDecimal =>
  buy && sell ? sell.cost.sub(sell.fee).sub(buy.cost).sub(buy.fee) : NOTHING;

/**
 * The day's profit, and the same as a yearly fraction of the investment: 2 earned on 1000 gives
 * 0.002 * 365 = 0.73. With nothing invested the yearly figure is left out instead of dividing by
 * zero.
 */
function dayRecord(bot: RangeGrid, timestamp: number, pairs: readonly Pair[]): WireGridProfit {
  const profit = SafeDecimal.sum(pairs.map(profitOf));
  return {
    timestamp,
    profit: profit.toString(),
    coin: bot.market.quote.code,
    api: bot.invested().gt(0) ? profit.div(bot.invested()).mul(YEAR_DAYS).toDP(6).toString() : undefined,
  };
}
