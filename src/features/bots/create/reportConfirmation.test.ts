import { ReportManager } from '@/core/reports/ReportManager';
import { reportConfirmation } from './reportConfirmation';

it('a copy from the ranking names its original, others don’t', () => {
  const report = jest.spyOn(ReportManager, 'report').mockResolvedValue();
  reportConfirmation({ copyType: 'home_rank', copyFrom: '7' }, 'grid_v4');
  reportConfirmation({ copyType: 'follow', copyFrom: '8' }, 'grid_v4');
  expect(report.mock.calls).toEqual([['app_ranking_copy_ok', { value: '7' }]]);
});
