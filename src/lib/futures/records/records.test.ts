/*
 * Checks the pure calculations behind the record lists with small hand-made answers. Most cases
 * build on one wire position and spread changes over it, so a new number in that position shifts
 * the expected values of many rows. Paging is tested through `timePage` with plain numbers as
 * records, each being its own time. The liquidation fee rate comes from a mocked symbol list, so
 * no market data is loaded.
 */
import { firstValueFrom, of } from 'rxjs';
import type { WirePastPosition } from '../wireFuturesRecords';
import { formatCashflow, getCashflowTypeText } from './cashflows';
import { findFuturesChartsSteps } from './findFuturesChartsSteps';
import { toPastPosition } from './pastPosition';
import { timePage } from './timePages';

// Jest lifts this call above the imports, so the modules under test already see the mock when they
// load. The rate of 0.01 gives the fee in the case that is closed by force: 1 % of 220 is 2.2,
// which leaves 17.8 of the gain of 20.
jest.mock('@/lib/quotation/SymbolDataProvider', () => ({
  SymbolDataProvider: {
    future: {
      list: { value: { map: new Map([['BTC.PERP/USDT', { originData: { liquidation_fee_rate: '0.01' } }]]) } },
    },
  },
}));

describe('what a position has brought', () => {
  /** 2 bought at 100 and sold at 110, with 10x leverage. */
  const long: WirePastPosition = {
    position_id: '1',
    symbol: 'BTC.PERP/USDT',
    position_side: 'long',
    isolated_mode: 'CROSS',
    leverage: '10',
    qty_long: '2',
    amount_long: '-200',
    qty_short: '-2',
    amount_short: '220',
    amount_settle: '-20',
    created_time: 1,
  };
  const short = { ...long, position_side: 'short', amount_settle: '20' } as const;
  // Only amounts in USDT, the quote coin, count, so the 9 BTC must not show up in a result. The
  // settlement of 20 less funding of 3 and trading fee of 1 gives 16. A take-over also takes the
  // liquidation fee of 2, which gives 14, and with a margin of its own the remedy of 5 is added,
  // which gives 19.
  const summary = {
    FUNDING_FEE: { items: [{ coin: 'USDT', amount: '-3' }] },
    TRADING_FEE: {
      items: [
        { coin: 'BTC', amount: '-9' },
        { coin: 'USDT', amount: '-1' },
      ],
    },
    LIQUIDATION_FEE: { items: [{ coin: 'USDT', amount: '-2' }] },
    POSITION_SETTLEMENT: { items: [{ coin: 'USDT', amount: '20' }] },
    REMEDY: { items: [{ coin: 'USDT', amount: '5' }] },
  };
  const takenOver = { qty_takeover: '-2', amount_takeover: '180' };
  const own = { isolated_mode: 'ISOLATED_BOTH' } as const;

  // The rate is the profit divided by the margin, which is the cost divided by the leverage: 200 /
  // 10 = 20 for the long position, so a profit of 16 gives 0.8.
  it.each([
    ['a long one', long, ['100', '110', '20', '1']],
    // Sold at 110 and bought back at 100, which is a gain. The rate refers to the margin of 22.
    ['a short one', { ...short, amount_settle: '-20' }, ['110', '100', '20', '0.9091']],
    // A fee of 1 % of 220 is taken off the gain.
    ['closed by force', { ...long, amount_liquidated: '220' }, ['100', '110', '17.8', '0.89']],
    [
      'taken over with the margin of its own',
      { ...long, ...own, ...takenOver, quote_net_input: '20' },
      ['100', '110', '-20', '1'],
    ],
    [
      'taken over, and the margin was overdrawn',
      { ...long, ...own, ...takenOver, quote_snapshot: '-5' },
      ['100', '110', '25', '1'],
    ],
    ['told with its cashflows', { ...long, summary }, ['100', '110', '16', '0.8']],
    ['taken over, told with its cashflows', { ...long, ...takenOver, summary }, ['100', '110', '14', '0.7']],
    [
      'taken over with its own margin and cashflows',
      { ...long, ...own, ...takenOver, summary },
      ['100', '110', '19', '0.95'],
    ],
  ] as const)('%s', (_case, position, [costAvgPrice, avgPrice, realizedPnl, rate]) => {
    const past = toPastPosition(position as WirePastPosition);
    expect(past).toMatchObject({ costAvgPrice, avgPrice, realizedPnl, positionQuantity: '2' });
    // Four decimals are compared because 20 / 22 has no finite decimal form; the expected text is
    // rounded likewise, so "1" also matches.
    expect(Number(past.realizedPnlRate).toFixed(4)).toBe(Number(rate).toFixed(4));
  });

  it('is told without what came to nothing, and not told at all where cashflows are missing', () => {
    const zero = { ...summary, FUNDING_FEE: { items: [] } };
    // `toEqual` ignores keys that are undefined, so the funding fee without items may be absent or
    // undefined. The remedy is not told either, as this position was not taken over.
    expect(toPastPosition({ ...long, summary: zero }).summary).toEqual({
      tradingFee: '-1',
      liquidationFee: '-2',
      positionSettlement: '20',
    });
    const hidden = (created_time: number, rest = {}) => toPastPosition({ ...long, created_time, ...rest }).hidePnl;
    // The profit is hidden from this very millisecond on, and one millisecond earlier it is still
    // shown.
    expect([hidden(1_706_267_980_819), hidden(1_706_267_980_818)]).toEqual([true, false]);
    // Both are far later than that limit, yet stay visible: an empty summary counts as present,
    // and a pair quoted in this coin is exempt.
    expect([hidden(2e12, { summary: {} }), hidden(2e12, { symbol: 'BTC.PERP/VUJZYX' })]).toEqual([false, false]);
  });

  it('names the price of a take-over where there was one', () => {
    const price = (rest: Partial<WirePastPosition>) =>
      toPastPosition({ ...long, qty_takeover: '-2', ...rest }).takeoverPrice;
    // The amount is divided by the size without its sign: 180 / 2 = 90. Where the amount is zero,
    // the liquidated amount and size take its place, and a size of zero gives no price instead of
    // a division by zero.
    expect(price({ amount_takeover: '180' })).toBe('90');
    expect(price({ amount_takeover: '0', amount_liquidated: '95', qty_liquidated: '-1' })).toBe('95');
    expect(price({ amount_takeover: '0', qty_liquidated: '0' })).toBeUndefined();
  });
});

