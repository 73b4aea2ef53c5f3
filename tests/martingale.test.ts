/*
 * Checks that the app's forecast of a martingale bot matches what the sandbox exchange does with
 * it. A form is turned into a bot request, sent as an order, and read back as a round with its
 * placed and planned buys. The first group of tests compares both sides with ladders worked out by
 * hand; the second lets prices fall and recover for many forms and checks cost and profit. Bots
 * act only when prices are set and the clock is moved, so each step does both.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { type RoundOrder, roundOrders } from '@/lib/bot-trading/martingale/ladder';
import {
  MartingaleAppProcessor,
  type MartingaleForm,
  roundScale,
} from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { MartingaleAppRequestProcessor } from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import { plannedOrders, readRound, realizedProfit } from '@/lib/bot-trading/martingale/round';
import { $st } from '@/lib/bot-trading/testing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { noise } from '../sandbox/trading/noise';
import { useSandbox } from './sandboxApp';

const FEE = '0.0005';
/** Price at which the market sells when its price is 60000. */
const ASK = '60006';
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let symbol: SymbolRecord;

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: '10000000' });
  await answer(acquireKeyResolver().tradingTokenManager.updateToken());
  SymbolDataProvider.spot.start();
  const found = await answer(SymbolDataProvider.spot.find('BTC/USDT'));
  if (!found) throw new Error("BTC/USDT isn't traded here");
  symbol = found;
});
// Tests move the price, and the ladders worked out by hand hold only for a start at 60000.
beforeEach(() => hold('60000'));
afterAll(() => {
  SymbolDataProvider.stop();
  return sandbox.close();
});

/**
 * The change is spread last and so wins over these defaults: 3000 USDT, three safety orders 2%
 * apart, each after the first 1.5 times as large as the one before.
 */
const formOf = (change: Partial<MartingaleForm>): MartingaleForm => ({
  symbol,
  currentPrice: '60000',
  priceScaleType: 'percentage',
  priceScaleParams: '2',
  takeProfitRatio: '1',
  safetyOrders: '3',
  volume_scale: '1.5',
  amount: { moved: 'text', text: '3000', slider: 0 },
  balance: '10000000',
  supportBook: ['BTC/USDT'],
  ...change,
});

/** Starts the bot that the form describes. */
async function start(form: MartingaleForm): Promise<string> {
  // The form passes through the same two processors as in the app. The 5 seconds on the clock
  // afterwards let the exchange act on the new bot before anyone reads it.
  const bot = MartingaleAppRequestProcessor(MartingaleAppProcessor(form), $st);
  const { orderId } = await answer(api.createOrderObservable({ bot }));
  await wait();
  return orderId;
}

async function roundOf(orderId: string) {
  const [round, { gridOrder }] = await Promise.all([
    answer(api.queryMTGCurrentRound(orderId)),
    answer(api.getQueryGridBasicInfoObservable(orderId, ExchangeOrderType.martingale)),
  ]);
  // Besides catching a missing bot, the check on the type narrows the order to the kind that has
  // exchangeMTGOrder.
  if (!round || gridOrder?.orderType !== ExchangeOrderType.martingale) throw new Error('The bot is gone');
  return { round, bot: gridOrder.exchangeMTGOrder, figures: readRound(round) };
}

/** The buys of the round, the planned ones too, from the highest down. */
async function ladderOf(orderId: string): Promise<[price: number, amount: number][]> {
  // Not all buys need to be at the exchange yet, so the placed ones come first and those still
  // planned follow.
  const { round, bot, figures } = await roundOf(orderId);
  const { buys } = plannedOrders(figures, bot.subType, bot.coins[0], round);
  return [...figures.placedBuys, ...buys].map(({ price, amount }) => [price, amount]);
}

const numbers = (orders: readonly RoundOrder[]) =>
  orders.map(({ price, amount }) => [price.toNumber(), amount.toNumber()]);
const TRACKING: Partial<MartingaleForm> = {
  sub_order_type: 'smart_trade',
  price_scale_trailing_percentage: '0.5',
  take_profit_trailing_percentage: '0.3',
};
/**
 * Each price_scale is a fall in percent from the buy before: 60006 x 0.99 = 59405.94, then x 0.98
 * = 58217.8212. Shares divide money, not coins: one share is 0.007138 x 60006 = 428.32 USDT, so
 * two shares at 59405.94 buy 0.01442.
 */
