/*
 * Pins down the figures that depend on a bot's age: its yearly return, its working time, and the
 * sections of a small grid card. The bots are built from server records with a few fields
 * replaced, so the conversion from the wire format is tested along with them.
 */
import { DAY } from '@/lib/common/durations';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import type { BotKind } from './BotKind';
import { annualizedHandle, workingTime } from './botTimes';
import { gridCardSections } from './hooks/useGridOrderLayoutInfo';
import { isBot, registerBotKind } from './kinds';

describe('a yearly return', () => {
  // Worked numbers: 36.5 days are a tenth of a year, so a gain of 1% becomes 1 × 10 = 10%, while a
  // loss of 1% becomes 0.99 to the tenth power, 0.9044, hence -9.56%. A gain of 300% in one day
  // would be 109,500% and is cut off at the limit.
  it.each([
    ['a gain adds up', 1, 36.5 * DAY, '10%'],
    ['a loss of a whole year', -1, 365 * DAY, '-1%'],
    ['a loss is compounded', -1, 36.5 * DAY, '-9.56%'],
    ['of nothing', 0, DAY, '0%'],
    ['of a bot that has won much', 300, DAY, '99,999%+'],
    ['of a bot that has just won something', 0.01, DAY - 1, '--'],
    ['of a bot that has just lost something, by a clock that is wrong', -0.5, -DAY, '--'],
    ['that is not known', undefined, DAY, '--'],
  ])('%s', (_name, percent, elapsed, text) => {
    expect(annualizedHandle(percent, elapsed)).toBe(text);
  });
});

const kind = { orders: { grid_v4: {}, smart_trade: {}, stop_limit_pro: {} }, forms: {}, lines: {} };

/**
 * `record` replaces fields of the order itself, `data` fields of its nested `qv_order_data`, whose
 * other fields are kept. The kind is registered before the order is converted and checked.
 */
function botWith(usual: (typeof SERVER_BOTS)['gridV4' | 'smartTrade' | 'SL_Pro'], record: object, data: object) {
  registerBotKind(kind as unknown as BotKind);
  const bot = orderOf({ ...usual, ...record, qv_order_data: { ...usual.qv_order_data, ...data } });
  // Fails early on a wrong fixture, and narrows the type for the return.
  if (!isBot(bot)) throw new Error('Not a bot');
  return bot;
}
const gridWith = (record: object, data: object) => botWith(SERVER_BOTS.gridV4, record, data);

test('a bot works from its trigger on, and a closed one no longer than to its end', () => {
  const close_time = 1_700_000_000_000;
  const closed = { status: 'canceled', create_time: close_time - 5 * DAY, close_time };
  const trigger = { condition: '60000', condition_direction: 1, trigger_time: close_time - 2 * DAY };
  expect(workingTime(gridWith(closed, {}))).toBe(5 * DAY);
  // Created five days before its end but triggered two days before it, so only two days count.
  expect(workingTime(gridWith(closed, trigger))).toBe(2 * DAY);
  expect(workingTime(gridWith({ ...closed, create_time: close_time }, {}))).toBe(0);
  // For conditional orders the trigger is the end of their work, not its start.
  const end = { trigger_time: close_time - 1000 };
  // Counted from the trigger, the result would be 1000 milliseconds instead of five days.
  expect(workingTime(botWith(SERVER_BOTS.smartTrade, closed, end))).toBe(5 * DAY);
  expect(workingTime(botWith(SERVER_BOTS.SL_Pro, closed, end))).toBe(5 * DAY);
  // The bot was created in the future, because the phone's clock is behind.
  expect(workingTime(gridWith({ status: 'open', create_time: Date.now() + DAY }, {}))).toBe(0);
});

test('small cards tell more while a bot is on its way, and nothing of trades before its first', () => {
  const running = gridWith({ status: 'open' }, { status: 'running' });
  expect(gridCardSections(running, 'fullMode')).toEqual({ chart: true, params: true, transactions: true });
  expect(gridCardSections(running, 'nanoMode')).toEqual({ chart: false, params: false, transactions: false });
  const closing = gridWith({ status: 'canceling' }, { status: 'destroy_grid' });
  expect(gridCardSections(closing, 'nanoMode')).toEqual({ chart: false, params: true, transactions: true });
  // A null trigger time together with a condition means the bot still waits, so even the full mode
  // has no chart or transactions to show.
  const waiting = gridWith({ status: 'open' }, { condition: '60000', condition_direction: 1, trigger_time: null });
  expect(gridCardSections(waiting, 'fullMode')).toEqual({ chart: false, params: true, transactions: false });
});
