import { act, fireEvent, screen } from '@testing-library/react-native';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { listIds } from '../lists/testIds';
import { openPage } from '../testing';
import { BalancesPending } from './BalancesPending';

test('balances that don’t come are told of after a while, and asked for again by a press', () => {
  jest.useFakeTimers();
  const ask = jest.spyOn(BalanceProvider.instance, 'notifyRefreshBalance');
  openPage(() => <BalancesPending height={90} />);
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
  act(() => jest.advanceTimersByTime(5001));
  fireEvent.press(screen.getByTestId(listIds.retry));
  expect(ask).toHaveBeenCalledTimes(1);
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
  act(() => jest.advanceTimersByTime(5001));
  expect(screen.getByTestId(listIds.retry)).toBeTruthy();
});
