/*
 * Turns the state of the simulated exchange into the short-keyed records that websocket
 * subscribers get. Each channel function takes the subscribed items and returns a closure; every
 * call of it reads the present state and hands back the frames to send. What was already sent
 * lives in that closure, so subscribers don't affect one another, but each must keep its own
 * stream and call it repeatedly. Most channels compare states through `news` and pack their
 * records with `inOneFrame`; trades and candles instead remember the time of the last call.
 */
import { KLINE_INTERVALS, SubscribeEventType } from '@/lib/quotation/wire';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { candles, SECONDS } from './candles';
import { nextFundingRate, nextFundingTime } from './funding';
import type { Instrument } from './instruments';
import type { Market } from './markets';
import { noise } from './noise';
import type { Level } from './quotes';
import { tradesAfter } from './tape';
import { amountText, priceText } from './tickers';
import type { Trading } from './trading';

/**
 * What a subscriber asks for. The values are unknown, so each use checks or converts them first.
 */
type Item = Readonly<Record<string, unknown>>;

/**
 * Returns the next frames for a subscriber: one with everything at the first call, afterwards what has changed. As on a
 * busy exchange, some frames tell nothing new, and trades come one by one, now and then later than those that followed.
 */
export type Stream = () => unknown[][];

const FIRST_TRADES = 50;
const MOST_TRADES = 100;
const USUAL_LEVELS = 20;
/**
 * Bounds the time that a single call can look back, counted in candles of the interval asked for.
 */
const MOST_CANDLES = 500;
/** Part of the records that are sent again unchanged; `LATE` is the part of the trades that come late. */
const REPEATED = 0.02;
const LATE = 0.15;

/** Channels of the market data websocket. An item that names no coins stands for the whole exchange. */
export const STREAMS: Readonly<Record<string, (trading: Trading, items: readonly Item[]) => Stream>> = {
  [SubscribeEventType.ticker]: tickers,
  [SubscribeEventType.odbGroup]: orderBooks,
  [SubscribeEventType.trade]: trades,
  [SubscribeEventType.kline]: klines,
  [SubscribeEventType.markPrice]: markPrices,
  [SubscribeEventType.fIndex]: futuresIndexes,
};

function tickers(trading: Trading, items: readonly Item[]): Stream {
  // Lives as long as the subscription. Only a new price makes a ticker due: a change of volume,
  // high or low alone waits for the next price change or a chance repeat.
  const isNew = news<Instrument>();
  return inOneFrame(() =>
    wanted(trading, items)
      .filter((instrument) => isNew(instrument, trading.matching.price(instrument.market)))
      .map((instrument) => tickerRecord(trading, instrument)),
  );
}

function tickerRecord(trading: Trading, { exchange, base, quote, market }: Instrument) {
  const { price, change, high, low, volume, quoteVolume } = trading.ticker(market);
  return {
    e: exchange,
    n: market.base.name,
    b: base,
    q: quote,
    p: price,
    u: dollarText(trading, market, price),
    c: change,
    tc: change,
    h: high,
    l: low,
    v: volume,
    w: quoteVolume,
  };
}

/** Price of one base coin in dollars. */
export function dollarText(trading: Trading, market: Market, price: string): string {
  // A quote coin worth exactly one dollar needs no conversion, so the text keeps its own decimals.
  // Otherwise a price of "1.5" in a coin worth 2 dollars becomes "3.000000".
  if (market.quote.price === 1) return price;
  return trading.dollarPrice(market.quote.code).mul(price).toFixed(6);
}

