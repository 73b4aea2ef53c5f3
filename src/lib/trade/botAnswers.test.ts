/*
 * Checks how raw answers about bots become paired orders, a profit history and an overview. The
 * cases dwell on what the service may leave out: whole answers, one side of a pair, or single
 * figures. The sell order `side` is the base from which the tests derive others.
 */
import { TradingBotResConvertUtils } from './botAnswers';
import type { WireBotExchangeOrder, WireHistoryPoint } from './wireRecords';

/**
 * The two times of the last trade differ on purpose, 7 and 6, so a test can tell which one was
 * read. The cost of 0.1 for 0.03 filled gives an average price of 10 / 3, far from the price of
 * 61000, so the two can't be confused.
 */
const side: WireBotExchangeOrder = {
  exchange_order_id: 's1',
  type: 'limit',
  side: 'sell',
  base: 'BTC3P',
  quote: 'USDT',
  symbol: 'BTC3P/USDT',
  price: '61000',
  amount: '0.01',
  filled: '0.03',
  cost: '0.1',
  status: 'closed',
  tag: 'g-4',
  timestamp: 5,
  last_trade_timestamp: 7,
  lastTradeTimestamp: 6,
  fee: '0.61',
  fee_coin: 'usdt',
  fee_in_quote: '0.61',
};

it('a new bot may have no answer yet', () => {
  // Taken off their object, the handlers work only as long as they don't use `this`.
  const { queryGridPairedCloseOrderListV2Handle, queryGridOverviewHandle } = TradingBotResConvertUtils;
  expect(queryGridPairedCloseOrderListV2Handle(null, [], 'grid_v4').pairedOrderList).toEqual([]);
  expect(queryGridOverviewHandle(null).apr).toBe(0);
});

describe('paired orders of a grid', () => {
  const convert = (results: object[], rest: object = {}) =>
    TradingBotResConvertUtils.queryGridPairedCloseOrderListV2Handle({ results, ...rest }, ['grid_v4'], 'grid_v4');

  it('become orders with their figures', () => {
    // Null figures stand for an order that hasn't traded: its average price must be 0, not the
    // result of a division by zero. Its tag differs from the sell order's to show that the pair
    // takes the tag of the buy order.
    const buy = { ...side, exchange_order_id: 'b1', side: 'buy', tag: 'g-5', status: 'open', filled: null, cost: null };
    const { pairedOrderList } = convert([{ sell: side, buy }]);
    expect(pairedOrderList).toMatchObject([
      {
        tag: 'g-5',
        sellOrder: {
          id: 's1',
          baseDisplay: 'BTC3L',
          isLeverage: true,
          lastTradeTime: 7,
          state: 'submitted',
          isRunning: false,
          exchangeCustomOrder: {
            price: 61000,
            avgDealPrice: 10 / 3,
            feeCoin: 'USDT',
            feeInQuote: 0.61,
          },
        },
        buyOrder: {
          isRunning: true,
          exchangeCustomOrder: { side: 'buy', avgDealPrice: 0, filled_amount: 0, tag: 'g-5' },
        },
      },
    ]);
  });

  // Without a buy order the pair takes the sell order's tag, and a pair with neither side is
  // dropped. For `grid_pro` the time comes from `lastTradeTimestamp`, hence 6 and not 7.
  it('may lack a side, and carry an older time', () => {
    const page = TradingBotResConvertUtils.queryGridPairedCloseOrderListV2Handle(
      { results: [{ sell: side }, {}] },
      ['grid_v4'],
      'grid_pro',
    );
    expect(page.pairedOrderList).toEqual([
      { tag: 'g-4', sellOrder: expect.objectContaining({ lastTradeTime: 6 }), buyOrder: undefined },
    ]);
  });

  // A missing token stays undefined and an empty one stays empty, so callers must treat both as
  // the end.
  it.each([
    [{}, undefined],
    [{ next_page_token: '' }, ''],
    [{ next_page_token: 'p2' }, 'p2'],
  ])('%j goes on at %p', (rest, token) => expect(convert([], rest).nextPageToken).toBe(token));
});

describe('profit history of a bot', () => {
  // The 999 milliseconds show that times are cut to whole seconds: rounding would give 1700000001
  // where the history below expects 1700000000.
  const start = 1700000000999;
  const day = 86400000;
  const at = (ms: number, rest: Partial<WireHistoryPoint> = {}): WireHistoryPoint => ({
    timestamp: start + ms,
    ...rest,
  });
  const convert = TradingBotResConvertUtils.queryGridProBalanceSequenceHandle;

  // The period follows from the time between the points. Exactly one day still counts as 1, a
  // second more makes it 7, and 7 holds at 29 days, until 30 days give 30. Fewer than two points
  // span nothing and count as 1.
  it.each([
    [[], 1],
    [[at(0)], 1],
    [[at(0), at(day)], 1],
    [[at(0), at(day + 1000)], 7],
    [[at(0), at(29 * day)], 7],
    [[at(0), at(30 * day)], 30],
  ])('%# spans its period', (points, days) => expect(convert(points).period_type).toBe(days));

  it('keeps amounts as decimal texts', () => {
    const point = at(0, {
      profit: '0.10',
      total_profit: '1e-9',
      transaction: 3,
      quote_investment: '500',
      quote_amount: '0',
    });
    // The exponent of 1e-9 is written out and the last zero of 0.10 is dropped. The second point
    // has no figures, so its counts and amounts become '0'. The points may come in `results`, as
    // here, or as a bare list, as above.
    expect(convert({ results: [point, at(1)] })).toMatchObject({
      previous_history_trx: 3,
      sequence: [
        {
          time_block: 1700000000,
          profit: '0.000000001',
          gridProfit: '0.1',
          transactions: '3',
          investment: '500',
          price: '0',
          quote_amount: '0',
          balance_in_usdt: null,
        },
        { transactions: '0', investment: '0' },
      ],
    });
  });

  // `total_profit` goes before `profit`, which is used only where the total is missing.
  it('charts the total profit, as the last point is counted', () => {
    expect(convert([at(0, { profit: '5', total_profit: '-20' })]).sequence[0]?.profit).toBe('-20');
    expect(convert([at(0, { profit: '5' })]).sequence[0]?.profit).toBe('5');
  });

  // The last case is a list whose only point is null; that point is skipped.
  it.each([null, {}, { results: null }, [null as never]])('%j is no history yet', (answer) => {
    expect(convert(answer)).toEqual({ period_type: 1, previous_history_trx: 0, sequence: [] });
  });
});

it('the overview of a bot has a number for everything', () => {
  // Null and missing figures both become 0. The count of keys makes the test fail when a field is
  // added to the overview or lost from it, even one that isn't named here.
  const overview = TradingBotResConvertUtils.queryGridOverviewHandle({ apr: null, mdd: '0.12', paired_count: 4 });
  expect(overview).toMatchObject({ apr: 0, mdd: 0.12, paired_count: 4, rota_mdd: 0 });
  expect(Object.keys(overview)).toHaveLength(44);
});
