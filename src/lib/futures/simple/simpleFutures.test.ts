/*
 * Checks the figures, list changes, stop ranges, form rules and price estimates of simple futures,
 * and the trailing stop of a futures smart trade. Nearly all cases start from one holding, so
 * their numbers can be followed by hand: a wire record is built from it, turned into the order
 * that screens show, and then passed to the profit and stop functions. The form cases run on a
 * contract and leverage table from shared fixtures. Expected values are mostly exact decimal
 * texts, so a change in rounding fails a case just as a change in a formula does.
 */
import { toGridDetail } from '@/lib/trade/api/gridOperations';
import { serverBot } from '@/lib/trade/fixtures';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireBotDetail } from '@/lib/trade/wireBotAnswers';
import type { WireFuturesHolding, WireFuturesTradeData } from '@/lib/trade/wireFuturesTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { CONTRACT, known as knownOfOrder } from '../entry/fixtures';
import { FSTTradeUtils } from './FSTTradeUtils';
import { fillPrice } from './fillPrice';
import { withSimpleFuture } from './openSimpleFutures';
import type { WireSimpleFuture } from './SimpleFuturesAPI';
import { type KnownOfSimple, liquidationOf, marginRange, requestOfSimple, type SimpleFuturesForm } from './simpleEntry';
import { getTotalProfit, toSimpleFuture } from './simpleOrder';
import { errorOfStops, rangesOfNew, rangesOfOpen, stopsAt } from './simpleStops';

/** Bought 10 at 100 and sold 4 of them at 110. */
const HOLDING: WireFuturesHolding = {
  base: 'BTC.PERP',
  leverage: 10,
  side: 'buy',
  qty_long: '10',
  amount_long: '-1000',
  qty_short: '-4',
  amount_short: '440',
  amount_settle: '-40',
};

/**
 * The money fits the holding: a margin of 100 plus the 40 earned by selling 4 contracts 10 higher
 * gives a quote_amount of 140. `data` replaces whole fields inside `qv_order_data`, so a changed
 * `portfolio` must be given complete, while `rest` changes the outer record.
 */
const record = (data: Partial<WireFuturesTradeData> = {}, rest: Partial<WireSimpleFuture> = {}): WireSimpleFuture =>
  serverBot<WireFuturesTradeData>(
    ExchangeOrderType.futures_lite,
    { quote_invest: '100', quote_amount: '140', portfolio: [HOLDING], ...data },
    rest,
  );

describe('an order', () => {
  it('tells at which prices it was opened and closed, and what the rest has cost', () => {
    // Opening is 1000 / 10 and closing 440 / 4. The 6 contracts left still cost 100 each, because
    // the gain of 40 has been settled apart from them.
    expect(toSimpleFuture(record())).toMatchObject({
      history_position_avg_price: '100',
      close_position_avg_price: '110',
      active_position_avg_price: '100',
    });
    // With nothing held there is no average cost, and `getTotalProfit` then counts the money
    // alone, without asking for a price.
    const other = record({ portfolio: [{ ...HOLDING, qty_long: '0', qty_short: '0' }] });
    expect(toSimpleFuture(other).active_position_avg_price).toBeUndefined();
  });

  // While open, the profit is 140 - 100 from the closed part plus 6 × 5 at a price of 105, so 70.
  // After the end no price is needed: with 20 transferred in it is 140 - 120 = 20. An amount of
  // -10 would mean a loss of 110, which is cut to the margin of 100.
  it.each([
    ['what was closed and what is open', record(), 105, '70'],
    ['nothing while no price is known', record(), undefined, undefined],
    ['nothing at a price that has not come yet', record(), 0, undefined],
    ['its money at its end', record({ transfer_in: '20' }, { status: 'canceled' }), undefined, '20'],
    ['no more than was put in', record({ quote_amount: '-10' }, { status: 'canceled' }), undefined, '-100'],
  ])('has won or lost %s', (_what, order, price, profit) => {
    expect(getTotalProfit(toSimpleFuture(order), price)?.toString()).toBe(profit);
  });
});