function orderBooks(trading: Trading, items: readonly Item[]): Stream {
  const isNew = news<string>();
  return inOneFrame(() =>
    items.flatMap((item) => {
      // An item whose pair isn't found brings no books, and neither does one without a list of
      // precisions. Each entry of that list yields a book of its own, compared under its own key.
      const instrument = instrumentOf(trading, item);
      const precisions = Array.isArray(item.precisions) ? (item.precisions as Item[]) : [];
      if (!instrument) return [];
      const bids = trading.matching.levels(instrument.market, 'buy');
      const asks = trading.matching.levels(instrument.market, 'sell');
      return precisions
        .map(({ precision, limit }) => ({
          e: instrument.exchange,
          b: instrument.base,
          q: instrument.quote,
          ...(precision ? { p: precision } : {}),
          l: limit,
          d: grouped(instrument.market, bids, precision, limit, Math.floor),
          a: grouped(instrument.market, asks, precision, limit, Math.ceil),
        }))
        .filter((book) => isNew(`${book.e}/${book.b}/${book.q}/${book.p}/${book.l}`, JSON.stringify(book)));
    }),
  );
}

/**
 * Joins the levels of an order book into the price steps that the subscriber wants. Prices are rounded away from the
 * book's other side.
 */
function grouped(
  market: Market,
  levels: readonly Level[],
  precision: unknown,
  limit: unknown,
  round: (groups: number) => number,
): [price: string, amount: string][] {
  // Size of a group in price steps. With 2 price decimals, a precision of "0.1" gives 10 steps. A
  // missing or unreadable precision counts as 0 and ends up as 1 step, which leaves the levels as
  // they are.
  const size = Math.max(1, Math.round((Number(precision) || 0) * 10 ** market.priceDecimals));
  const amounts = new Map<number, number>();
  for (const { price, amount } of levels) {
    // With groups of 10, a bid at 1237 goes to 1230 and an ask at 1231 to 1240.
    const group = round(price / size) * size;
    amounts.set(group, (amounts.get(group) ?? 0) + amount);
  }
  // A map keeps the order in which its keys were added, so the best price stays first and the cut
  // drops the levels farthest from it. A limit of 0 or an unreadable one gives the usual number.
  return [...amounts]
    .slice(0, Number(limit) || USUAL_LEVELS)
    .map(([price, amount]) => [priceText(market, price), amountText(market, amount)]);
}

function trades(trading: Trading, items: readonly Item[]): Stream {
  // Time of the previous call; undefined marks the first one, which sends the latest trades
  // together in one frame, even if there are none.
  let told: number | undefined;
  let late: unknown[] = [];
  return () => {
    const now = trading.clock.now();
    const after = told;
    // Set before the trades are read, with the same `now` that ends their span, so that the next
    // call goes on from there.
    told = now;
    const fresh = wanted(trading, items).flatMap(({ base, quote, market }) =>
      tradesAfter(market, trading.matching.trades(market), after ?? 0, now, after ? MOST_TRADES : FIRST_TRADES).map(
        ({ at, price, amount, side }) => ({
          b: base,
          q: quote,
          d: side,
          t: at,
          p: priceText(market, price),
          a: amountText(market, amount),
        }),
      ),
    );
    if (after === undefined) return [fresh];
    // Depends on nothing but the time of the trade, so trades of the same millisecond are late
    // together, and for each subscriber alike.
    const isLate = ({ t }: { t: number }) => noise(t, 1) < LATE;
    // Trades held back by the previous call go out behind the timely ones of this call, thus after
    // trades that are younger. The order matters: `late` must be read here before the next line
    // replaces it.
    const due = [...fresh.filter((trade) => !isLate(trade)), ...late];
    late = fresh.filter(isLate);
    return due.map((trade) => [trade]);
  };
}

function klines(trading: Trading, items: readonly Item[]): Stream {
  // Starts at the moment of subscribing, so the first frame has no older history.
  let told = trading.second();
  return inOneFrame(() => {
    const now = trading.second();
    // Kept aside before the update, because all items of this call must cover the same span.
    const last = told;
    told = now;
    return items.flatMap((item) => {
      const instrument = instrumentOf(trading, item);
      const interval = KLINE_INTERVALS.find((known) => known === item.interval);
      if (!instrument || !interval) return [];
      const { exchange, base, quote, market } = instrument;
      // After a long pause the span is cut: for an interval of 60 seconds it goes back 30,000
      // seconds at most.
      const from = Math.max(last, now - MOST_CANDLES * SECONDS[interval]);
      return candles(market, interval, { from, to: now, now }).map(({ date, open, high, low, close, volume }) => ({
        e: exchange,
        b: base,
        q: quote,
        i: interval,
        t: date,
        o: priceText(market, open),
        h: priceText(market, high),
        l: priceText(market, low),
        c: priceText(market, close),
        v: volume.toFixed(market.amountDecimals),
      }));
    });
  });
}

