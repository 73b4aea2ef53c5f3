/*
 * Checks which channel hears of a confirmed adjustment: an addition of 0 is reported to one, an
 * addition of 25.5 to the other. The loss check and the confirmation are mocked, so almost empty
 * objects can stand for the adjustment and the grid.
 */
import { ReportManager } from '@/core/reports/ReportManager';
import type { GridAdjustment } from '@/lib/bot-trading/grid/GridAPProcessor';
import type { AdjustedGrid } from './adjustOperation';
import { presentAdjustment } from './GridAdjustAdviseSheet';

jest.mock('./adjustmentLoss', () => ({ isWorthAdvice: () => false }));
jest.mock('./confirmAdjustment', () => ({ confirmAdjustment: jest.fn() }));

it.each([
  ['0', 'channel_firebase'],
  ['25.5', 'channel_mixpanel'],
])('new prices that add %s are reported to %s', (addQuoteAmount, channel) => {
  const report = jest.spyOn(ReportManager, 'report').mockResolvedValue();
  presentAdjustment({ addQuoteAmount } as GridAdjustment, {} as AdjustedGrid);
  expect(report).toHaveBeenLastCalledWith('grid_adjust_param_confirm', { status: 'normal' }, [channel]);
});
