import type { Desk } from '@/features/bots';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import type { RecurringBuy } from '../recurringBot';
import { recurringMore } from './recurringMore';

const desk: Desk = {
  api: publicTradeAPI,
  sheet: StackSheetContextInterfaceDefault,
  $st: ((key: string) => key) as Desk['$st'],
};
const portfolio = [{ base: 'BTC', interval: '600', per_volume: '15' }];
const CHANGES = ['addPosition', 'modifyAipInvest', 'modifyAipPeriod', 'adjustParam', 'note'];

test.each([
  ['runs', 'running', { status: 'open' }, [...CHANGES, 'about', 'suspend', 'stop']],
  ['is paused', 'paused', { status: 'open' }, [...CHANGES, 'about', 'resume', 'stop']],
  ['waits for its start', 'condition_lock', { status: 'open' }, [...CHANGES, 'about', 'stop']],
  [
    'copies another',
    'running',
    { status: 'open', copy_type: 'copy_trade', copy_from: '9' },
    [...CHANGES, 'origin', 'about', 'suspend', 'stop'],
  ],
  ['is being stopped', 'lock_currency', { status: 'canceling' }, ['note', 'about']],
  ['has ended', 'canceled', { status: 'canceled' }, ['about']],
] as const)('what the owner of a bot that %s can do with it', (_, status, record, types) => {
  const bot = orderOf(serverBot('enhanced_aip', { status, portfolio }, record)) as RecurringBuy;
  expect(recurringMore(bot, desk).map(({ type }) => type)).toEqual(types);
});
