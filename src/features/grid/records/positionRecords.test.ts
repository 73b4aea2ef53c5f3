/*
 * Checks how the records of a grid's changes read once they are turned into display data. A raw
 * record goes through `told`, which calls `readPositionRecord` and flattens the result into one
 * line, so a case compares a single string. The later tests build the end of a bot with
 * `closingRecord` from a closed grid and its sales, then read it back through the same helper or
 * merge it into a list with `withClosing`.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { WirePositionRecord } from '@/lib/trade/wireBotAnswers';
import { type ClosedGrid, closingRecord, readPositionRecord, withClosing } from './positionRecords';

const COINS = { baseDisplay: 'BTC', quote: 'USDT' };

/** A record as a text: "title: moved | note | figures". */
function told(record: Partial<WirePositionRecord> | undefined): string | undefined {
  // The record is spread last, so its fields win over the defaults and a case names just what
  // matters to it.
  const change = record && readPositionRecord({ qv_order_id: '1', type: '', create_time: 5, ...record }, COINS);
  if (!change) return undefined;
  const moved = change.moved?.amounts.map(([amount, coin]) => `${amount} ${coin}`).join(' + ') ?? '';
  const note = change.note ? [change.note.text, change.note.amount ?? '', change.note.coin ?? ''].join(' ').trim() : '';
  // Drops the first two parts of a name: `grid_position_open_price` becomes `open_price`, and
  // `transaction_auto_sold_amount` becomes `sold_amount`.
  const figures = change.figures.map(
    ({ name, amount, coin }) => `${name.split('_').slice(2).join('_')} ${amount} ${coin}`,
  );
  return [`${change.title}: ${moved}`, note, figures.join(', ')].join(' | ');
}

// For added money and changed settings, the sign of `base_amount` decides between bought and sold
// figures. A negative `quote_amount` is told in the note without its sign: -5 reads as 5 USDT.
it.each([
  [
    { type: 'open', invest_amount: '0', base_amount: '1', quote_amount: '50', avg_price: '100' },
    'grid_position_open: 1 BTC + 50 USDT |  | open_price 100 USDT',
  ],
  [
    {
      type: 'add_position',
      invest_amount: '70',
      invest_coin: 'USDT',
      base_amount: '-1',
      quote_amount: '-5',
      avg_price: '9',
    },
    'grid_position_add_position: 70 USDT | grid_position_add_position_des_1 5 USDT | sell_out_amount 1 BTC, sell_out_avg_price 9 USDT',
  ],
  [
    { type: 'adjust_params', invest_amount: '0', base_amount: '0', quote_amount: '3' },
    'grid_position_adjust_position:  | grid_position_adjust_params_des | ',
  ],
  [
    {
      type: 'adjust_params',
      invest_amount: '0',
      base_amount: '-2',
      quote_amount: '8',
      avg_price: '4',
      invest_coin: 'USDT',
    },
    'grid_position_adjust_position:  |  | sell_out_amount 2 BTC, sell_out_avg_price 4 USDT, quote_amount 8 USDT',
  ],
  [{ type: 'something_new' }, undefined],
])('%j', (record, text) => {
  expect(told(record)).toBe(text);
});

const GRID: ClosedGrid = { id: '1', closeTimestamp: 7, convertCoin: true, baseAmount: 0, quoteAmount: 250 };
const sale = (filled_amount: number, filled_value: number) =>
  ({ exchangeCustomOrder: { filled_amount, filled_value, feeInQuote: filled_value / 1000 } }) as SpotOrder;
/**
 * Together 0.5 BTC for 150 USDT, an average of 300, with fees of 0.06 + 0.09 = 0.15 USDT.
 */
const SALES = [sale(0.2, 60), sale(0.3, 90)];

it('tells how a bot ended whose coins were sold, and what was too little to be sold', () => {
  // The last figure is the quote coins held before the sale: 250 - 150 + 0.15 = 100.15.
  const figures = 'sold_amount 0.5 BTC, sold_avg_price 300 USDT, close_quote_amount 100.15 USDT';
  expect(told(closingRecord(GRID, SALES))).toBe(`grid_position_close: 250 USDT |  | ${figures}`);
  expect(told(closingRecord({ ...GRID, baseAmount: 0.001 }, SALES))).toBe(
    `grid_position_close: 250 USDT + 0.001 BTC | grid_position_close_des_1_1 0.001 BTC | ${figures}`,
  );
  // A part of a copy's gains went to the owner of the original.
  expect(told(closingRecord({ ...GRID, shared: new SafeDecimal(12) }, SALES))).toContain(': 238 USDT');
  // Undefined stands for sales that aren't known yet, an empty list for a bot that sold nothing.
  expect(closingRecord(GRID, undefined)).toBeUndefined();
  // Above its range the grid had no coins left to sell.
  const whole = 'grid_position_close: 250 USDT | grid_position_close_des_2 | close_price 90 USDT';
  expect(told(closingRecord({ ...GRID, closedPrice: 90 }, []))).toBe(whole);
});

it('tells of an end only where the server has told of none', () => {
  const end = closingRecord({ ...GRID, convertCoin: false, closedPrice: 90 }, []);
  expect(told(end)).toBe('grid_position_close: 250 USDT | grid_position_close_des_2 | close_price 90 USDT');
  const open = { qv_order_id: '1', type: 'open', create_time: 1 };
  // The end goes in front, as the list runs from the newest to the oldest.
  expect(withClosing([open], end)).toEqual([end, open]);
  expect(withClosing([{ ...open, type: 'close' }, open], end)).toHaveLength(2);
});
