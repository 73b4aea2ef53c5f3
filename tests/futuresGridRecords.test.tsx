/*
 * Checks the records that a futures grid or futures smart trade leaves behind, and the texts made
 * from them. The first tests bring about events on the exchange, such as a failed transfer, a
 * funding or a closing, then load the lists through their hooks and compare them with what was
 * done. These lists start loading when setParams is called, and further pages are asked for with
 * the token of the last one. The texts are compared as keys with their values filled in, as $st
 * gives them.
 */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { useGFCloseOrderInfo } from '@/lib/bot-trading/futuresGrid/closeInfo';
import { GridV4FuturesRiskLess } from '@/lib/bot-trading/futuresGrid/compensation';
import { GFMarginProcessor } from '@/lib/bot-trading/futuresGrid/marginTransfer';
import { useAdjustRecordList } from '@/lib/bot-trading/futuresGrid/records/adjustRecordList';
import { useRenderAdjustItem, withClosingSteps } from '@/lib/bot-trading/futuresGrid/records/closingSteps';
import { formatFundingRecord, useFetchOrderIncome } from '@/lib/bot-trading/futuresGrid/records/incomeRecords';
import { formatMarginRecord, useFetchTransferRecord } from '@/lib/bot-trading/futuresGrid/records/transferRecords';
import { $st } from '@/lib/bot-trading/testing';
import { now as serverNow } from '@/lib/common/serverTime';
import { answer, api, paidBy, sheet, tellExchange, wait, withContractBots } from './contractBotsApp';
import { GRID_TYPE, LONG, openGrid, SIDEWAYS } from './futuresGridApp';

withContractBots();

/**
 * In milliseconds, the unit that wait takes.
 */
const HOURS = 3_600_000;

it('a grid that has ended tells how it went: its changes, its fees and its transfers', async () => {
  const grid = await openGrid(SIDEWAYS);
  await grid.move(1.03);
  // Holds for one transfer only: the 50 sent first fails and the 100 after it goes through, as the
  // list of transfers shows at the end.
  await tellExchange('transfers', { end: 'error' });
  const inputs = () => ({ ...grid, exchangeOrder: grid.order, balance: '10000', $st });
  for (const amount of ['50', '100']) {
    await grid.change(() => GFMarginProcessor({ ...inputs(), type: 'in', amount }));
  }
  // Long enough for one funding to be paid, which gives the list of incomes its single entry.
  await wait(8 * HOURS);
  await grid.reread();
  // Read before closing, to be compared later with the amount that the record of the closing
  // names.
  const { figures } = await sheet(
    () => useGFCloseOrderInfo({ order: grid.order, tradeAPI: api }),
    (shown) => shown.figures !== undefined,
  );
  await answer(api.cancelOrderObservable(grid.order));
  await wait();
  await grid.reread();

  const { result } = renderHook(() => {
    const changes = useAdjustRecordList(grid.id, GRID_TYPE);
    // The items are made from the list of changes in the same render, so they follow it when it
    // loads.
    return {
      items: useRenderAdjustItem(changes.list, { ...grid, symbol: grid.symbolInfo, $st }),
      lists: [
        changes,
        useFetchOrderIncome({ id: grid.id, orderType: GRID_TYPE }),
        useFetchTransferRecord({ id: grid.id, orderType: GRID_TYPE, type: 'margin' }),
      ] as const,
    };
  });
  for (const list of result.current.lists) list.setParams({});
  await waitFor(() => expect(result.current.lists.some(({ loading }) => loading)).toBe(false));
  // Read again after the wait, because each render gives a new result and an earlier one would
  // still hold empty lists.
  const { items, lists } = result.current;
  const [, incomes, transfers] = lists;

  // Newest first: the sale of the grid's Bitcoin for USDT, the closing, and the opening at the
  // bottom.
  expect(items.map(({ typeTitle }) => typeTitle)).toEqual([
    'grid_position_sell_to_usdt_title',
    'grid_position_close_position_title',
    'grid_position_open',
  ]);
  const [, paid = ''] = /^grid_position_get ([\d,.]+) USDT$/.exec(items[0]?.invest ?? '') ?? [];
  // The sheet shows an estimate, and both figures are rounded.
  expect(Number(paid.replace(',', ''))).toBeCloseTo(Number(figures?.settlement), 1);
  // The grid counts in Bitcoin, so its funding does too. The exact amount hangs on the price,
  // hence a pattern that asks for a small positive value.
  expect(incomes.list.map((income) => formatFundingRecord(income, $st))).toEqual([
    expect.objectContaining({
      title: 'grid_futures_funding_revenue',
      value: expect.stringMatching(/^\+0\.0+\d+ BTC$/),
    }),
  ]);
  expect(transfers.list.map((transfer) => formatMarginRecord(transfer, $st))).toMatchObject([
    { title: 'transfer_type_margin_in', value: '+100 USDT' },
    { title: 'grid_futures_transfer_failed transfer_type_margin_in', value: '+50 USDT' },
  ]);
});

