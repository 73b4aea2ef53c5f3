/*
 * Tests how the look-up of a referral code affects the saving of a new password. The look-up is a
 * mock that returns a chosen observable, and commitPassword records whether the page went on and
 * with which values. The cases cover an unknown code, answers that let the sign-up pass, an answer
 * that never comes and text that changes while the look-up runs.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { mergeAll, type Observable, of, Subject, throwError } from 'rxjs';
import { CODE_NOT_FOUND, zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { openPage } from '@/ui/testing';
import { signInIds } from '../testIds';
import SetPasswordPage from './SetPasswordPage';

jest.mock('@/core/account/referrals', () => ({
  ...jest.requireActual('@/core/account/referrals'),
  zorvikReferralCodeRatioObservable: jest.fn(),
}));

type Answer = Observable<{ ratio?: number }>;
/**
 * Makes the look-up fail with the given code as soon as it is subscribed to.
 */
const refusal = (code: number | string): Answer => throwError(() => ErrorGenerate.generateError(code, 'no'));
const commitPassword = jest.fn();
const type = (field: string, text: string) => fireEvent.changeText(screen.getByTestId(field), text);
const press = () => act(async () => fireEvent.press(screen.getByTestId(signInIds.savePassword)));
const complaint = () => screen.queryByText(/can't find this referral code/);

/**
 * Resets both mocks, opens the page and fills it in with two matching passwords, so that the
 * referral code alone decides the outcome. The code is typed only for a sign-up, as the field is
 * expected only there.
 */
function open(code: string, answer: Answer, isSignUp = true): void {
  commitPassword.mockClear();
  jest.mocked(zorvikReferralCodeRatioObservable).mockReset().mockReturnValue(answer);
  openPage(SetPasswordPage, { isSignUp, commitPassword });
  type(signInIds.newPassword, 'Sunflower7');
  type(signInIds.repeatPassword, 'Sunflower7');
  if (isSignUp) type(signInIds.referral, code);
}

test('a code that the exchange does not know stops the sign-up until it is changed, and not while it is typed', async () => {
  open('ANN124', refusal(CODE_NOT_FOUND));
  // The refusal would come at once, so no complaint at this point shows that typing alone doesn't
  // bring it up.
  expect(complaint()).toBeNull();
  await press();
  expect(complaint()).toBeTruthy();
  expect(commitPassword).not.toHaveBeenCalled();

  // Typing away from the refused code and back to it clears the complaint, even though the text
  // ends up the same.
  type(signInIds.referral, 'ANN12');
  type(signInIds.referral, 'ANN124');
  expect(complaint()).toBeNull();
  // An empty code lets the sign-up through although the mock would still refuse.
  type(signInIds.referral, '');
  await press();
  expect(commitPassword).toHaveBeenCalledWith('Sunflower7', '');
});

// Of the refusals only CODE_NOT_FOUND stops the sign-up; a missing answer or another error code,
// such as 40400 here, lets it go on with the code as typed.
test.each<[string, string, Answer]>([
  ['a known one', 'ANN123', of({ ratio: 0.1 })],
  ['a short one that is known', 'ANN1', of({ ratio: 0.1 })],
  ['no answer', 'ANN123', refusal(NO_ANSWER)],
  ['another refusal', 'ANN123', refusal(40400)],
])('the sign-up goes on with the code after %s', async (_, code, answer) => {
  open(code, answer);
  await press();
  expect(commitPassword).toHaveBeenCalledWith('Sunflower7', code);
});

test('an answer that takes too long holds nobody up, and two presses create one account', async () => {
  jest.useFakeTimers();
  // A Subject that never emits keeps the look-up open, so the second press falls into the time of
  // the first.
  open('ANN123', new Subject());
  await press();
  await press();
  expect(commitPassword).not.toHaveBeenCalled();
  // Six seconds on the fake clock are enough for the page to stop waiting and commit.
  await act(async () => jest.advanceTimersByTime(6000));
  jest.useRealTimers();
  expect(commitPassword).toHaveBeenCalledTimes(1);
});

test.each<[string, string, Answer]>([
  [signInIds.newPassword, 'Marigold88', of({ ratio: 0.1 })],
  [signInIds.referral, '', refusal(NO_ANSWER)],
])('what is typed into %s during the look-up stops the sign-up with the old text', async (field, text, answer) => {
  // Holds back the answer: mergeAll passes on the value or the error of whatever observable is
  // sent into the Subject, so the test picks the moment at which the look-up ends.
  const held = new Subject<Answer>();
  open('ANN123', held.pipe(mergeAll()));
  await press();
  type(field, text);
  await act(async () => held.next(answer));
  expect(commitPassword).not.toHaveBeenCalled();

  // In the first row the repeated password has to follow the new one, Marigold88. In the second
  // the changed text is the empty code, so Sunflower7 stays. The next press then commits once.
  type(signInIds.repeatPassword, text || 'Sunflower7');
  jest.mocked(zorvikReferralCodeRatioObservable).mockReturnValue(answer);
  await press();
  expect(commitPassword).toHaveBeenCalledTimes(1);
});
