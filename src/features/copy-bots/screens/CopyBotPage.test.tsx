/*
 * Opens the bot page under two config versions and counts how often it shows a toast and goes
 * back. Faked timers let the page's delay pass at once.
 */
import { act } from '@testing-library/react-native';
import { NEVER } from 'rxjs';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { toast } from '@/ui/overlays/toast';
import { openPage } from '@/ui/testing';
import CopyBotPage from './CopyBotPage';

/**
 * The prefix `mock` is required: Jest refuses other outer variables in a mock factory.
 */
const mockGoBack = jest.fn();
jest.mock('@/ui/headers/NavigationHeader', () => ({
  ...jest.requireActual('@/ui/headers/NavigationHeader'),
  useGoBack: () => mockGoBack,
}));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

it.each([
  ['the first edition says that it has no such page, and leaves', 'v1', 1],
  ['the second edition shows it', 'v2', 0],
] as const)('%s', async (_what, edition, times) => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // The bot never arrives, so the counts come from what the page does on opening.
  jest.spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder').mockReturnValue(NEVER);
  HostConfigInitManager.share.configVersion = edition;
  openPage(CopyBotPage, { qvOrderId: '7', qvOrderType: 'grid_v4' });
  // Well past the 200 ms after which the page leaves.
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(toast).toHaveBeenCalledTimes(times);
  expect(mockGoBack).toHaveBeenCalledTimes(times);
  jest.useRealTimers();
});