it.each([
  ['in dollars', LONG],
  ['in Bitcoin', SIDEWAYS],
])('of a copied grid that counts %s, the close sheet tells what goes to the leader', async (_name, plan) => {
  // The leader's bot has to exist first, since its id goes into the copying grid. A ratio of 0.2
  // gives the leader a fifth of the profit.
  const { ids } = await tellExchange('copyBots', { bots: [{ days: 0, ratio: '0.2' }] });
  const grid = await openGrid(plan, {}, { copyType: 'copy_trade', copyFrom: ids[0] });
  // The price goes up and down and ends high, so that there is a profit to share.
  await grid.move(1.03, 0.97, 1.03, 0.97, 1.04);
  const { figures } = await sheet(
    () => useGFCloseOrderInfo({ order: grid.order, tradeAPI: api }),
    (shown) => shown.figures !== undefined,
  );
  // Guards the comparison that follows: with nothing to share, a settlement that forgot the leader
  // would match just as well.
  expect(figures?.shareValue.toNumber()).toBeGreaterThan(1);
  const paid = await paidBy(async () => {
    await answer(api.cancelOrderObservable(grid.order));
    await wait();
  });
  expect(paid).toBeCloseTo(Number(figures?.settlement), 2);
  await grid.reread();
  // A single closing step made by hand goes in. The step for the leader's share has to come from
  // the order, which is why it is reread after closing.
  const steps = withClosingSteps([{ type: 'close', key: '', create_time: 0, status: 'success' }], grid.order);
  expect(steps.map(({ type }) => type)).toContain('share_ratio');
});

it('the funding fees of a futures smart trade come page by page, each once', async () => {
  const type = 'futures_smart_trade';
  const { running } = await tellExchange('bots', { type, running: 1, closed: 0, symbols: ['BTC/USDT'] });
  await wait(8 * HOURS);
  const { result } = renderHook(() => useFetchOrderIncome({ id: running[0], orderType: type }));
  result.current.setParams({});
  // hasMore must be true here, or the loop below would never run and the test would say nothing
  // about pages.
  await waitFor(() => expect(result.current).toMatchObject({ loading: false, hasMore: true }));
  const [latest] = result.current.list;
  while (result.current.hasMore) {
    // The length is taken before asking for the next page. Growth is a surer sign than loading,
    // which may still be false from the page before.
    const { length } = result.current.list;
    result.current.setParams({ next_page_token: result.current.next_page_token });
    await waitFor(() => expect(result.current.list.length).toBeGreaterThan(length));
  }
  const { list } = result.current;
  // Compared by identity: later pages are added behind the first one, and its entries stay the
  // same objects.
  expect(list[0]).toBe(latest);
  // The key is blanked because the same fee loaded twice could have two keys. Without it both
  // would read alike, and the set would be smaller than the list.
  expect(new Set(list.map((income) => JSON.stringify({ ...income, key: '' }))).size).toBe(list.length);
  const now = formatFundingRecord(list[0] as (typeof list)[0], $st, false).date;
  expect(Math.abs(now - serverNow())).toBeLessThan(8 * HOURS);
});

it('a list that can’t be read isn’t an empty one', async () => {
  const { result } = renderHook(() => useFetchTransferRecord({ id: '404', orderType: GRID_TYPE }));
  result.current.setParams({});
  // The list is empty here too, so isError is all that lets a screen tell a failure from a bot
  // without transfers.
  await waitFor(() => expect(result.current).toMatchObject({ loading: false, isError: true, list: [] }));
});

it('a campaign fills in the form of a futures grid, and another name is told to be none', async () => {
  const preset = (copy_type: string) =>
    sheet(
      () => GridV4FuturesRiskLess.useConfig({ copy_type }),
      ({ loading }) => !loading,
    );
  expect((await preset('activity_compensation_first_grid')).config).toMatchObject({
    base: 'BTC.PERP',
    quote: 'USDT',
    leverage: '3',
    loss_stop_type: 'profit_ratio',
  });
  // A name that looks like a path must end with a message and no config, instead of loading for
  // ever or bringing some other preset.
  expect(await preset('../first')).toMatchObject({ config: undefined, errorMsg: { message: expect.any(String) } });
});
