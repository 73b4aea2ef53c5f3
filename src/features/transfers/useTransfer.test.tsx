import { act, fireEvent, screen } from '@testing-library/react-native';
import { EMPTY, throwError } from 'rxjs';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { overlayIds } from '@/ui/overlays/testIds';
import { isShown, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { BalanceType } from './routes';
import TransferPage from './TransferPage';
import { transferIds } from './testIds';

jest.mock('@/core/balances/balanceHooks', () => ({ useBalanceByAPIKey: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // Toasts stay as long as it takes to read them.
  act(() => void jest.advanceTimersByTime(10_000));
  jest.useRealTimers();
});

it.each([
  ['is told as made', EMPTY, '', undefined],
  ['can be tried again after a refusal', throwError(() => ({ code: -6 })), '5', undefined],
  [
    'may have been made without an answer',
    throwError(() => ErrorGenerate.generateError(TIME_OUT, '')),
    '',
    /no answer/,
  ],
  ['may have been made when it broke off', throwError(() => ({ code: -15 })), '', /didn't get through. Check your bal/],
])('a transfer %s', async (_, answer, left, told) => {
  const balances = { balances: [{ base: 'USDT', available: '10' }] };
  jest.mocked(useBalanceByAPIKey).mockReturnValue({ trade: balances, swap: balances } as never);
  const readAgain = jest.spyOn(BalanceProvider.instance, 'notifyRefreshBalance').mockReturnValue(undefined);
  readAgain.mockClear();
  jest.spyOn(AssetAPILib, 'futureTransferObservable').mockReturnValue(answer);
  openPage(TransferPage, { fromAccount: BalanceType.SPOT });
  fireEvent.changeText(screen.getByTestId(transferIds.amount), '5');
  fireEvent.press(screen.getByTestId(transferIds.submit));
  settle();
  await act(async () => void fireEvent.press(screen.getByTestId(overlayIds.action(1))));
  settle();
  await act(async () => {});
  expect([isShown(overlayIds.money), readAgain.mock.calls.length]).toEqual(left ? [true, 0] : [false, 1]);
  expect(screen.getByTestId(transferIds.amount, { includeHiddenElements: true }).props.value).toBe(left);
  if (told) expect(screen.getByTestId(overlayIds.dialog)).toHaveTextContent(told);
  else expect(isShown(overlayIds.dialog)).toBe(false);
  // What is still open would lie above the page of the next test.
  if (left || told) await act(async () => void fireEvent.press(screen.getByTestId(overlayIds.action(0))));
  settle();
});
