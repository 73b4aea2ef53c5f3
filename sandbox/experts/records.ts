/*
 * Turns experts, their posts and their bots into the shapes that go over the wire. Nothing is
 * stored here: each call reads the present accounts, bots and clock, so results change as those
 * do. Posts and signals share one envelope of type, result and timestamp. Totals and balances
 * convert each bot's amounts to dollars before summing them, because bots may have different quote
 * coins.
 */
import { DAY } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  getFeedContentListContentType,
  publishTypeEnum,
  SignalStatus,
  type WireContent,
  type WireExpertBalance,
  type WireExpertRecord,
  type WireSignal,
} from '@/lib/trade/wireExperts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import type { Bot } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';
import { type Experts, expertsOf, type Idea } from './Experts';
import type { Expert } from './usual';

/**
 * Upper limit for the points of one balance series; a longer history is spread more thinly.
 */
const MOST_POINTS = 60;
const NOTHING = new SafeDecimal(0);

/**
 * Types of bots that yield no signals, even if their owner shows orders.
 */
const HIDDEN: readonly string[] = [ExchangeOrderType.twap];

/** An expert with their present name and picture, which may have changed since they became one. */
export const personOf = ({ accounts }: Exchange, expert: Expert) => {
  // An empty nickname or picture counts as absent because of `||` below, so the expert's stored
  // values stand in for it, as they do when there is no account.
  const { nickname = '', picture = '' } = accounts.byId(expert.user_id) ?? {};
  return {
    ...expert,
    display_name: nickname || expert.display_name,
    display_image: picture || expert.display_image,
  };
};

export function ideaContent(exchange: Exchange, idea: Idea, viewer: Account | undefined): WireContent {
  const { id, author, at, title, content, image, extra, order, likes } = idea;
  // Posts outlive the dismissal of their author, so there may be no expert here. The post then
  // carries the bare id and an empty name.
  const expert = expertsOf(exchange).byId(author);
  return {
    type: getFeedContentListContentType.kol_content_info,
    timestamp: at,
    result: {
      content_id: id,
      kol_user_id: author,
      kol_data: expert ? personOf(exchange, expert) : { user_id: author, display_name: '' },
      create_time: at,
      title: title || null,
      content,
      image: image || null,
      extra: extra || null,
      order_params: order ?? null,
      is_like: likes.has(viewer?.userId ?? ''),
      like_number: likes.size,
    },
  };
}

/** Starts and ends of experts' bots, as far as their owners show them. */
export function signalsOf(exchange: Exchange, experts: Experts): WireContent[] {
  // Whether an owner shows orders is read anew each time, so dismissing an expert also removes the
  // signals of their bots. The result follows the order of the bots, start before end, and isn't
  // sorted by time.
  return tradingOf(exchange)
    .allBots()
    .filter(({ origin }) => experts.byId(origin.userId)?.publish_type === publishTypeEnum.postAndShowOrder)
    .filter(({ origin }) => !HIDDEN.includes(origin.type))
    .flatMap((bot) => (bot.isRunning ? [signalOf(bot, false)] : [signalOf(bot, false), signalOf(bot, true)]))
    .map((signal) => ({
      type: getFeedContentListContentType.follow_signal_info,
      result: signal,
      timestamp: Number(signal.signal_time),
    }));
}

/**
 * `isEnd` selects the event that is told, while `status` gives the bot's present state. The start
 * signal of an ended bot therefore has the open action but the status "closed". The suffix of the
 * id keeps both signals of a bot apart.
 */
function signalOf(bot: Bot, isEnd: boolean): WireSignal {
  const { id, type, userId } = bot.origin;
  const data = { ...bot.record().qv_order_data } as Record<string, DecimalInput>;
  // A missing, empty or numeric zero value becomes null; anything else is sent as text.
  const text = (name: string) => (data[name] ? String(data[name]) : null);
  return {
    signal_id: `${id}-${isEnd ? SignalStatus.closed : SignalStatus.open}`,
    user_id: userId,
    qv_order_id: id,
    qv_order_type: type,
    base: bot.market.base.code,
    quote: bot.market.quote.code,
    invest: bot.highestInvestment.toString(),
    invest_coin: bot.market.quote.code,
    profit_rate: isEnd ? rate(bot.profit(), bot.highestInvestment).toString() : null,
    action: isEnd ? SignalStatus.closed : SignalStatus.open,
    status: bot.isRunning ? 'open' : 'closed',
    signal_time: isEnd ? bot.closedAt : bot.createdAt,
    create_time: bot.createdAt,
    close_time: bot.closedAt || null,
    note: bot.note || null,
    close_note: isEnd ? bot.closeNote || null : null,
    condition: text('condition'),
    top: text('top'),
    bottom: text('bottom'),
    open_price: text('open_price'),
    qv_order_data: Array.isArray(data.portfolio) ? { portfolio: data.portfolio } : undefined,
  };
}