/** Stream of mark prices. Each frame has all pairs: a missing one counts as a pair without a price. */
function markPrices(trading: Trading, items: readonly Item[]): Stream {
  // The whole list is one thing with one state, hence the empty key below: a change in a single
  // pair sends all pairs again.
  const isNew = news<string>();
  return inOneFrame(() => {
    const records = wanted(trading, items).map((instrument) => {
      const { exchange, base, quote, market } = instrument;
      const { price } = trading.ticker(markOf(instrument));
      const rate = String(nextFundingRate(market, trading.second()));
      return { e: exchange, b: base, q: quote, p: price, i: price, r: rate };
    });
    return isNew('', JSON.stringify(records)) ? records : [];
  });
}

function futuresIndexes(trading: Trading, items: readonly Item[]): Stream {
  // Compares the mark price alone. A new funding rate goes out with the next record but doesn't
  // cause one.
  const isNew = news<Instrument>();
  return inOneFrame(() =>
    wanted(trading, items)
      .filter((instrument) => isNew(instrument, trading.matching.price(markOf(instrument))))
      .map((instrument) => {
        const { base, quote, market } = instrument;
        const { price } = trading.ticker(markOf(instrument));
        return {
          b: base,
          q: quote,
          ip: price,
          mp: price,
          im: '0.01',
          nfr: String(nextFundingRate(market, trading.second())),
          nft: nextFundingTime(trading.second()),
          t: trading.clock.now(),
        };
      }),
  );
}

/**
 * Pairs without a market for their mark price use the price of their own market.
 */
const markOf = ({ mark, market }: Instrument): Market => mark ?? market;

/**
 * The set keeps a pair from being sent twice when items overlap, say one that names it and one for
 * the whole exchange. An item that names an unknown coin is skipped and doesn't widen to the whole
 * exchange.
 */
function wanted(trading: Trading, items: readonly Item[]): Instrument[] {
  const found = new Set<Instrument>();
  for (const item of items) {
    const one = instrumentOf(trading, item);
    if (one) found.add(one);
    else if (!item.base && !item.quote) for (const each of trading.instruments.all(exchangeOf(item))) found.add(each);
  }
  return [...found];
}

function instrumentOf(trading: Trading, item: Item): Instrument | undefined {
  return trading.instruments.find(exchangeOf(item), String(item.base ?? ''), String(item.quote ?? ''));
}

/**
 * The `market` of an item is the name of an exchange, not a `Market`; without one the default
 * exchange counts.
 */
function exchangeOf({ market }: Item): string {
  return typeof market === 'string' && market ? market : ExchangeID.VURUDUZ2;
}

/**
 * No records means no frame at all, rather than an empty one.
 */
function inOneFrame(read: () => unknown[]): Stream {
  return () => {
    const records = read();
    return records.length > 0 ? [records] : [];
  };
}

/**
 * Makes a function that tells whether the state of a thing differs from the state that was sent before. Now and then
 * the function reports an unchanged state as new.
 */
function news<Thing>(): (thing: Thing, state: string | number) => boolean {
  // Things are compared by identity, so objects used as keys must be the same ones at each call. A
  // thing not seen before has no state here and therefore counts as new.
  const told = new Map<Thing, string | number>();
  let asked = 0;
  return (thing, state) => {
    // The counter gives each unchanged state a fresh draw, yet the same series of questions always
    // gets the same answers.
    if (told.get(thing) === state) return noise(++asked, 2) < REPEATED;
    told.set(thing, state);
    return true;
  };
}
