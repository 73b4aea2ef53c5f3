/*
 * Checks how the end of a withdrawal reaches the form and the user. A small form sends through the
 * hook, and its fake session keeps the callbacks, so that a test can end the withdrawal in the way
 * it wants. Mocks count what the form is told, while toasts, dialogs and the page on top show what
 * the user sees. The setup presses the button once, so a withdrawal is already under way when a
 * test begins.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import * as signedInUser from '@/core/account/signedInUser';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { type AccountSessionParams, NO_MEANS } from '@/lib/account/AccountSession';
import type { BaseWithdrawSession } from '@/lib/account/transactionSessions';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openStack } from '@/ui/testing';
import { useWithdrawSession } from './useWithdrawSession';

let session: AccountSessionParams<string>;
/**
 * Copied into the session when the button is pressed, so a test has to change it before the press.
 */
let isSent: boolean;
const told = { onGone: jest.fn(), onSent: jest.fn(), openHistory: jest.fn() };
/**
 * Counts in the order gone, sent, history: [1, 0, 1] is a form that was emptied and a history that
 * was opened, without a word of success.
 */
const calls = () => [told.onGone, told.onSent, told.openHistory].map((mock) => mock.mock.calls.length);

function Form() {
  const { send } = useWithdrawSession();
  const begin = (params: typeof session) => {
    session = params;
    return { isSent, cancel: () => {} } as BaseWithdrawSession<string>;
  };
  return (
    <Text onPress={() => void send<string>({ action: 'withdraw', leaves: '50 USDT', begin, ...told })}>Withdraw</Text>
  );
}

const user = jest.spyOn(signedInUser, 'signedInUserId');
const lost = ErrorGenerate.generateError(TIME_OUT, '');
const toastText = () => screen.queryByTestId(overlayIds.toast);

beforeEach(() => {
  jest.useFakeTimers();
  isSent = true;
  // The mocks are shared by the tests, so counts left from one would spoil the next.
  for (const mock of Object.values(told)) mock.mockClear();
  user.mockReturnValue('ann');
  const pages = { MultiVerifyCodesPage: () => null, FAQPage: () => null, SupportPage: () => null };
  openStack({ withdraw: Form, ...pages }, { accountInfo: { userId: 'ann' } });
  act(() => navigate('withdraw'));
  act(() => screen.getByText('Withdraw').props.onPress());
});
afterEach(() => {
  // Toasts stay as long as it takes to read them.
  act(() => void jest.advanceTimersByTime(10_000));
  jest.useRealTimers();
});

it('shows the result on the page of the form, and elsewhere says a word', async () => {
  await act(async () => session.onSuccess('w1'));
  expect(calls()).toEqual([1, 1, 0]);

  act(() => screen.getByText('Withdraw').props.onPress());
  act(() => navigate('FAQPage'));
  // The form is no longer on top: it is emptied all the same, but a toast takes the place of its
  // result.
  await act(async () => session.onSuccess('w2'));
  expect(calls()).toEqual([2, 1, 0]);
  expect(navigationRef.getCurrentRoute()?.name).toBe('FAQPage');
  expect(toastText()).toHaveTextContent(/50 USDT is on its way/);
});

it('keeps the form when the wallet is at work before the withdrawal is sent', () => {
  // Ends the withdrawal from the setup, whose session counts as sent, to make room for one that
  // doesn't.
  act(() => session.onCancel());
  isSent = false;
  act(() => screen.getByText('Withdraw').props.onPress());
  act(() => session.onError(ErrorGenerate.generateError(-1, 'PROCESSING_ERROR')));
  expect(calls()).toEqual([0, 0, 0]);
  expect(toastText()).toHaveTextContent(/We're still working on this/);
});

it('keeps the form after a refusal', () => {
  act(() => session.onError(ErrorGenerate.generateError(-1, 'TAPI_WALLET_ABOVE_DAILY_LIMIT')));
  expect(calls()).toEqual([0, 0, 0]);
  expect(toastText()).toBeTruthy();
});

// The second row has the same error as the test above that keeps the form. Here the session counts
// as sent, so the money may have left.
it.each([
  ['the answer was lost', lost, /We got no answer/],
  ['the wallet still works on it', ErrorGenerate.generateError(-1, 'PROCESSING_ERROR'), /We're still working on this/],
])('empties the form and leads to the history when %s', (_, failure, text) => {
  act(() => session.onError(failure));
  settle();
  expect(screen.getByTestId(overlayIds.dialog)).toHaveTextContent(text);
  act(() => void fireEvent.press(screen.getByTestId(overlayIds.action(1))));
  expect(calls()).toEqual([1, 0, 1]);
});

// In both rows it is certain that nothing has left, so the form keeps its content and its
// callbacks stay silent.
it.each([
  ['the app can not confirm it', NO_MEANS, 'AccountSession requestPasskey not config', /Nothing was sent/],
  ['the exchange lets nothing leave', -1, 'TAPI_TRADE_WITHDRAW_FORBIDDEN', /Contact support to find out why/],
])('leads to support where %s', (_, code, message, text) => {
  act(() => session.onError(ErrorGenerate.generateError(code, message)));
  settle();
  expect(screen.getByTestId(overlayIds.sheet)).toHaveTextContent(text);
  act(() => void fireEvent.press(screen.getByTestId(overlayIds.action(1))));
  expect([calls(), navigationRef.getCurrentRoute()?.name]).toEqual([[0, 0, 0], 'SupportPage']);
});

it.each([
  ['success', () => session.onSuccess('w1')],
  ['lost answer', () => session.onError(lost)],
])('tells whoever signed in next nothing of a %s', async (_, end) => {
  // The withdrawal was begun as "ann", and the hook compares that with whoever is signed in at the
  // end.
  user.mockReturnValue('ben');
  await act(async () => end());
  expect([calls(), toastText(), screen.queryByTestId(overlayIds.dialog)]).toEqual([[0, 0, 0], null, null]);
});

it('asks for no codes after a sign-out: whoever signs in next finds the form', () => {
  const onTop = () => navigationRef.getCurrentRoute()?.name;
  act(() => session.requestVerifyData({ txn_id: 't', verifyTypes: ['email_code'], paramData: {} } as never));
  expect(onTop()).toBe('MultiVerifyCodesPage');
  // Stands for the sign-out: the hook closes the pages with its questions, which uncovers the
  // form.
  act(() => signedInUser.endUserRequests());
  expect(onTop()).toBe('withdraw');
});