describe('what the exchange tells of an order', () => {
  const known = record();
  const id = known.qv_order_id;
  // Applies one change to a list that holds just `known`. `order` is undefined once the change has
  // removed it, and `isEnough` is false when the list has to be read again.
  const told = (change: Partial<WireSimpleFuture>) => {
    const [[order], isEnough] = withSimpleFuture([known], { qv_order_id: id, ...change });
    return { order: order && toSimpleFuture(order), isEnough };
  };

  it('leaves the prices alone that it doesn’t speak of', () => {
    const { order } = told({ qv_order_data: { quote_amount: '139' } });
    expect(order).toMatchObject({ quote_amount: '139', active_position_avg_price: '100', status: 'open' });
    // The profit falls from 70 to 69 with the amount. The fallback order would give 70, so a
    // missing order can't pass here.
    expect(getTotalProfit(order ?? toSimpleFuture(known), 105)?.toString()).toBe('69');
  });

  it('takes it from the list only when it has ended', () => {
    // The inner status says that the position is closing, but the outer one is still open, so the
    // order stays in the list and is marked as settling.
    expect(told({ qv_order_data: { status: 'close_position' } }).order?.is_settling).toBe(true);
    expect(told({ status: 'canceled' }).order).toBeUndefined();
  });

  it('puts a new one in front, and asks where it doesn’t tell all', () => {
    const newer = record({}, { qv_order_id: '2', create_time: 1800000000000 });
    expect(withSimpleFuture([known], newer)).toEqual([[newer, known], true]);
    // The account websocket has the time of creation inside `qv_order_data`.
    const pushed = record({ open_time: 1800000000000 }, { qv_order_id: '2', create_time: undefined });
    expect(withSimpleFuture([known], pushed)).toEqual([[pushed, known], true]);
    const { qv_order_type, status } = newer;
    // The type shows that this unknown order belongs here, but without its data it can't be
    // listed. Without a type, as in the next case, the change is ignored and nothing needs
    // reading.
    expect(withSimpleFuture([known], { qv_order_id: '2', qv_order_type, status })).toEqual([[known], false]);
    expect(withSimpleFuture([known], { qv_order_id: 'of another kind', status })).toEqual([[known], true]);
  });
});

describe('stops', () => {
  const fees = { leverage: 10, takerFeeRate: '0.0005' };
  // Takes only the two bounds that move with leverage, fees and price. The outer ones are fixed at
  // 1000 and -0.8.
  const shown = (ranges = rangesOfNew(fees)) => [ranges.tp.min, ranges.sl.max].map(String);

  it('have to be worth their fees, and an open position begins where it stands', () => {
    // The least move is 10 × 0.001 = 0.01. The stop loss must also leave room for two fees of 10 ×
    // 0.0005, which gives -0.02.
    expect(shown()).toEqual(['0.01', '-0.02']);
    // A profit of 20 on a margin of 100.
    const order = toSimpleFuture(record({ quote_amount: '60' }));
    // The position stands at 20 / 100 = 0.2. The take profit starts at 0.2 + 0.01, and the stop
    // loss ends at 0.2 - 0.01 - 0.005, with only the closing fee still to come.
    expect(shown(rangesOfOpen(order, fees.takerFeeRate, 110))).toEqual(['0.21', '0.185']);
    expect(rangesOfOpen(order, fees.takerFeeRate, undefined)).toBeUndefined();
  });

  // The bound shown is the one that was crossed: -0.01 lies above the highest stop loss of -0.02,
  // and -0.9 below the lowest of -0.8. An empty rate counts as not set and is not checked.
  it.each([
    ['0.005', '', '1.00%'],
    ['1001', '', '100000.00%'],
    ['', '-0.01', '-2.00%'],
    ['', '-0.9', '-80.00%'],
    ['0.5', '-0.5', undefined],
  ])('of %p and %p are refused with the bound %p', (profit, loss, value) => {
    expect(errorOfStops(stopsAt(profit, loss), rangesOfNew(fees))?.data.value).toBe(value);
  });
});

