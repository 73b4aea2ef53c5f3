/*
 * Opens the list of coins on a real stack and leaves it by going back or by choosing. It then
 * compares the calls of onResult and the reports that were sent.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { ReportManager } from '@/core/reports/ReportManager';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { openStack } from '@/ui/testing';
import DWCoinSelectPage from './DWCoinSelectPage';
import { transferIds } from './testIds';

it.each([
  ['BUY_SELL', 'back', 1],
  ['BUY_SELL', 'a choice', 0],
  [undefined, 'back', 0],
] as const)(
  'the list of coins that %s has opened reports a way back without a choice: %s',
  async (from, way, times) => {
    const report = jest.spyOn(ReportManager, 'report').mockClear().mockResolvedValue();
    const onResult = jest.fn();
    openStack({ dwCoinSelect: DWCoinSelectPage });
    await act(async () =>
      navigate('dwCoinSelect', { coinNameList: [{ coinName: 'BTC', protocol: 'BTC' } as DWCoinInfo], onResult, from }),
    );
    // The asynchronous act also lets queued microtasks run. The page decides about its report in
    // one, so the expectations below would come too early without it.
    await act(async () => {
      if (way === 'back') navigationRef.goBack();
      else fireEvent.press(screen.getByTestId(transferIds.choice('BTC')));
    });
    // For BUY_SELL, going back gives no result and one report, while a choice gives one result and
    // no report.
    expect(onResult).toHaveBeenCalledTimes(way === 'back' ? 0 : 1);
    expect(report.mock.calls).toEqual(times ? [['app_buy_sell_deposit_Cancel']] : []);
  },
);
