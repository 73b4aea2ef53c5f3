/*
 * Runs the three code pages against a replaced `sendVerifyCode`, to check when codes go out, what
 * the fields accept and what an answer holds. A successful send answers with an id that repeats
 * its type, so the final call shows which sends the answer rests on. Time is faked, since the
 * pages make the user wait a minute between codes. The helpers find their fields and buttons by
 * test id, so a page has to be open before they are used.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { map, of, Subject, throwError } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import type { SignInName } from '@/lib/account/accountVocabulary';
import { ErrorGenerate, NO_ANSWER, type RequestFailure } from '@/lib/common/failure';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { readClipboard } from '@/platform/clipboard';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { verificationIds } from '../testIds';
import MultiVerifyCodesPage from './MultiVerifyCodesPage';
import TwoStepVerifyPage from './TwoStepVerifyPage';
import VerifyCodePage from './VerifyCodePage';

jest.mock('@/core/account/verifyCodes', () => ({ sendVerifyCode: jest.fn() }));
jest.mock('@/platform/clipboard');
const sendCode = jest.mocked(sendVerifyCode);

const accounts: SignInName[] = [
  { account: 'ann@zorvik.test', account_type: 'email', account_info_tag: 'master' },
  { account: '+12025550187', account_type: 'phone_number' },
];
/**
 * `VerifyCodePage` derives its fields from these accounts; the other two pages take theirs from
 * `params`.
 */
const open = (page: ComponentType, params: object) => openPage(page, params, { accountInfo: { accounts } });

const field = (kind: string) => screen.getByTestId(verificationIds.code(kind));
const type = (kind: string, text: string) => fireEvent.changeText(field(kind), text);
const press = (id: string) => fireEvent.press(screen.getByTestId(id));

beforeEach(() => {
  jest.useFakeTimers();
  // Also drops answers queued for a single call that an earlier test didn't use up.
  sendCode.mockReset();
  // A send for `sms` answers with `sms_code_id: 'sms'`, one for `voice` with `voice_code_id:
  // 'voice'`.
  sendCode.mockImplementation((_usage, [type]) => of({ code: 0, data: { [`${type}_code_id`]: type } }));
});
afterEach(() => jest.useRealTimers());

test('an operation is confirmed by all codes of the account, one of them by call', () => {
  const networkRequest = jest.fn(() => of(false));
  const onResult = jest.fn();
  open(VerifyCodePage, { action: 'open_whitelist_withdraw', networkRequest, onResult });
  // Opening the page sends one code to each address without a press. The authenticator needs none.
  expect(sendCode.mock.calls.map(([usage, types]) => [usage, types])).toEqual([
    ['open_whitelist_withdraw', ['sms']],
    ['open_whitelist_withdraw', ['email']],
  ]);
  expect(screen.getByText(/ann\*\*\*\*@zorvik\.test/)).toBeTruthy();

  // Passes the minute in which no other code can be sent. The button then offers the channels, and
  // the call is confirmed in a dialog.
  act(() => jest.advanceTimersByTime(61_000));
  press(verificationIds.sendCode('sms_code'));
  settle();
  press(verificationIds.channel('voice'));
  press(overlayIds.action(1));
  settle();

  // The space falls out, as the request below shows.
  type('sms_code', '111 111');
  // One digit short, which has to hold back the other two codes as well.
  type('email_code', '22222');
  type('verify_otp', '333333');
  press(verificationIds.confirmCodes);
  expect(screen.getByText('The email code has 6 digits.')).toBeTruthy();
  expect(networkRequest).not.toHaveBeenCalled();

  type('email_code', '222222');
  press(verificationIds.confirmCodes);
  // Both ids of the phone go along, but the digits count as `voice_code`, since the phone's last
  // code came by call.
  expect(networkRequest).toHaveBeenCalledWith({
    sms_code_id: 'sms',
    voice_code_id: 'voice',
    email_code_id: 'email',
    voice_code: '111111',
    email_code: '222222',
    otp_code: '333333',
  });
  // `networkRequest` emitted false, so all three fields are emptied and the page doesn't report a
  // result.
  expect(['sms_code', 'email_code', 'verify_otp'].map((kind) => field(kind).props.value)).toEqual(['', '', '']);
  expect(onResult).not.toHaveBeenCalled();
});

