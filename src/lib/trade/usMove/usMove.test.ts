/*
 * Checks the rules that decide whether an account can move and what becomes of its coins. The
 * first half feeds converted order fixtures, balance rows and hand-made pages to small functions
 * and compares their results. The second half runs a sale against a fake trade API whose two mocks
 * record the orders placed and script the answers about their state. Those mocks are shared by the
 * sale tests, so recorded calls are cleared before each one.
 */
import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { DCAutoApi } from '@/lib/earn/dualAutoCalls';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { coinDeposits } from '../api/coinDeposits';
import { changedBot, SERVER_BOTS } from '../fixtures';
import { TradeUtils } from '../TradeUtils';
import type { WireBotRecord } from '../wireRecords';
import { blocksMove } from './blockers';
import { coinsToSell } from './coinsToSell';
import { MoveUSSellCoin } from './MoveUSSellCoin';
import { countStructured, lendingPositions, moveCounts } from './obstacles';

/**
 * Throws on an unreadable record, so a broken fixture fails here with a clear message and not as a
 * puzzling result of `blocksMove`.
 */
const orderOf = (record: unknown) => {
  const order = TradeUtils.convertToExchangeOrder(record);
  if (!order) throw new Error('The fixture can’t be read');
  return order;
};
const { gridV4, SR, martingale, fsa } = SERVER_BOTS;
/**
 * The percentages only fill out the record; `blocksMove` looks at nothing but each coin's `base`.
 */
const coins = (...bases: string[]) => ({ portfolio: bases.map((base) => ({ base, percent: '0.5' })) });
const spot = { id: '1', type: 'limit', symbol: 'ABC/USDT', status: 'open' };

it.each<[string, boolean, unknown]>([
  ['a grid on a listed pair', false, gridV4],
  ['a grid on another pair', true, changedBot(gridV4, {}, { base: 'ABC' })],
  ['a leveraged grid on a listed pair', true, { ...gridV4, qv_order_type: 'leverage_grid' }],
  ['an arbitrage bot', true, fsa],
  ['a portfolio of listed coins and dollars', false, changedBot(SR, coins('BTC', 'USDT'))],
  ['a portfolio with one other coin', true, changedBot(SR, coins('BTC', 'ABC'))],
  ['a martingale of one listed coin', false, martingale],
  ['an order on a listed pair', false, { ...spot, symbol: 'BTC/USDT' }],
  ['an order on another pair', true, spot],
])('%s blocks the move: %s', (_, blocks, record) => {
  // Only two pairs are listed, so ABC stands for any coin without a market. USDT in a portfolio
  // passes although no pair has it as base, because a coin equal to the quote is skipped.
  expect(blocksMove(orderOf(record as WireBotRecord), new Set(['BTC/USDT', 'ETH/USDT']))).toBe(blocks);
});

it('sorts the coins that can’t come along by what they are worth', () => {
  const row = (currency: string, available: string, usdPrice?: number) => ({ currency, available, usdPrice });
  // A is worth exactly 500 and C exactly 10, which shows that both bounds are inclusive; B, at
  // 499.995, just misses the first list. E has no amount and F no price, so both are worth 0 and
  // land in no list.
  const rows = [
    row('A', '1000', 0.5),
    row('B', '999.99', 0.5),
    row('C', '1', 10),
    row('D', '0.1', 0.3),
    row('E', '0', 5),
    row('F', '5'),
    row('BTC', '1', 60_000),
  ];
  const lists = coinsToSell(rows, new Set(['BTC', 'USDT']));
  expect(lists.map((list) => list.map(({ currency }) => currency))).toEqual([['A'], ['B', 'C'], ['D']]);
});

it.each<[string, unknown[], object | undefined]>([
  ['all is known', [{ data: [1, 2] }, { data: [] }, [3, 0, 1]], { botCount: 2, manualCount: 0, lendingCount: 3 }],
  ['the bots couldn’t be read', [{ failure: {} }, { data: [] }, [0, 0, 0]], undefined],
  ['the orders couldn’t be read again', [{ data: [] }, { data: [], failure: {} }, [0, 0, 0]], undefined],
  ['the orders aren’t there yet', [{ data: [] }, {}, [0, 0, 0]], undefined],
  ['an investment isn’t known', [{ data: [] }, { data: [] }, [0, 0, undefined]], undefined],
])('the counts when %s', (_, args, counts) => {
  // `toMatchObject` lets a case name just some of the counts.
  const told = moveCounts(...(args as Parameters<typeof moveCounts>));
  if (counts) expect(told).toMatchObject(counts);
  else expect(told).toBeUndefined();
});

it('finds coins in the fund, also where the service writes a minus sign', async () => {
  // Only the zero total is dropped, whatever its number of decimals.
  const positions = ['100', '-100', '0.00'].map((total) => ({ coin: 'USDT', total, hold: '0' }));
  jest.spyOn(coinDeposits, 'queryFMPositions').mockReturnValue(of(positions));
  expect(await firstValueFrom(lendingPositions())).toHaveLength(2);
});

