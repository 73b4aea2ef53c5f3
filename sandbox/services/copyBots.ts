/*
 * Answers the public pages about bots that people can copy: a list to discover them, a ranking by
 * return, single bots, their history and their copiers. Requests read a published bot from the
 * current trading state, work out its figures at that moment and store nothing. `recordOf` makes
 * the card that the list, the ranking and the single bot share, while `overviewOf` adds returns,
 * which rest on `returnOf`, `ageOf` and `returnOver`. What a bot can tell depends on its class:
 * grids, recurring buys and other bots give different settings and figures. Hidden settings are
 * left out of cards and refused when asked for directly.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  BotOrderStatus,
  COPY_TRADE_PATHS,
  CopyTradeInvestmentRankingType,
  OrderFeedAction,
  RobotProfitFilterTimeType,
  type WireBotOverview,
  type WireCopier,
  type WireCopyBot,
  type WireCopyBotPage,
  type WireCopyParams,
  type WireRankedBot,
  type WireStatisticPoint,
} from '@/lib/trade/wireCopyTrade';
import type { Account } from '../accounts';
import { deedsOf } from '../feed/deeds';
import { feedOf } from '../feed/Feed';
import { deedRecord } from '../feed/records';
import { tokenPage, wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { type Bot, UNKNOWN_BOT } from '../trading/bots/Bot';
import { priceAt } from '../trading/bots/history';
import type { PairBot } from '../trading/bots/PairBot';
import { RecurringBuy } from '../trading/bots/recurringBuy/RecurringBuy';
import { written } from '../trading/bots/spotGrid/gridData';
import { ladder, leastInvestment } from '../trading/bots/spotGrid/ladder';
import { RangeGrid } from '../trading/bots/spotGrid/RangeGrid';
import type { PublishedBot } from '../trading/copies';
import { tradingOf } from '../trading/current';
import { viewerOf } from '../viewer';

const YEAR_DAYS = 365;
const PAGE = 10;
/** Number of the latest actions that stand on a bot's card. */
const DEEDS = 5;
/**
 * Stands for the return of a bot with nothing invested, where a division would have no meaning.
 */
const NOTHING = new SafeDecimal(0);