test('a code that is typed before it was sent confirms nothing until then', () => {
  // Holds back the answers of both sends until `next` is called.
  const sent = new Subject<void>();
  sendCode.mockImplementation((_usage, [type]) =>
    sent.pipe(map(() => ({ code: 0, data: { [`${type}_code_id`]: type } }))),
  );
  const networkRequest = jest.fn(() => of(false));
  open(VerifyCodePage, { networkRequest });
  for (const kind of ['sms_code', 'email_code', 'verify_otp']) type(kind, '111111');
  press(verificationIds.confirmCodes);
  // The keyboard's submit key is a second way to confirm, and has to be held back like the button.
  fireEvent(field('verify_otp'), 'submitEditing');
  expect(networkRequest).not.toHaveBeenCalled();
  // Completes both sends at once. The digits typed earlier are still there and needn't be typed
  // again.
  act(() => sent.next());
  fireEvent(field('verify_otp'), 'submitEditing');
  expect(networkRequest).toHaveBeenCalledWith(expect.objectContaining({ sms_code_id: 'sms', email_code_id: 'email' }));
});

test('an authenticator alone confirms an operation at once', () => {
  const networkRequest = jest.fn(() => of(false));
  // Opened without accounts, so there is no address to send to and no send to wait for.
  openPage(VerifyCodePage, { networkRequest });
  type('verify_otp', '111111');
  press(verificationIds.confirmCodes);
  expect(networkRequest).toHaveBeenCalledWith({ otp_code: '111111' });
});

// The address has a run of eight digits, 33669435. A paste that merely dropped the letters, or
// took the first six digits it met, would fill the field with a false code.
test.each([
  ['123 456\n', '123456'],
  // A user who withdraws coins has just copied such an address.
  ['0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed', ''],
  ['', ''],
])("'Paste' takes a code, and no digits of anything else: %j", async (copied, shown) => {
  jest.mocked(readClipboard).mockResolvedValue(copied);
  open(TwoStepVerifyPage, { verifyTypes: ['verify_otp'], verify: jest.fn() });
  // The async `act` lets the clipboard's promise settle before the field is read.
  await act(async () => press(verificationIds.pasteCode));
  expect(field('verify_otp').props.value).toBe(shown);
  // The hint appears exactly when nothing was pasted.
  expect(screen.queryAllByText('We found no code to paste.')).toHaveLength(shown ? 0 : 1);
});

test('one of several ways answers a step, and a way may take two codes', () => {
  const verify = jest.fn();
  const codeIds = { sms_code_id: 's', email_code_id: 'e' };
  open(TwoStepVerifyPage, { optionalFlag: true, verifyTypes: ['verify_otp', 'sms_email_code'], codeIds, verify });
  // The first way, the authenticator, is chosen when the page opens, so there is no field for a
  // text message yet.
  expect(screen.queryByTestId(verificationIds.code('sms_code'))).toBeNull();
  fireEvent.press(screen.getByText('Text message and email'));
  type('sms_code', '111111');
  type('email_code', '222222');
  press(verificationIds.confirmCodes);
  // A second press while the first answer is being checked must not answer again.
  press(verificationIds.confirmCodes);
  // Holds the ids that came with the step and the two codes of the chosen way, with nothing for
  // the authenticator.
  expect(verify.mock.calls).toEqual([[{ ...codeIds, sms_code: '111111', email_code: '222222' }]]);
});

test('a code that came by call answers as one, also on the page that asks again', () => {
  const verify = jest.fn();
  const codeIds = { sms_code_id: 's', voice_code_id: 'v' };
  // The page hasn't seen the call itself. The voice id among `codeIds` is all that tells it to
  // send the digits as `voice_code`.
  open(TwoStepVerifyPage, { verifyTypes: ['sms_code'], codeIds, verify });
  type('sms_code', '111111');
  press(verificationIds.confirmCodes);
  expect(verify).toHaveBeenCalledWith({ ...codeIds, voice_code: '111111' });
});

test('a code that was typed without a network stays, and answers the step once there is one', async () => {
  let isOffline = true;
  // Reads the variable at each call, so setting it to false later brings the network back.
  installTestDependency({ isOffline: () => of(isOffline) });
  new TestServer(() => 'lost');
  const verify = jest.fn();
  open(TwoStepVerifyPage, { verifyTypes: ['verify_otp'], verify });
  type('verify_otp', '111111');
  press(verificationIds.confirmCodes);
  // The connection is looked at asynchronously, so the message needs a moment to appear.
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.getByText(/Check your connection/)).toBeTruthy();
  expect(verify).not.toHaveBeenCalled();
  isOffline = false;
  // Nothing is typed in between: the code has to have survived the failed attempt.
  press(verificationIds.confirmCodes);
  expect(verify).toHaveBeenCalledWith({ otp_code: '111111' });
});

