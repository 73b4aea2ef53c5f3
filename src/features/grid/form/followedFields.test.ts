/*
 * Checks which settings of an existing bot become the first values of a new grid form. `fieldsOf`
 * puts changes into a server record, converts that to an order and passes it to `followedFields`,
 * so the conversion is covered along with the choice of fields.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { followedFields } from './followedFields';
import { EMPTY_GRID } from './useGridParams';

/**
 * JavaScript would write the number 0.00000012 as 1.2e-7, which is why the bottom is this small:
 * the form has to show all its digits.
 */
const range = { top: '70000', bottom: '0.00000012', row: 21, grid_type: 'geometric' };
const fieldsOf = (record: WireBotRecord, data: object = {}, copyType?: OrderFollowType) =>
  followedFields({ order: TradeUtils.convertToExchangeOrder(changedBot(record, { ...range, ...data })), copyType });

it('takes over how a grid was set up, in full figures, but not what it was given', () => {
  const fields = fieldsOf(SERVER_BOTS.gridV4, { loss_stop: '45000', profit_stop: '', loss_stop_delay: 30 });
  expect(fields).toMatchObject({ top: '70000', bottom: '0.00000012', count: '21', amount: EMPTY_GRID.amount });
  expect(fields.advanced).toMatchObject({
    gridType: 'geometric',
    stopLostPrice: '45000',
    stopLostDelay: '30',
    takeProfitPrice: '',
  });
});

it.each([
  ['still waits for', null, '60000'],
  ['has reached', 1700000000000, ''],
])('a trigger price that the grid %s', (_, trigger_time, taken) => {
  // The two rows differ in `trigger_time` alone: null keeps the price of 60000, a time empties the
  // field.
  const trigger = { condition: '60000', condition_direction: '-1', trigger_time };
  expect(fieldsOf(SERVER_BOTS.gridV4, trigger).advanced.triggerPrice).toBe(taken);
});

it('begins empty after a bot that is no such grid', () => {
  expect(fieldsOf(SERVER_BOTS.ig)).toEqual(EMPTY_GRID);
});

it.each([
  ['one coin', { init_base_amount: '0', init_quote_amount: '1500.5' }, '1500.5'],
  ['both coins, by its orders', { init_base_amount: '0.5', per_volume: '0.0125' }, '0.0125'],
])('a grid that moves with its owner keeps what it was given: in %s', (_, data, text) => {
  // With a base amount of 0 the field gets the total of 1500.5. With 0.5 it gets the 0.0125 of one
  // order, not the 0.5.
  expect(fieldsOf(SERVER_BOTS.gridV4, data, 'migrate_reopen').amount.text).toBe(text);
});