/**
 * A fraction, rounded to six places: a profit of 5 on 200 gives 0.025. Without an investment it is
 * zero, which avoids a division by zero.
 */
const rate = (profit: SafeDecimal, invested: SafeDecimal): SafeDecimal =>
  invested.gt(0) ? profit.div(invested).toDP(6) : NOTHING;

/** Earnings of all bots of an expert, also of those that have ended. */
export function recordOf(exchange: Exchange, { user_id: userId, show_statistics }: Expert): WireExpertRecord {
  const trading = tradingOf(exchange);
  const now = exchange.clock.now();
  const bots = trading.botsOf(userId);
  // Uses the present dollar price of the quote coin, also for bots that ended long ago.
  const inDollars = (of: (bot: Bot) => SafeDecimal) =>
    SafeDecimal.sum(bots.map((bot) => of(bot).mul(trading.dollarPrice(bot.market.quote.code))));
  const invested = inDollars((bot) => bot.highestInvestment);
  // `now` takes part in the minimum so that an expert without bots gets a finite start time. The
  // clock counts milliseconds, hence the division by 1000 for the wire.
  return {
    user_id: userId,
    start_timestamp: Math.floor(Math.min(now, ...bots.map(({ createdAt }) => createdAt)) / 1000),
    can_show_detail: show_statistics,
    invest_usdt_value: invested.toNumber(),
    current_usdt_value: invested.add(inDollars((bot) => bot.profit())).toNumber(),
    total_deposit_value: 0,
    total_withdraw_value: 0,
    total_move_in_value: 0,
    total_move_out_value: 0,
    total_commission_in_value: 0,
    total_trading_bot: bots.length,
    running_trading_bot: bots.filter(({ isRunning }) => isRunning).length,
    gain_trading_bot: bots.filter((bot) => bot.profit().gt(0)).length,
    update_timestamp: Math.floor(now / 1000),
  };
}

/** Worth and profit of an expert's bots day by day, oldest first. */
export function balancesOf(exchange: Exchange, { user_id: userId }: Expert): WireExpertBalance[] {
  const trading = tradingOf(exchange);
  const now = exchange.clock.now();
  const bots = trading.botsOf(userId);
  if (!bots.length) return [];
  const dollars = (bot: Bot) => trading.dollarPrice(bot.market.quote.code);
  // The base is the same for all points: it includes bots that have ended and those that started
  // later than a given point. The curve thus moves with profit, not with deposits.
  const invested = SafeDecimal.sum(bots.map((bot) => bot.highestInvestment.mul(dollars(bot))));
  const start = Math.min(...bots.map(({ createdAt }) => createdAt));
  // About one point a day, plus one for the far end. After 2.5 days there are 3 + 1 = 4 points, 20
  // hours apart; after 100 days the limit of 60 applies, and the points lie about 1.7 days apart.
  const count = Math.min(MOST_POINTS, Math.ceil((now - start) / DAY) + 1);
  return Array.from({ length: count }, (_, index) => {
    // The last point is `now` itself, not a computed value, so rounding can't keep running bots
    // from the present profit below.
    const at = index === count - 1 ? now : start + ((now - start) * index) / Math.max(1, count - 1);
    // From its closing time on, a bot keeps its final profit. A running bot has no closing time,
    // so `now` stands in and only the last point takes `profit()`; earlier points ask for the
    // profit at that time.
    const profitOf = (bot: Bot) => (at >= (bot.closedAt || now) ? bot.profit() : bot.profitAt(at));
    const profit = SafeDecimal.sum(bots.map((bot) => profitOf(bot).mul(dollars(bot))));
    return {
      timestamp: Math.floor(at / 1000),
      balance_usdt: invested.add(profit).toNumber(),
      debt_usdt: 0,
      profit_rate: rate(profit, invested).toNumber(),
    };
  });
}
