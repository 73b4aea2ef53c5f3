/*
 * Takes the page through a face check inside a navigation stack, with the vendor and the two
 * service calls replaced. `beforeEach` lets the vendor succeed and the service admit the user; a
 * test then changes what it needs, opens the page and moves the fake clock. `isOpen` and `ends`
 * show whether the page has closed and which callback has heard of it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { AccountService } from '@/lib/account/AccountService';
import type { FACE_RESULTS } from '@/lib/account/wireTransactions';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import * as identityCheck from '@/platform/identityCheck';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openStack } from '@/ui/testing';
import VerifyWaitingPage from './VerifyWaitingPage';

// With `__esModule`, the page and this test share one object, so replacing `canCheckFace` further
// down reaches the page.
jest.mock('@/platform/identityCheck', () => ({ __esModule: true, canCheckFace: true, checkFace: jest.fn() }));
const vendor = jest.mocked(identityCheck.checkFace);
const admit = jest.spyOn(AccountService, 'requestFaceParams');
const ask = jest.spyOn(AccountService, 'verifyFaceResult');
const lost = ErrorGenerate.generateError(NO_ANSWER, '');
const told = { verify: jest.fn(), cancel: jest.fn() };

/**
 * The async form also lets promises settle, such as the vendor's.
 */
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
/**
 * Counts of answers and cancellations: [1, 0] is a success, [0, 1] a withdrawal that was given up.
 */
const ends = () => [told.verify.mock.calls.length, told.cancel.mock.calls.length];
const isOpen = () => navigationRef.getCurrentRoute()?.name === 'verifyWaiting';

/**
 * Without `result`, the answers that a test has set for `ask` stay.
 */
async function open(result?: (typeof FACE_RESULTS)[number]) {
  if (result) ask.mockReturnValue(of({ result }));
  openStack({ verifyWaiting: VerifyWaitingPage }, { accountInfo: { userId: 'ann' } });
  act(() => navigate('verifyWaiting', { txnId: 't', action: 'withdraw', ...told }));
  await pass(0.5);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Set again before each test, since clearing the mocks keeps the return values that an earlier
  // test gave them.
  vendor.mockResolvedValue(true);
  admit.mockReturnValue(of({ token: 'admits', request_id: 'r' }));
});
afterEach(() => jest.useRealTimers());

test('a face that passes answers once; a lost answer on the way says nothing', async () => {
  // One lost answer, then one that is still undecided: neither may end the wait.
  ask.mockReturnValueOnce(throwError(() => lost)).mockReturnValueOnce(of({ result: 'PENDING' }));
  await open();
  await pass(2);
  expect(ends()).toEqual([0, 0]);
  ask.mockReturnValue(of({ result: 'PASSED' }));
  await pass(4);
  expect(ends()).toEqual([1, 0]);
});

test.each([
  ['the user leaves the vendor', () => vendor.mockResolvedValue(false)],
  ['the vendor fails', () => vendor.mockRejectedValue(new Error('no camera'))],
  ['the check can not begin', () => admit.mockReturnValue(throwError(() => lost))],
  ['the face is refused', () => ask.mockReturnValue(of({ result: 'FAILED' }))],
])('the withdrawal ends, and its form is there again, when %s', async (_, fail) => {
  // Has to come before `open`, which starts the check at once.
  fail();
  await open();
  expect([isOpen(), ends()]).toEqual([false, [0, 1]]);
});

test('where no face can be checked, the service is asked for nothing, and the user reads where it can', async () => {
  const onPhones = jest.replaceProperty(identityCheck, 'canCheckFace', false);
  await open();
  // The empty list holds the calls of `admit`: the page leaves before it asks the service to
  // begin.
  expect([isOpen(), ends(), admit.mock.calls]).toEqual([false, [0, 1], []]);
  expect(screen.getByTestId(overlayIds.toast)).toHaveTextContent(/in the app on your phone/);
  // Clearing the mocks doesn't put a replaced property back.
  onPhones.restore();
});

test('nobody waits for ever', async () => {
  await open('PENDING');
  // The limit is 180 seconds from the first result. About 170 have passed here, and about 185
  // after the next step.
  await pass(170);
  expect([isOpen(), ends()]).toEqual([true, [0, 0]]);
  await pass(15);
  expect([isOpen(), ends()]).toEqual([false, [0, 1]]);
  // The alert is still up after its page has closed, so it is dismissed separately.
  fireEvent.press(screen.getByTestId(overlayIds.action(0)));
  await pass(1);
});

test('going back asks first while the face is checked', async () => {
  await open('PENDING');
  fireEvent.press(screen.getByTestId(headerIds.back));
  await pass(1);
  expect(ends()).toEqual([0, 0]);
  // The second button is the one that quits. Before it is pressed, nothing is cancelled.
  fireEvent.press(screen.getByTestId(overlayIds.action(1)));
  await pass(1);
  expect([isOpen(), ends()]).toEqual([false, [0, 1]]);
});
