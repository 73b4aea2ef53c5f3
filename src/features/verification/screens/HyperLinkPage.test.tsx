/*
 * Checks how the page waits for a link to be opened, on fake timers and with both service calls
 * replaced. A test opens a link by setting `confirmed` to its id, or by changing what `look`
 * returns, and then lets time pass until the page looks again. `verify` records the answer that
 * the page gives to its session.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { ErrorGenerate, NO_ANSWER, NOT_SENT } from '@/lib/common/failure';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { verificationIds } from '../testIds';
import HyperLinkPage from './HyperLinkPage';

const send = jest.spyOn(AccountService, 'sendHyperlink');
const look = jest.spyOn(AccountService, 'verifyHyperlink');
const verify = jest.fn();

const press = (id: string) => fireEvent.press(screen.getByTestId(id));
const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

let confirmed: string | undefined;
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  confirmed = undefined;
  // The id of a link is its way, "email" or "sms", so `look` can tell which one is opened.
  send.mockImplementation(({ type }) => of({ code_id: `${type}` }));
  look.mockImplementation(({ code_id }) => of({ is_confirmed: code_id === confirmed }));
  const verifyAccount = { email: 'ann****@zorvik.test', sms: '+12025****0187' };
  openPage(HyperLinkPage, { txnId: 't', action: 'withdraw', verifyAccount, verify });
});
afterEach(() => jest.useRealTimers());

test.each([
  ['gets no answer', NO_ANSWER],
  ['knows that it is offline', NOT_SENT],
])('a phone that %s while the user reads their mail goes on looking', (_, code) => {
  press(verificationIds.sendLink);
  // Fails for a whole minute. If a failure ended the search, the `verify` expected below would
  // never come.
  look.mockReturnValue(throwError(() => ErrorGenerate.generateError(code, '')));
  pass(60);
  look.mockReturnValue(of({ is_confirmed: true }));
  expect(verify).not.toHaveBeenCalled();
  pass(5);
  expect(verify).toHaveBeenCalledTimes(1);
});

test('the first link that is opened counts, whichever way it came', () => {
  press(verificationIds.sendLink);
  // The link to the other way is hidden while the button counts down.
  pass(61);
  press(verificationIds.otherLink);
  press(verificationIds.sendLink);
  // The text message isn't a resend, though an email went before it.
  expect(send.mock.calls.map(([{ type, is_resend }]) => [type, is_resend])).toEqual([
    ['email', false],
    ['sms', false],
  ]);
  confirmed = 'sms';
  pass(5);
  expect(look).toHaveBeenLastCalledWith(expect.objectContaining({ type: 'sms', code_id: 'sms' }));
  expect(verify).toHaveBeenCalledTimes(1);
});

test('a link that nobody opens runs out, which is told', () => {
  press(verificationIds.sendLink);
  // A link lives for five minutes: at 299 seconds nothing is told yet, at 305 the alert is up.
  pass(299);
  expect(screen.queryByText('The link has expired')).toBeNull();
  pass(6);
  settle();
  expect(screen.getByText('The link has expired')).toBeTruthy();
  expect(verify).not.toHaveBeenCalled();
});