const rows = [
  { price_scale: '0', shares: '1', tp: '0' },
  { price_scale: '1', shares: '2', tp: '0' },
  { price_scale: '2', shares: '4', tp: '0' },
];

/**
 * Worked out by hand for 3000 USDT and a first buy at 60006. A round is cut into parts of the first buy: its fee of 0.05%
 * stays out, and amounts are cut to 6 decimals.
 */
it.each<[string, Partial<MartingaleForm>, [number, number][]]>([
  [
    // 1 + 0.98 + 1.5 x 0.9604 + 2.25 x 0.941192 = 5.538282 parts of 541.41 USDT
    'each 2% lower',
    {},
    [
      [60006, 0.009022],
      [58805.88, 0.009022],
      [57629.7624, 0.013533],
      [56477.167152, 0.020299],
    ],
  ],
  [
    // 1 + 0.985001 + 1.5 x 0.970003 + 2.25 x 0.955004 = 5.588766 parts of 536.52 USDT
    'each 900 USDT lower',
    { priceScaleType: 'fixed_num', priceScaleParams: '900' },
    [
      [60006, 0.008941],
      [59106, 0.008941],
      [58206, 0.013411],
      [57306, 0.020117],
    ],
  ],
  [
    // 7 shares of 428.36 USDT
    'laid out by hand',
    { priceScaleType: 'custom', priceScaleParams: rows.map(({ tp, ...row }) => row) },
    [
      [60006, 0.007138],
      [59405.94, 0.01442],
      [58217.8212, 0.029429],
    ],
  ],
  [
    // Each can be 0.5% dearer: 1 + 0.9849 + 1.5 x 0.97002801 + 2.25 x 0.955380587 = 5.589548 parts of 536.45 USDT
    'tracking, each 2% lower',
    TRACKING,
    [
      [60006, 0.008939],
      [58805.88, 0.008939],
      [57629.7624, 0.0134085],
      [56477.167152, 0.02011275],
    ],
  ],
  [
    'tracking, laid out by hand',
    { ...TRACKING, priceScaleType: 'custom', priceScaleParams: rows },
    [
      [60006, 0.007138],
      [59405.94, 0.01442],
      [58217.8212, 0.029429],
    ],
  ],
])('a round %s is what the app says and what the exchange does', async (_, change, byHand) => {
  const form = formOf(change);
  // The app's side is worked out from the asking price, as the first buy happens at 60006 and not
  // at 60000.
  const said = numbers(roundOrders(roundScale(form), { symbol, price: ASK, invest: '3000', fee: FEE }));
  const done = await ladderOf(await start(form));
  // The loop below goes through the hand-made rows only, so an extra order on either side would go
  // unnoticed without this check.
  expect([said.length, done.length]).toEqual([byHand.length, byHand.length]);
  for (const [index, [price, amount]] of byHand.entries()) {
    for (const order of [said[index], done[index]]) {
      // Prices are whole cents at the exchange, and amounts there can miss the last step.
      expect(order?.[0]).toBeCloseTo(price, 1);
      // Leaves room for about three steps of 0.000001.
      expect(Math.abs(Number(order?.[1]) - amount)).toBeLessThan(0.0000035);
    }
  }
});