/** Bots that people can copy, as they are shown: with their makers, settings, returns and copies. */
export const copyBots: Service = (routes, exchange) => {
  const service = servicePath('kolTApi');
  // A function, not a value, so that each request reads the trading state that is current then
  // instead of one kept from setup.
  const copies = () => tradingOf(exchange).copies;

  // Shared by the routes for one bot. An unknown id ends the request with a refusal, so callers
  // needn't test for undefined; the list of copiers looks bots up itself and answers with an empty
  // page instead.
  const find = ({ query }: Call): PublishedBot => {
    const published = copies().byId(query.qv_order_id);
    if (published) return published;
    throw new Refusal(UNKNOWN_BOT, 'Nobody shows this bot');
  };

  // The card depends on who looks. Without a viewer no copy matches, so `is_copy_trade` is false
  // and the maker's full share of profit is shown.
  const recordOf = (published: PublishedBot, viewer: Account | undefined): WireCopyBot => {
    const { bot, name, ratio, isHidden, tags, settings } = published;
    const { origin, market } = bot;
    const maker = exchange.accounts.byId(origin.userId);
    const own = copies().copiesOf(published);
    // The least investment is rounded up to cents, as rounding down would show a sum that is too
    // small to copy with: 10.001 becomes "10.01". `params` stays undefined for hidden settings,
    // and `parameter_hidden` tells the app why.
    return {
      qv_order_id: origin.id,
      qv_order_type: origin.type,
      bot_name: name,
      order_status: bot.isRunning ? BotOrderStatus.open : BotOrderStatus.close,
      is_copy_trade: own.some((copy) => copy.origin.userId === viewer?.userId),
      user_id: origin.userId,
      nick_name: maker?.nickname ?? '',
      avatar: maker?.picture ?? '',
      investment_token: market.quote.code,
      invest_min: leastOf(published).toFixed(2, SafeDecimal.ROUND_UP),
      precision: 2,
      price_limit: bot instanceof RecurringBuy,
      // Nobody pays a part of their profit to themselves.
      shared_ration: origin.userId === viewer?.userId ? '0' : ratio.toString(),
      parameter_hidden: isHidden,
      bot_tag: [...tags],
      base_list: [market.base.code],
      is_top: settings.has('bot_push_top'),
      is_hidden: settings.has('bot_push_hide'),
      is_push_homepage: settings.has('new_home_kol_trading_bot_push'),
      order_create_time: bot.createdAt,
      order_end_time: bot.closedAt,
      end_feed_content: bot.closeNote,
      banner_info: published.promotion?.banner_info,
      invest_num: own.length,
      invest_num_amount: SafeDecimal.sum(own.map((copy) => copy.invested())).toFixed(2),
      params: isHidden ? undefined : paramsOf(bot as PairBot),
    };
  };

  /** Number of posts about a bot, and the latest actions with it. */
  const talkOf = (published: PublishedBot, viewer: Account | undefined) => ({
    discuss_count: feedOf(exchange).about(published).length,
    feed_list: deedsOf(published, copies())
      .filter(({ action }) => action !== OrderFeedAction.create)
      .slice(-DEEDS)
      .map((deed) => deedRecord(exchange, deed, viewer)),
  });

  routes.get(service + COPY_TRADE_PATHS.discover, (call): WireCopyBotPage => {
    const viewer = viewerOf(exchange, call);
    const running = copies()
      .shown()
      .filter(({ bot }) => bot.isRunning);
    // A limit that comes out as 0 falls back to the usual page size.
    const size = wholeNumberOf(call.query.limit) || PAGE;
    // The rows pass through unchanged because they are needed twice below: for the cards and for
    // the overviews.
    const { results, next_page_token } = tokenPage(running, call.query.next_page_token, size, (each) => each);
    return {
      list: results.map((each) => ({
        type: 'trading_bot',
        data: { ...recordOf(each, viewer), ...talkOf(each, viewer), ...each.promotion },
      })),
      // The list may come before the figures of all of its bots.
      overview: results.slice(0, -1).map((each) => ({ qv_order_id: each.bot.origin.id, overview: overviewOf(each) })),
      next_page_token: next_page_token || null,
    };
  });

  routes.get(service + COPY_TRADE_PATHS.ranking, (call) => {
    const viewer = viewerOf(exchange, call);
    // Any period other than 24 hours, a missing one too, is ranked over seven days.
    const days = call.query.rota_period === RobotProfitFilterTimeType['24H'] ? 1 : 7;
    const { token: coin } = call.query;
    // Bots too young for the period are ranked by the return of their whole life instead of being
    // dropped. `filter` and `map` make new arrays, so the sort doesn't reorder the list that
    // `shown()` gave. The highest return comes first.
    const ranked = copies()
      .shown()
      .filter(({ bot }) => bot.isRunning && (!coin || bot.market.base.code === coin))
      .map((each) => ({ each, rota: returnOver(each, days) ?? returnOf(each) }))
      .sort((one, other) => other.rota.comparedTo(one.rota));
    const { results, next_page_token } = tokenPage(
      ranked,
      call.query.next_page_token,
      wholeNumberOf(call.query.limit) || PAGE,
      ({ each, rota }): WireRankedBot => ({ ...recordOf(each, viewer), rota: rate(rota) }),
    );
    return { list: results, next_page_token };
  });

  routes.get(service + COPY_TRADE_PATHS.bot, (call) => recordOf(find(call), viewerOf(exchange, call)));
  routes.get(service + COPY_TRADE_PATHS.order, (call) => {
    const { bot, isHidden } = find(call);
    // Hidden settings get the same code as an unknown bot. The card leaves `params` out for the
    // same bots, so both places must keep to `isHidden`.
    if (isHidden) throw new Refusal(UNKNOWN_BOT, 'Its settings are hidden');
    // Takes the owner's id, key and note out of the record, since this route answers people other
    // than the owner. A new private field of `record()` must be added here too.
    const { user_id, key_id, note, ...record } = bot.record();
    return record;
  });
  routes.get(service + COPY_TRADE_PATHS.overview, (call) => overviewOf(find(call)));
  routes.get(service + COPY_TRADE_PATHS.history, (call): WireStatisticPoint[] => {
    const published = find(call);
    const days = wholeNumberOf(call.query.period);
    // Without a period `since` is 0, which lets the whole history through. With a period of 7 it
    // is the moment exactly seven days before now, not the start of a day.
    const since = days ? exchange.clock.now() - days * DAY : 0;
    return published.bot
      .history()
      .filter(({ timestamp }) => Number(timestamp) >= since)
      .map(({ timestamp, balance = '0', investment = '0' }) => ({
        timestamp,
        invest_num: copies().copiesOf(published).length,
        balance,
        investment,
      }));
  });

  routes.get(service + COPY_TRADE_PATHS.copiers, (call) => {
    const published = copies().byId(call.query.copy_from);
    // The spread makes a new array, because the sort below works in place and would otherwise
    // reorder the list that `copiesOf` returned. An unknown bot has no copiers rather than being
    // an error.
    const all = published ? [...copies().copiesOf(published)] : [];
    const isByProfit = call.query.rank_type === CopyTradeInvestmentRankingType.profit_rank;
    // One function gives both the order and the `total` that is shown, so the figures on the page
    // always match their ranking. Rank types other than profit rank by the money invested.
    const totalOf = (copy: Bot) => (isByProfit ? copy.profit() : copy.invested());
    const ranked = all.sort((one, other) => totalOf(other).comparedTo(totalOf(one)));
    const { results, next_page_token } = tokenPage(
      ranked,
      call.query.next_page_token,
      wholeNumberOf(call.query.limit) || PAGE,
      (copy): WireCopier => ({
        avatar: '',
        nick_name: exchange.accounts.byId(copy.origin.userId)?.nickname ?? '',
        is_kol: false,
        total: totalOf(copy).toFixed(2),
        investment_token: copy.market.quote.code,
      }),
    );
    return { list: results, next_page_token };
  });

  // Return over the bot's whole life as a fraction: a profit of 5 on 200 invested gives 0.025.
  // This and the helpers below are declared after the routes that use them, which works because
  // the handlers run on requests, after setup has finished.
  const returnOf = ({ bot }: PublishedBot) => (bot.invested().gt(0) ? bot.profit().div(bot.invested()) : NOTHING);
  // Age in days, with fractions. It stops growing once the bot is closed.
  const ageOf = ({ bot }: PublishedBot) => ((bot.closedAt || exchange.clock.now()) - bot.createdAt) / DAY;
  /**
   * Profit of a bot in its last `days`, as a fraction of its worth before them plus everything invested since. Nothing
   * for a bot that hasn't run that long.
   */
  const returnOver = (each: PublishedBot, days: number): SafeDecimal | undefined => {
    if (ageOf(each) < days) return undefined;
    // Profit that the bot had already made when the period began; it is taken off the present
    // profit below and counts as part of the bot's worth.
    const earned = each.bot.profitAt(exchange.clock.now() - days * DAY);
    const worth = each.bot.invested().add(earned);
    // With 1000 invested, a profit of 50 seven days ago and 150 now, the worth is 1050 and the
    // return (150 - 50) / 1050, about 0.095. Losses can bring the worth to zero or below, and then
    // there is no return to tell.
    return worth.gt(0) ? each.bot.profit().sub(earned).div(worth) : undefined;
  };

  const overviewOf = (each: PublishedBot): WireBotOverview => {
    const { bot } = each;
    const age = ageOf(each);
    // Stretches a return to a year in proportion, without compounding: 0.02 in 10 days gives 0.02
    // * 365 / 10 = 0.73. Bots younger than a day get none, as dividing by a small part of a day
    // would blow the figure up.
    const yearly = (part: SafeDecimal) => (age >= 1 ? rate(part.mul(YEAR_DAYS).div(age)) : undefined);
    const week = returnOver(each, 7);
    const month = returnOver(each, 30);
    const pairs = bot instanceof RangeGrid ? bot.work : undefined;
    // `week &&` and `month &&` leave out just the periods that the bot is too young for: a return
    // of zero is still an object, so it is truthy and shown as "0".
    return {
      rota: rate(returnOf(each)),
      apr: yearly(returnOf(each)),
      paired_apr: pairs && yearly(pairs.profit.div(bot.invested())),
      seven_day_ror: week && rate(week),
      thirty_day_ror: month && rate(month),
      paired_count: pairs?.pairs.length,
      average_price: bot instanceof RecurringBuy ? averagePrice(bot) : undefined,
      ath: highestPrice(bot as PairBot),
    };
  };
};

