/*
 * Creates bots for named people and publishes them so that others can copy them, and closes a bot
 * on command. A request is read into wishes, or the built-in list takes its place. Each wish then
 * goes through the same steps: find owner, kind and market, create the bot, and hand it to the
 * trading's copies. Only after all are published do they get their activity.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { CommandRefused, type Exchange } from '../exchange';
import { beginTalk, enliven } from '../feed/neighbours';
import { isRecord, recordField, textField, UnfitField } from '../fields';
import { personNamed } from '../people';
import type { Service } from '../service';
import type { Bot } from '../trading/bots/Bot';
import { kindOf } from '../trading/bots/kinds';
import type { Body } from '../trading/bots/request';
import type { PublishedBot } from '../trading/copies';
import { tradingOf } from '../trading/current';
import { createBot } from './accountCommands';

interface Wish {
  /** Name of the bot's owner. */
  readonly maker: string;
  readonly name: string;
  readonly type: ExchangeOrderType;
  readonly symbol: string;
  /** Days for which the bot has run. */
  readonly days: number;
  /**
   * Kept as text until it is published, where it becomes a SafeDecimal, so no binary rounding gets
   * in.
   */
  readonly ratio: string;
  readonly isHidden?: boolean;
  readonly params?: Body;
  readonly promotion?: PublishedBot['promotion'];
}

const { gridV4, enhanced_aip } = ExchangeOrderType;
const GARDENER = 'Grid Gardener';
const STEADY = 'Slow and Steady';
const RESEARCH = 'Zorvik Research';

/** Bots that people can copy when the exchange starts. */
const USUAL: readonly Wish[] = [
  { maker: STEADY, name: 'A little bitcoin every day', type: enhanced_aip, symbol: 'BTC/USDT', days: 60, ratio: '0' },
  { maker: STEADY, name: 'Ether, with rewards', type: enhanced_aip, symbol: 'ETH/USDT', days: 25, ratio: '0' },
  { maker: GARDENER, name: 'Trial bed', type: gridV4, symbol: 'DOGE/USDT', days: 0, ratio: '0.05' },
  { maker: GARDENER, name: 'Secret garden', type: gridV4, symbol: 'SOL/USDT', days: 12, ratio: '0.2', isHidden: true },
  { maker: RESEARCH, name: 'Ether between the hedges', type: gridV4, symbol: 'ETH/USDT', days: 20, ratio: '0.1' },
  {
    maker: GARDENER,
    name: 'Evergreen bitcoin',
    type: gridV4,
    symbol: 'BTC/USDT',
    days: 30,
    ratio: '0.1',
    promotion: {
      guides: ['Trades bitcoin in a wide range, so it rests less often.'],
      footer: {
        type: 'custom_footer',
        title: 'New to grids?',
        content: 'See which bots there are.',
        uri: { page: 'CreateBot', page_type: 'app' },
      },
    },
  },
];

/**
 * The command `copyBots` lets people show their bots to others: `{bots: [{maker, name, type, symbol, days, ratio,
 * isHidden, params, promotion}]}`, or without a list a handful of them. `endBot` stops one: `{bot, note}`.
 */
export const publishedBots: Service = (_routes, exchange) => {
  exchange.command('copyBots', ({ bots }) => {
    // Anything but a list is refused, while a missing one is allowed and stands for the usual
    // bots.
    if (bots !== undefined && !Array.isArray(bots)) throw new UnfitField('bots', 'a list');
    // Entries that aren't records are dropped silently. An empty list stays empty and publishes
    // nothing, since only a missing one falls back to the usual bots.
    const wishes = bots?.filter(isRecord).map(readWish) ?? USUAL;
    const published = wishes.map((wish) => publish(exchange, wish));
    for (const each of published) {
      // Talk begins only around the usual bots; those that a caller lists are just enlivened.
      if (!bots) beginTalk(exchange, each);
      enliven(exchange, each);
    }
    return { ids: published.map(({ bot }) => bot.origin.id) };
  });
  exchange.command('endBot', (body) => {
    const id = textField(body, 'bot');
    // The search covers the bots of all users, because the command names no owner.
    const bot = tradingOf(exchange)
      .allBots()
      .find(({ origin }) => origin.id === id);
    if (!bot) throw new CommandRefused('There is no such bot');
    // The note is optional, and one that isn't text counts as empty instead of being refused.
    const note = typeof body.note === 'string' ? body.note : '';
    bot.close({ reason: OrderClosedReason.userCancel, intoEarnCoin: true, note });
    return {};
  });
};

/**
 * Fills each field that the caller leaves out, so an empty record is a valid wish: a grid on
 * BTC/USDT that is 3 days old with a ratio of 0.1. The type is cast without a check here; publish
 * refuses one for which there is no kind or market.
 */
function readWish(body: Body): Wish {
  // Only a missing field gets the usual word. One that is present goes through textField, which
  // judges it.
  const word = (name: string, usual: string) => (body[name] === undefined ? usual : textField(body, name));
  return {
    maker: word('maker', GARDENER),
    name: word('name', 'A bot to copy'),
    type: word('type', gridV4) as ExchangeOrderType,
    symbol: word('symbol', 'BTC/USDT'),
    days: Number(body.days ?? 3),
    ratio: word('ratio', '0.1'),
    isHidden: body.isHidden === true,
    params: body.params === undefined ? {} : recordField(body, 'params'),
    promotion: body.promotion === undefined ? undefined : recordField(body, 'promotion'),
  };
}

/**
 * Makes one bot and offers it for copying. Kind and market are checked before anything is created,
 * so a wish that doesn't fit leaves no bot behind.
 */
function publish(
  exchange: Exchange,
  { maker, name, type, symbol, days, ratio, isHidden = false, params, promotion }: Wish,
): PublishedBot {
  const trading = tradingOf(exchange);
  const owner = personNamed(exchange, maker);
  const kind = kindOf(type);
  const market = trading.market(symbol);
  if (!kind || !market) throw new CommandRefused(`There is no ${type} for ${symbol}`);
  // The bot is made inside a callback, so it comes out through this list instead of a return
  // value.
  const made: Bot[] = [];
  const make = () => made.push(createBot(trading, owner, kind, type, market, params ?? {}));
  // A bot with an age is created within relive, which gets the owner and the span to go through;
  // with 0 days it is created right away. The list is read straight afterwards, so the callback
  // has to run before relive returns.
  if (days > 0) trading.relive(owner.userId, days * DAY, make);
  else make();
  const [bot] = made;
  // The list is still empty if the callback never ran, and then there is nothing to publish.
  if (!bot) throw new CommandRefused('The bot was not made');
  return trading.copies.publish(bot, { name, ratio: new SafeDecimal(ratio), isHidden, tags: tagsOf(type), promotion });
}

/**
 * Only two sets of tags exist: one for recurring purchases and one for everything else, so a
 * further type would be described as a grid. In each set the first tag is the main one.
 */
const tagsOf = (type: ExchangeOrderType) =>
  type === enhanced_aip
    ? [
        { title: 'Low effort', content: 'It buys for the same amount again and again.', is_main: true },
        {
          title: 'Long term',
          content: 'It never sells by itself. A falling price means a loss until it recovers.',
          is_main: false,
        },
      ]
    : [
        {
          title: 'Sideways markets',
          content: 'It earns while the price moves up and down in its range.',
          is_main: true,
        },
        { title: 'Medium risk', content: 'Outside its range it waits, and you can lose money.', is_main: false },
      ];