/** A form of any mode, whose last order is not further than a third below the first. */
function anyForm(seed: number): MartingaleForm {
  const random = (index: number) => noise(seed, index);
  const count = 1 + Math.floor(9 * random(1));
  // Keeps the ladder within reach of the falling prices: with noise from 0 to 1, nine safety
  // orders get at most 0.3 + 3.2 = 3.5% each, 31.5% together. Fewer orders may lie further apart.
  const fall = (0.3 + (32 / (count + 1)) * random(2)).toFixed(1);
  // Odd seeds track the price. For even ones the condition is false, and spreading false adds
  // nothing.
  const common = {
    safetyOrders: String(count),
    volume_scale: (1 + random(3) / 2).toFixed(1),
    takeProfitRatio: (0.5 + random(4)).toFixed(1),
    ...(seed % 2 === 1 && { ...TRACKING, price_scale_trailing_percentage: '0.2' }),
  };
  // The remainder by 3 picks the scale: 0 for percentages, 1 for rows laid out by hand, 2 for
  // fixed distances. Together with odd and even, six seeds in a row cover both kinds of order for
  // the first two scales; fixed distances are set back to 'normal' even for odd seeds.
  if (seed % 3 === 0) return formOf({ ...common, priceScaleParams: fall });
  // One row more than there are safety orders, because the first buy has its own row, with no
  // fall.
  const byHand = Array.from({ length: count + 1 }, (_, index) => ({
    price_scale: index === 0 ? '0' : fall,
    shares: String(1 + Math.floor(20 * random(5 + index))),
    tp: index === 0 ? '0' : '0.2',
  }));
  if (seed % 3 === 1) return formOf({ ...common, priceScaleType: 'custom', priceScaleParams: byHand });
  // Turns percent into USDT at a price of 60000, where 1% is 600: a fall of 3.5 becomes 2100.
  const distance = String(Math.round(600 * Number(fall)));
  return formOf({ ...common, sub_order_type: 'normal', priceScaleType: 'fixed_num', priceScaleParams: distance });
}

// Three runs of six forms each, seeds 0 to 17.
it.each([0, 6, 12])(
  'no round costs more than its investment, however deep the price falls, and the app counts its profit right (from form %i on)',
  async (first) => {
    const second = () => command(sandbox, 'clock', { advanceMs: 1000 });
    for (let seed = first; seed < first + 6; seed += 1) {
      await hold('60000');
      const form = anyForm(seed);
      // The bot gets as little money as the form lets through.
      const { minInvest } = MartingaleAppProcessor(form);
      const orderId = await start({ ...form, amount: { moved: 'text', text: minInvest, slider: 0 } });
      // Goes down 2% at a time through 26 prices, the last about 36209. That is some 40% below the
      // start, deeper than the lowest order of a form. The step back up by 0.25% is just more than
      // the 0.2% by which the tracking forms trail.
      for (let price = 60_000; price > 36_000; price *= 0.98) {
        await hold(price.toFixed(2));
        await second();
        // Tracking bots buy on the way up.
        await hold((price * 1.0025).toFixed(2));
        await second();
      }
      const { figures, round, bot } = await roundOf(orderId);
      // The whole ladder must have been bought, or the cost below would say nothing about the
      // worst case. The added 1 is the first buy.
      expect(figures.openBuys).toEqual([]);
      expect(figures.placedBuys).toHaveLength(Number(form.safetyOrders) + 1);
      // A round that has only bought has a negative profit, namely what it paid, so taking it from
      // 0 gives the money spent.
      const spent = new SafeDecimal(0).sub(realizedProfit(round));
      expect(spent.lte(minInvest)).toBe(true);
      // The smallest investment must cover the round but not by much: more than 90% of it has to
      // be used.
      expect(spent.div(minInvest).toNumber()).toBeGreaterThan(0.9);
      expect(bot.currentQuoteAmount).toBeCloseTo(new SafeDecimal(minInvest).sub(spent).toNumber(), 6);

      // 70000 is far above the profit target of any of these forms, and the fall to 69000, about
      // 1.4%, sets off sells that trail the top by 0.3%.
      for (const price of ['70000', '69000']) {
        await hold(price);
        await wait();
      }
      const { pairedOrderList } = await answer(api.queryMTGRoundList({ orderId }));
      // A new round may have begun after the sale. Only finished ones count towards the profit
      // that the bot reports.
      const over = pairedOrderList.filter(({ status }) => status === 'finished');
      const earned = SafeDecimal.sum(over.map(realizedProfit));
      expect(earned.gt(0)).toBe(true);
      expect((await roundOf(orderId)).bot.profit).toBeCloseTo(earned.toNumber(), 6);
      // The next form uses the same user and market, so this bot is ended and given time to stop
      // first.
      await answer(api.cancelStrategyOrder(orderId, ExchangeOrderType.martingale, { convert_into_earn_coin: true }));
      await wait();
    }
  },
);
