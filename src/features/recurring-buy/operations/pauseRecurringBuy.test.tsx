import { act, screen } from '@testing-library/react-native';
import type { Desk } from '@/features/bots';
import { HOUR } from '@/lib/common/durations';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { hidden } from '@/ui/overlays/testing';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import { openPage } from '@/ui/testing';
import type { RecurringBuy } from '../recurringBot';
import { askToPauseOrResume } from './pauseRecurringBuy';

const desk: Desk = {
  api: publicTradeAPI,
  sheet: StackSheetContextInterfaceDefault,
  $st: ((key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')) as Desk['$st'],
};

test('whoever thinks for hours about letting a bot go on reads when it really buys next', () => {
  jest.useFakeTimers();
  const portfolio = [{ base: 'BTC', interval: '86400', per_volume: '15', first_trade_time: Date.now() - HOUR }];
  const bot = orderOf(serverBot('enhanced_aip', { status: 'paused', portfolio }, { status: 'open' })) as RecurringBuy;
  openPage(() => null);
  act(() => askToPauseOrResume(bot, desk));
  expect(screen.getByText(/23 grid_order_lasting_hour/, hidden)).toBeTruthy();
  act(() => jest.advanceTimersByTime(20 * HOUR));
  expect(screen.getByText(/03 grid_order_lasting_hour/, hidden)).toBeTruthy();
});
