import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { priceKey } from '@/lib/trade/profit/livePrices';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import type { WireBotRecord } from '@/lib/trade/wireRecords';

const BOTS = 100;
const TICKS = 300;

/** Calls `onCopy` whenever the record is copied: a copy has to list the record's keys. */
function countCopies<T extends object>(record: T, onCopy: () => void): T {
  return new Proxy(record, {
    ownKeys(target) {
      onCopy();
      return Reflect.ownKeys(target);
    },
  });
}

/** Figures of 100 bots of mixed types whose prices move at every tick. */
export async function profitFigures(): Promise<Record<string, number>> {
  const records = Object.values(SERVER_BOTS);
  const bots: ExchangeOrder[] = [];
  while (bots.length < BOTS) {
    const bot = convertToExchangeOrder(structuredClone(records[bots.length % records.length]));
    if (!bot) throw new Error('A bot of the benchmark has no order model');
    bots.push(bot);
  }

  const tick = (orders: ExchangeOrder[], price: number) => {
    const tickers = [
      { exchange: 'zorvik.v2', base: 'BTC', quote: 'USDT', latest: price },
      { exchange: 'zorvik.v2', base: 'ETH', quote: 'USDT', latest: price / 24 },
      { exchange: 'zorvik.rozarid.swap', base: 'BTC', quote: 'USDT', latest: price + 12.5 },
    ];
    const prices = new Map(tickers.map((ticker) => [priceKey({ ...ticker, market: ticker.exchange }), ticker]));
    return orders.map((order) => profitOf(atPrices(order, prices)));
  };

  for (let n = 0; n < TICKS; n += 1) tick(bots, 60000 + n * 0.37);
  const times: number[] = [];
  for (let n = 0; n < TICKS; n += 1) {
    const start = performance.now();
    tick(bots, 61000 + n * 0.37);
    times.push(performance.now() - start);
  }
  times.sort((a, b) => a - b);

  let copies = 0;
  const onCopy = () => {
    copies += 1;
  };
  const watched = bots.map((bot) => {
    const record = bot.originOrderData as WireBotRecord;
    const qv_order_data = countCopies(record.qv_order_data ?? {}, onCopy);
    return { ...bot, originOrderData: countCopies({ ...record, qv_order_data }, onCopy) } as ExchangeOrder;
  });
  tick(watched, 62000.01);

  return {
    // Microseconds that the new figures of one bot take at a price, the median of all ticks.
    profitTickUs: ((times[TICKS / 2] ?? 0) * 1000) / BOTS,
    // Copies of whole server records made at one price for all bots: a card copies figures only.
    profitTickCopies: copies,
  };
}
