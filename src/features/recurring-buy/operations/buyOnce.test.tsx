import { act, fireEvent, screen } from '@testing-library/react-native';
import { map, NEVER, type Observable, of, throwError, timer } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { useDesk } from '@/features/bots';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden } from '@/ui/overlays/testing';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { openPage } from '@/ui/testing';
import { buyOnce } from './buyOnce';

const buy = jest.spyOn(CopyBotApi, 'cbOrdersEnhancedAipTransfer');
const end = jest.spyOn(CopyBotApi, 'transferEnd');
const ACCEPTED = { qv_order_id: '7', action_id: 'a' };

function Sheet() {
  const desk = useDesk();
  return <PButton testID="buy" text="buy" onPress={() => buyOnce('7', '50', desk)} />;
}

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const told = () => screen.queryByTestId(overlayIds.toast, hidden);
const isOpen = () => screen.queryByTestId('buy', hidden) !== null;

function pressBuy(answer: Observable<typeof ACCEPTED>, ending: Observable<boolean> = NEVER): void {
  buy.mockReset().mockReturnValue(answer);
  end.mockReset().mockReturnValue(ending);
  openPage(() => null);
  act(() => appSheet().present(StackBottomSheetType.custom, <Sheet />));
  pass(1000);
  fireEvent.press(screen.getByTestId('buy', hidden));
  pass(1000);
}

beforeEach(() => jest.useFakeTimers());

/** Closes the sheet and lets toasts go before the next test. */
function leave(): void {
  act(() => appSheet().dismissAll());
  pass(5000);
}

const refusal = (code: number | string) => throwError(() => ErrorGenerate.generateError(code, 'no'));

test.each([
  ['was carried out', of(ACCEPTED), of(true), 'Bought', false],
  ['was accepted and then failed', of(ACCEPTED), of(false), 'No money was spent', false],
  ['was refused, and can be corrected', refusal(-20002), NEVER, 'no', true],
])('one more buy %s', (_, answer, ending, text, staysOpen) => {
  pressBuy(answer, ending);
  expect(told()).toHaveTextContent(new RegExp(text));
  expect(isOpen()).toBe(staysOpen);
  expect(buy).toHaveBeenCalledTimes(1);
  leave();
});

test('one more buy got no answer, and is not offered again', () => {
  pressBuy(refusal(NO_ANSWER));
  expect(screen.getByText(/may have worked or not/, hidden)).toBeTruthy();
  expect(isOpen()).toBe(false);
  expect(buy).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByTestId(overlayIds.action(0), hidden));
  leave();
});

test('a buy that takes long lets people go on, and tells its end when that comes', () => {
  const late = timer(20_000).pipe(map(() => true));
  pressBuy(of(ACCEPTED), late);
  expect(told()).toBeNull();
  pass(8000);
  expect(told()).toHaveTextContent(/still working on it/);
  expect(isOpen()).toBe(false);
  pass(20_000);
  expect(told()).toHaveTextContent('Bought');
  leave();
});

test('nobody hears of a buy of the user before', () => {
  const late = timer(20_000).pipe(map(() => true));
  pressBuy(of(ACCEPTED), late);
  pass(8000);
  act(endUserRequests);
  pass(20_000);
  expect(told()).toBeNull();
  leave();
});