describe('the form', () => {
  const { leverageConfig } = knownOfOrder();
  const form: SimpleFuturesForm = { symbolInfo: CONTRACT, invest: '50', leverage: 10 };
  const known: KnownOfSimple = {
    keyId: 'key',
    quoteBalance: '1000',
    latestPrice: 100,
    leverageConfig,
    takerFeeRate: '0.001',
  };

  it.each([
    ['the balance', {}, { min: '0.5', max: '1000' }],
    ['what one order may be worth', { quoteBalance: '9000' }, { min: '0.5', max: '5000' }],
    ['twice the smallest order', { latestPrice: 10_000 }, { min: '2', max: '1000' }],
    ['nothing before there is a price', { latestPrice: undefined }, {}],
  ])('is bound by %s', (_what, more, range) => {
    expect(marginRange(form, { ...known, ...more })).toEqual(range);
  });

  // The order of the checks matters. The first case would also fail for its margin, yet the
  // missing sign-in is reported, and an empty margin is refused even when the balance is unknown.
  it.each<[string, Partial<SimpleFuturesForm>, Partial<KnownOfSimple>, string]>([
    ['nobody is signed in', { invest: '0' }, { keyId: undefined }, 'Login status error'],
    ['nothing is invested', { invest: '' }, { quoteBalance: undefined }, '0025000002'],
    ['there is less', { invest: '1001' }, {}, '0025000010'],
    ['no price is known', {}, { latestPrice: undefined }, '0025000000'],
    ['there is no such leverage', { leverage: 50 }, {}, '0025000016'],
    ['it is too little', { invest: '0.4' }, {}, '0025000006'],
    ['a stop is too near', { tpslParams: stopsAt('0.001') }, {}, '0025000032'],
  ])('sends nothing when %s', (_why, more, moreKnown, code) => {
    const send = () => requestOfSimple({ ...form, ...more }, { ...known, ...moreKnown }, 'buy');
    const failure = (() => {
      try {
        return send();
      } catch (error) {
        return error as { code?: string; message: string };
      }
    })();
    // The sign-in error is compared by its message, the others by their code. If nothing is
    // thrown, the request has neither, and the comparison fails.
    expect('code' in failure ? failure.code : 'message' in failure && failure.message).toBe(code);
  });

  it('asks for one position with its stops', () => {
    const tpslParams = stopsAt('0.5', '-0.5');
    expect(requestOfSimple({ ...form, tpslParams }, known, 'sell').qv_order_data).toEqual({
      quote_invest: '50',
      portfolio: [{ base: 'BTC.PERP', leverage: 10, side: 'sell', mode: 'market', tp_sl: JSON.stringify(tpslParams) }],
    });
    const [position] = requestOfSimple({ ...form, tpslParams: stopsAt() }, known, 'buy').qv_order_data.portfolio;
    expect(position?.tp_sl).toBe('');
  });

  it('tells where the margin is used up', () => {
    // 5 contracts at 100. The margin is 50 less a fee of 0.5, and 1 % of the value must stay: (500 - 49.5) / (5 *
    // 0.99), (500 + 49.5) / (5 * 1.01).
    expect(liquidationOf(form, 'buy', 100, known)).toBe('91.02');
    // Results are rounded toward the entry price: 91.0101 becomes 91.02 when bought, and 108.8119
    // becomes 108.81 when sold, so the price shown is reached no later than the exact one.
    expect(liquidationOf(form, 'sell', 100, known)).toBe('108.81');
    expect(liquidationOf(form, 'buy', 100, { ...known, leverageConfig: undefined })).toBeUndefined();
  });
});

const level = (index: number, price: number, quantity: number, accQuantity: number, accVolume: number) => ({
  index,
  price,
  quantity,
  volume: price * quantity,
  accQuantity,
  accVolume,
});

it('an order fills through the book, as far as that goes', () => {
  const asks = [level(0, 100, 10, 10, 1000), level(1, 110, 10, 20, 2100)];
  expect(fillPrice(asks, 500)).toBe(100);
  // The first 1000 buys 10 at 100 and the other 550 buys 5 at 110, so 15 cost 1550. The whole book
  // holds 2100, which is why 2101 has no price.
  expect(fillPrice(asks, 1550)).toBeCloseTo(1550 / 15, 10);
  expect(fillPrice(asks, 2101)).toBeUndefined();
  expect(fillPrice([], 10)).toBeUndefined();
});

it('a trailing stop closes a futures trade a part of its margin below its best', () => {
  const bot = serverBot<WireFuturesTradeData>(ExchangeOrderType.futures_smart_trade, {
    quote_invest: '100',
    quote_amount: '140',
    portfolio: [{ ...HOLDING, hl_reach_price: '120' }],
  });
  const order = toGridDetail(bot as WireBotDetail).gridOrder as OrderOf<'futures_smart_trade'>;
  expect(FSTTradeUtils.calcPositionAvgPrice(order)?.toString()).toBe('100');
  // The position closes once it has lost 30 % of a margin of 100: 6 contracts lose 5 each, from a best price of 120.
  // Profit: 40 from before, 6 times 15 now, less a fee of 6.9.
  const end = FSTTradeUtils.calcClosePositionPNL(order.exchangeFSTOrder, '0.3', '0.01');
  expect([end?.closePositionPrice, end?.closePositionPnl].map(String)).toEqual(['115', '123.1']);
});