it('counts all pages of investments, and of the plans that make them', async () => {
  const plans = jest.spyOn(DCAutoApi, 'records');
  const open = jest.spyOn(DCMV2, 'queryInvestRecordsV2');
  // An empty token also sets `has_more` to false, which ends the paging.
  const planPage = (count: number, next_token: string) =>
    of({ list: Array(count).fill({}), has_more: next_token !== '', next_token }) as never;
  // Newest record first: the next page is asked for from one below the last `create_time`, so 500
  // leads to an `end_time` of 499.
  const openPage = (create_time: number, has_more: boolean) =>
    of({ records: [{ create_time: create_time + 1 }, { create_time }], has_more, next_token: '' }) as never;
  plans.mockReturnValueOnce(planPage(20, 'a')).mockReturnValueOnce(planPage(3, ''));
  open.mockReturnValueOnce(openPage(500, true)).mockReturnValueOnce(openPage(300, false));
  // Plans give 20 + 3 and investments 2 + 2.
  expect(await firstValueFrom(countStructured())).toBe(27);
  expect(plans.mock.calls.map(([token]) => token)).toEqual([undefined, 'a']);
  expect(open.mock.calls[1]?.[0].end_time).toBe(499);
});

describe('selling a coin', () => {
  const pairs = (...names: string[]) =>
    new Map(
      names.map((name) => [name, { base: name.split('/')[0] ?? '', quote: name.split('/')[1] ?? '', amount: 4 }]),
    );
  const create = jest.fn((_request: object) => of({ orderId: '7' }));
  const read = jest.fn((): Observable<unknown> => of(undefined));
  const api = { createOrderObservable: create, getSpotOrder: read } as unknown as Parameters<typeof MoveUSSellCoin>[0];
  // Takes the order out of the request by position, whatever key it is sent under.
  const sold = () => create.mock.calls.map(([request]) => Object.values(request)[0]);
  const order = (isRunning: boolean, filled_value = 0.51239, feeCoin = 'BTC') =>
    of({ isRunning, quote: 'BTC', exchangeCustomOrder: { filled_value, fee: 0.001, feeCoin } });
  const sale = (amount: string, ...names: string[]) =>
    firstValueFrom(MoveUSSellCoin(api, { base: 'ABC' }, amount, pairs(...names)));

  // Clears the recorded calls but keeps the implementations, so `create` still answers with an
  // order id.
  beforeEach(() => jest.clearAllMocks());

  it('takes one order where there is a market against dollars', async () => {
    await sale('12.34567', 'ABC/USDT', 'ABC/BTC', 'BTC/USDT');
    // The direct market wins although a way through BTC exists too. The amount is cut to the
    // pair's 4 decimals, not rounded, which would give 12.3457.
    expect(sold()).toEqual([expect.objectContaining({ base: 'ABC', quote: 'USDT', side: 'sell', amount: '12.3456' })]);
  });

  // The first sale brings 0.51239 BTC. A fee of 0.001 in BTC leaves 0.51139, cut to 0.5113; a fee
  // in XYZ leaves the proceeds whole, cut to 0.5123.
  it.each([
    ['in the coin between', 'BTC', '0.5113'],
    ['in another one', 'XYZ', '0.5123'],
  ])(
    'waits until the first of two sales has ended, and sells what it brought less a fee %s',
    async (_, feeCoin, amount) => {
      jest.useFakeTimers();
      // No answer, a failure and a running order must each lead to another read. The 0.1 filled so
      // far must not be taken for the final proceeds.
      read
        .mockReturnValueOnce(of(undefined))
        .mockReturnValueOnce(throwError(() => 'down'))
        .mockReturnValueOnce(order(true, 0.1, feeCoin))
        .mockReturnValue(order(false, undefined, feeCoin));
      const selling = sale('5', 'ABC/BTC', 'BTC/USDT');
      // The clock has to be advanced before the await: with fake timers the waits between reads
      // would never end by themselves.
      jest.advanceTimersByTime(5000);
      await selling;
      jest.useRealTimers();
      expect(sold()).toMatchObject([
        { base: 'ABC', quote: 'BTC', amount: '5' },
        { base: 'BTC', quote: 'USDT', amount },
      ]);
    },
  );

  it.each([
    ['nobody buys it', [], -1, 0],
    ['the coin between can’t be sold', ['ABC/BTC'], -3, 0],
    ['the first sale was canceled', ['ABC/BTC', 'BTC/USDT'], -4, 1],
  ])('fails when %s', async (_, names, code, orders) => {
    // The order has ended with nothing filled. This matters only in the last case; in the other
    // two no order may be placed at all, since the whole way to dollars must exist before the
    // first sale.
    read.mockReturnValue(order(false, 0, 'XYZ'));
    await expect(sale('5', ...names)).rejects.toMatchObject({ code });
    expect(create).toHaveBeenCalledTimes(orders);
  });
});