test('a code whose answer was lost can be sent anew at once', () => {
  const verify = jest.fn();
  // The id says that a code was sent with the step, so the wait for another one runs from the
  // start.
  open(TwoStepVerifyPage, { verifyTypes: ['email_code'], codeIds: { email_code_id: 'first' }, verify });
  expect(screen.queryByText('Contact support')).toBeNull();
  act(() => jest.advanceTimersByTime(61_000));
  expect(screen.getByText('Contact support')).toBeTruthy();
  // Used up by the next send. The one after it succeeds again through `beforeEach`.
  sendCode.mockReturnValueOnce(throwError(() => ErrorGenerate.generateError(NO_ANSWER, 'lost')));
  press(verificationIds.sendCode('email_code'));
  expect(screen.getByText(/We got no answer/)).toBeTruthy();
  type('email_code', '111111');
  // Comes right after the failure, with no time passed, so a lost answer must not start a new
  // wait.
  press(verificationIds.sendCode('email_code'));
  press(verificationIds.confirmCodes);
  // The id of the new send has replaced `first`.
  expect(verify).toHaveBeenCalledWith({ email_code_id: 'email', email_code: '111111' });
});

test('a code that was asked for too soon comes by itself once it can', () => {
  const page = { action: 'withdraw', txnId: 't', verifyTypes: ['email_code'], verify: () => {} };
  open(MultiVerifyCodesPage, page);
  expect(sendCode).toHaveBeenCalledTimes(1);
  // The first page sent its code 20 seconds ago, so 40 of the 60 seconds remain when the page is
  // opened again.
  act(() => jest.advanceTimersByTime(20_000));
  // Clears the count of calls but keeps the answers from `beforeEach`.
  sendCode.mockClear();
  sendCode.mockReturnValueOnce(throwError(() => ErrorGenerate.generateError(-4, 'too soon')));
  const verify = jest.fn();
  open(MultiVerifyCodesPage, { ...page, verify });
  expect(screen.getByText(/comes in 40 seconds/)).toBeTruthy();
  // 39 of the 40 seconds pass, which also brings out the singular of the text.
  act(() => jest.advanceTimersByTime(39_000));
  expect(screen.getByText(/comes in 1 second\./)).toBeTruthy();
  type('email_code', '111111');
  press(verificationIds.confirmCodes);
  // One refused send and no answer: the digits are complete, but there is no id to confirm them
  // with yet.
  expect([sendCode.mock.calls.length, verify.mock.calls.length]).toEqual([1, 0]);
  // Goes past the end of the wait, where the page sends by itself.
  act(() => jest.advanceTimersByTime(2000));
  expect(sendCode).toHaveBeenCalledTimes(2);
  expect(screen.queryByText(/comes in/)).toBeNull();
  // Still the code typed during the wait.
  press(verificationIds.confirmCodes);
  expect(verify).toHaveBeenCalledWith({ email_code_id: 'email', email_code: '111111' });
  act(() => jest.advanceTimersByTime(61_000));
  press(verificationIds.sendCode('email_code'));
  // The automatic send isn't a resend, because the refused one before it brought no code. The last
  // one, pressed by hand, is.
  expect(sendCode.mock.calls.map(([, , , purpose]) => purpose?.isResend)).toEqual([false, false, true]);
});

test('a refusal that names the wrong code stands at its field', () => {
  // The `type=otp` in `serverMessage` is what names the code at fault.
  const verify_failed: RequestFailure = {
    code: -4212,
    message: 'wrong',
    serverMessage: 'The code is wrong, type=otp',
    path: '',
  };
  open(TwoStepVerifyPage, { verifyTypes: ['email_code', 'verify_otp'], verify_failed });
  expect(screen.getByText('The authenticator code is wrong.')).toBeTruthy();
  // The other field must stay unmarked, so that the user doesn't replace a code that wasn't
  // refused.
  expect(field('email_code').props['aria-invalid']).toBe(false);
  expect(field('verify_otp').props['aria-invalid']).toBe(true);
});