/**
 * Returns go out as fractions, not percentages, with at most six decimal places.
 */
const rate = (part: SafeDecimal): string => part.toDP(6).toString();

function leastOf({ bot }: PublishedBot): SafeDecimal {
  // Bots without a grid need no more than the market's smallest order.
  if (!(bot instanceof RangeGrid)) return new SafeDecimal(bot.market.minCost);
  // The smallest copy of a grid has two prices.
  const price = bot.market.feed.price(Math.floor(bot.now() / 1000));
  // Top, bottom and type stay those of the original; just the number of prices is cut to 2. The
  // feed takes whole seconds while the bot's clock counts milliseconds.
  return leastInvestment(bot.market, ladder({ ...bot.plan.range, row: 2 }), price);
}

/**
 * Settings for the card, by the bot's class. Callers must check `isHidden` first, since nothing
 * here does.
 */
function paramsOf(bot: PairBot): WireCopyParams {
  const pair = { base: bot.market.base.code, quote: bot.market.quote.code };
  if (bot instanceof RecurringBuy) return { ...pair, interval: bot.rules.interval, enable_staking: bot.stakes };
  if (!(bot instanceof RangeGrid)) return pair;
  const { range, earnCoin, trend, profitStop, lossStop } = bot.plan;
  // The plan keeps prices as numbers of the market's ticks: with a tick of 0.01, 6500000 steps are
  // written as "65000".
  const price = (steps: number) => bot.market.tick.mul(steps).toString();
  return {
    ...pair,
    top: price(range.top),
    bottom: price(range.bottom),
    row: range.row,
    grid_type: range.type,
    earn_coin: earnCoin,
    trend,
    open_price: written(bot.initial.price),
    profit_stop: profitStop?.value.toString() ?? '',
    loss_stop: lossStop?.value.toString() ?? '',
  };
}

/**
 * Money spent divided by coins bought, so larger purchases weigh more. Fills are counted in lots:
 * 100 spent on 0.001 and 100 on 0.002 coins give 200 / 0.003 = "66666.67". Before the first fill
 * it is "0", which avoids dividing by zero.
 */
const averagePrice = ({ orders, market }: RecurringBuy): string => {
  const bought = SafeDecimal.sum(orders.map(({ filled }) => market.lot.mul(filled)));
  return bought.gt(0)
    ? SafeDecimal.sum(orders.map(({ cost }) => cost))
        .div(bought)
        .toFixed(2)
    : '0';
};

/**
 * Highest of prices taken once a day, counted back from now, so a peak between two of these
 * moments isn't seen.
 */
function highestPrice(bot: PairBot): string {
  const days = Math.ceil((bot.now() - bot.createdAt) / DAY);
  // One price more than there are days, for both ends: an age of 2.5 days is rounded up to 3 and
  // gives four prices, from now to three days ago. A bot made just now still has one, so `max`
  // never gets an empty list.
  const prices = Array.from({ length: days + 1 }, (_, day) => priceAt(bot.market, bot.now() - day * DAY));
  return SafeDecimal.max(...prices).toString();
}
