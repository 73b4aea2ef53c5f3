import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Account } from '../accounts';
import { CommandRefused } from '../exchange';
import { amountsField, recordField, textField, UnfitField, wholeNumber } from '../fields';
import { Refusal, type Service } from '../service';
import { type Bot, TRANSFER_ENDS, type TransferEnd } from '../trading/bots/Bot';
import type { BotKind } from '../trading/bots/BotKind';
import { kindOf } from '../trading/bots/kinds';
import type { Body } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';
import { type Order, type OrderRequest, paidCoinOf } from '../trading/orders';
import type { Trading } from '../trading/trading';

const USUAL_DAYS = 7;
const USUAL_SYMBOLS = ['BTC/USDT', 'ETH/USDT', 'SOL/USDT', 'ETH/BTC', 'DOGE/USDT'];
type Fate = 'running' | 'closed' | 'failed';
/** Worth of an order, in US dollars. */
const ORDER_VALUE = 250;

/**
 * Commands that give an account coins, orders and bots, running and closed. The coins for orders and bots are paid in.
 * They began within the last days, and went on since then at the prices of that time.
 */
export const accountCommands: Service = (_routes, exchange) => {
  exchange.command('deposits', (body) => {
    const { userId } = exchange.accountFor(body);
    if (![undefined, 'futures'].includes(body.pocket as undefined)) throw new UnfitField('pocket', '"futures"');
    tradingOf(exchange).payIn(userId, amountsField(body, 'balances'), body.pocket as 'futures' | undefined);
    return {};
  });

  exchange.command('bots', (body) => {
    const owner = exchange.accountFor(body);
    const type = body.type === undefined ? ExchangeOrderType.gridV4 : textField(body, 'type');
    const kind = kindOf(type);
    if (!kind) throw new UnfitField('type', 'a type of bots that is offered');
    const params = body.params === undefined ? {} : recordField(body, 'params');
    const trading = tradingOf(exchange);
    const make = (market: Market) => createBot(trading, owner, kind, type as ExchangeOrderType, market, params);
    const { running, closed, failed } = fillPast(trading, owner, body, 'running', (market, life) => {
      const bot = make(market);
      if (life === 0) bot.close({ reason: OrderClosedReason.notEnoughBalanceWhenLock });
      else if (life !== undefined) trading.clock.after(life, () => close(bot));
      return bot;
    });
    const ids = (list: readonly Bot[]) => list.map(({ origin }) => origin.id);
    return { running: ids(running), closed: ids(closed), failed: ids(failed) };
  });

  exchange.command('transfers', (body) => {
    const { userId } = exchange.accountFor(body);
    const end = TRANSFER_ENDS.find((word) => word === body.end);
    if (!end) throw new UnfitField('end', TRANSFER_ENDS.join(', '));
    const times = body.times === undefined ? 1 : wholeNumber(body, 'times', 1);
    const { transferEnds } = tradingOf(exchange);
    transferEnds.set(userId, [...(transferEnds.get(userId) ?? []), ...Array<TransferEnd>(times).fill(end)]);
    return {};
  });

  /** Makes orders. `at` has times (ms) at which one order each was filled, in place of a number of them. */
  exchange.command('orders', (body) => {
    const owner = exchange.accountFor(body);
    const trading = tradingOf(exchange);
    if (Array.isArray(body.at)) {
      const [market] = readMarkets(trading, body) as [Market];
      for (const at of body.at.map(Number)) {
        trading.relive(owner.userId, exchange.clock.now() - at, () => buyNow(trading, owner.userId, market));
      }
      return {};
    }
    let count = 0;
    const { running, closed } = fillPast(trading, owner, body, 'open', (market, life) =>
      placeOrder(trading, owner.userId, market, count++, life !== undefined),
    );
    return { open: running.map(({ id }) => String(id)), closed: closed.map(({ id }) => String(id)) };
  });
};

/**
 * Makes the running, closed and failed orders or bots that a command asks for, spread over the past days that it names.
 * `make` gets the lifetime (ms) of each: `undefined` for a running one, 0 for a failed one.
 */
