/*
 * Compares the complete list of calls to a spied `ReportManager.report`, so an extra event fails a
 * test just as a missing one does.
 */
import { ReportManager } from '@/core/reports/ReportManager';
import { reportConfirmation } from './reportConfirmation';

// Both copies have a `copyFrom`, so the single event shows that the copy type decides.
it('a copy from the ranking names its original, others don’t', () => {
  const report = jest.spyOn(ReportManager, 'report').mockResolvedValue();
  reportConfirmation({ copyType: 'home_rank', copyFrom: '7' }, 'grid_v4');
  reportConfirmation({ copyType: 'follow', copyFrom: '8' }, 'grid_v4');
  expect(report.mock.calls).toEqual([['app_ranking_copy_ok', { value: '7' }]]);
});

// The rows follow the order of the fallbacks: `subType`, then `sub_order_type`, then the order
// type.
it.each([
  ['smart_rebalance', { subType: 'double_coins' }, 'double_coins'],
  ['martingale', { sub_order_type: 'smart_trade' }, 'smart_trade'],
  ['grid_v4', {}, 'grid_v4'],
] as const)('a %s bot that is set up again after a move is reported once', (type, bot, value) => {
  const report = jest.spyOn(ReportManager, 'report').mockResolvedValue();
  report.mockClear();
  reportConfirmation({ copyType: 'migrate_reopen' }, type, bot);
  expect(report.mock.calls).toEqual([['recreate_bot_create_app', { value }], ['recreate_bot_ok_app']]);
});