it('a cashflow goes by its finer kind, in the coin that people know', () => {
  // The cast lets the test pass kinds that the types don't know, such as "NEW". An unknown finer
  // kind falls back to the main one, and an unknown main kind has no text.
  const kind = (cashflow_type: string, sub_type?: string) => getCashflowTypeText({ cashflow_type, sub_type } as never);
  expect(kind('TRADING_FEE', 'STRATEGY_IN')).toBe('transfer');
  expect([kind('REMEDY', 'NEW'), kind('REMEDY'), kind('NEW')]).toEqual(['remedy', 'remedy', undefined]);
  const flow = {
    id: '1',
    cashflow_type: 'TRANSFER',
    created_time: 1,
    coins: [{ coin: 'VUJZYX', amount: '5' }],
  } as const;
  expect(formatCashflow({ ...flow, coins: [...flow.coins] })).toMatchObject({ coin: 'ZUSD', amount: '5' });
});

it('a list by time ends with a short page, and with one that gets no further', async () => {
  const next = async (times: number[], end?: string) =>
    (await firstValueFrom(timePage(of(times), { limit: 2, end, timeOf: (time) => time }))).nextPageToken;
  // With a limit of 2, a full page hands on the time of its last record, and the single record
  // ends the list. The last page is full too, but its token would equal the one it was asked with,
  // so going on would read the same page forever.
  expect([await next([9, 8]), await next([8, 7], '8'), await next([7], '7'), await next([8, 8], '8')]).toEqual([
    '8',
    '7',
    undefined,
    undefined,
  ]);
});

it.each([
  [
    ['0.0001', '0.0003', '-0.0002'],
    [0.0002, 0.0004, -0.0002, 4],
  ],
  [
    ['0.0001', '0.0001'],
    [0.00005, 0.00015, 0.00005, 2],
  ],
  [[], [0, 0, 0, 0]],
])('a chart of the rates %p has lines that can be read', (rates, [step, max, min, labelCount]) => {
  // Two equal rates of 0.0001 still get a range, from 0.00005 to 0.00015, so that the chart has
  // some height. Without rates all four numbers are zero.
  const records = rates.map((funding_rate) => ({ funding_rate }));
  expect(findFuturesChartsSteps(records)).toEqual({ step, max, min, labelCount });
});