function fillPast<Thing>(
  trading: Trading,
  { userId }: Account,
  body: Body,
  runningName: string,
  make: (market: Market, life?: number) => Thing,
): Record<Fate, Thing[]> {
  const count = (name: string, usual = 0) => (body[name] === undefined ? usual : wholeNumber(body, name));
  const wanted = { running: count(runningName), closed: count('closed'), failed: count('failed') };
  const span = Math.max(1, count('days', USUAL_DAYS)) * DAY;
  const markets = readMarkets(trading, body);
  const made: Record<Fate, Thing[]> = { running: [], closed: [], failed: [] };
  const lives = (step: number): Record<Fate, number | undefined> => ({ running: undefined, closed: step, failed: 0 });
  const failures: unknown[] = [];
  trading.relive(userId, span, () => {
    for (const name of ['running', 'closed', 'failed'] as const) {
      const step = span / (wanted[name] + 1);
      for (let index = 0; index < wanted[name]; index++) {
        const market = markets[index % markets.length] as Market;
        trading.clock.after(Math.round(step * (index + 0.5)), () => {
          try {
            made[name].push(make(market, lives(step)[name]));
          } catch (error) {
            failures.push(error);
          }
        });
      }
    }
  });
  const [failure] = failures;
  if (failure instanceof Refusal) throw new CommandRefused(failure.message);
  if (failure) throw failure;
  return made;
}

function readMarkets(trading: Trading, { symbols = USUAL_SYMBOLS }: Body): Market[] {
  if (!Array.isArray(symbols) || symbols.length === 0) throw new UnfitField('symbols', 'a list like ["BTC/USDT"]');
  return symbols.map((symbol) => {
    const market = trading.market(String(symbol));
    if (!market) throw new CommandRefused(`${symbol} isn't traded here`);
    return market;
  });
}

export function createBot(
  trading: Trading,
  owner: Account,
  kind: BotKind,
  type: ExchangeOrderType,
  { base, quote }: Market,
  params: Body,
): Bot {
  const { request, coins } = kind.example(trading, { base: base.code, quote: quote.code }, type);
  trading.payIn(owner.userId, coins);
  return trading.createBot(kind, owner, type, { ...request, ...params });
}

function close(bot: Bot): void {
  if (bot.isRunning) bot.close({ reason: OrderClosedReason.userCancel, intoEarnCoin: true });
}

/** Buys at whatever price the book asks. */
function buyNow(trading: Trading, userId: string, market: Market): void {
  const spending = new SafeDecimal(ORDER_VALUE).div(trading.dollarPrice(market.quote.code)).toDP(8);
  trading.payIn(userId, { [market.quote.code]: String(spending) });
  trading.matching.place({ market, account: userId, userId, side: 'buy', spending });
}

/** Places an order: every other one buys, the rest sell. Some of the closed orders are canceled ones. */
function placeOrder(trading: Trading, userId: string, market: Market, index: number, isClosed: boolean): Order {
  const side = index % 2 === 0 ? 'buy' : 'sell';
  const isCanceled = isClosed && index % 4 === 3;
  const price = trading.matching.price(market);
  // An order that has to stay open is far from the price, whichever way the price went since then. An order that has to
  // be filled is filled at once, as the price may never come back.
  const away = isClosed && !isCanceled ? -0.01 : 0.4 + 0.01 * index;
  const limit = Math.max(1, Math.round(price * (side === 'buy' ? 1 / (1 + away) : 1 + away)));
  const request: OrderRequest = {
    market,
    account: userId,
    userId,
    side,
    price: limit,
    amount: Math.max(1, Math.ceil((ORDER_VALUE / market.base.price) * 10 ** market.amountDecimals)),
  };
  const needs = trading.matching.need(request);
  trading.payIn(userId, { [paidCoinOf(request)]: needs.toString() });
  const order = trading.matching.place(request);
  if (isCanceled) trading.clock.after(DAY / 24, () => trading.matching.cancel(order));
  return order;
}
