/*
 * Follows the return given by useCopyBot through three readings: a first value, a changed one and
 * a failed one. Both requests are replaced by spies, and a small component prints the return so
 * that the test can read it from the screen.
 */
import { act, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { useCopyBot } from './useCopyBot';

const Rota = () => {
  const { data } = useCopyBot({ qvOrderId: '7', qvOrderType: 'grid_v4' });
  return <Text testID="rota">{data && String(data.overView?.rota)}</Text>;
};

test('the return of an open bot is read with its record, and stays while nobody can tell it', async () => {
  jest.useFakeTimers();
  const overview = jest.spyOn(copyTradeReads, 'queryBotStatisticOverview').mockReturnValue(of({ rota: '0.1' }));
  jest.spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder').mockReturnValue(of({} as CopyBot));
  // Matches the hook's gap between readings, so each call brings about one more.
  const afterHalfAMinute = () => act(() => jest.advanceTimersByTimeAsync(30_000));
  openPage(Rota);
  await act(async () => {});
  expect(screen.getByTestId('rota')).toHaveTextContent('0.1');
  overview.mockReturnValue(of({ rota: '-0.2' }));
  await afterHalfAMinute();
  expect(screen.getByTestId('rota')).toHaveTextContent('-0.2');
  // Only the overview fails. The hook then puts the last known one in its place, so -0.2 stays on
  // the screen.
  overview.mockReturnValue(throwError(() => new Error('down')));
  await afterHalfAMinute();
  expect(screen.getByTestId('rota')).toHaveTextContent('-0.2');
  jest.useRealTimers();
});
