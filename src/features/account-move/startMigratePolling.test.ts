/*
 * Plays moves of an account against scripted answers and checks what the caller is told, how often
 * the service is asked and what the device remembers. One spy answers the request for the move,
 * another the checks, and fake time drives the waits between them. A good check is followed by the
 * next after 3 seconds, a failed one after 4.
 */
import { delay, firstValueFrom, NEVER, type Observable, of, throwError, timer } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { AppState } from '@/core/store/AppState';
import { ErrorGenerate } from '@/lib/common/failure';
import { authorized } from '@/lib/trade/api/calls';
import { readMoveUnderWay } from './moveUnderWay';
import { resumeMigratePolling, startMigratePolling } from './startMigratePolling';

const failure = (code: number | string) => throwError(() => ErrorGenerate.generateError(code, 'no'));
const state = (status: string, manual_token?: string) => of({ status, manual_token });
const DONE = state('COMPLETED', 'token');
const UNDER_WAY = state('PROCESSING');
const DOWN = failure(503);
const LOST = failure('ECONNABORTED');
const OFFLINE = failure('ERR_OFFLINE');

// The user id that the device's note of the move is compared with at the end. Clearing the mocks
// before each test empties their calls but keeps this answer.
jest.spyOn(AppState, 'getState').mockReturnValue({ accountInfo: { userId: 'ann' } } as never);
const apply = jest.spyOn(authorized, 'post');
const check = jest.spyOn(authorized, 'get');
const onResult = jest.fn();

/** Sets the answers to the checks, one after the other. The last answer is repeated. */
const answer = (...answers: Observable<unknown>[]) =>
  check.mockImplementation(() => (answers.length > 1 ? answers.shift() : answers[0]) as Observable<never>);
/**
 * Moves the fake clock along with the timers, so the code under test measures the same time as it
 * waits.
 */
const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  apply.mockReturnValue(of({}) as Observable<never>);
});
// Signing out ends watches that a test has left running, before the real timers return.
afterEach(() => {
  endUserRequests();
  jest.useRealTimers();
});

// A completed move without a token counts as a failed check: it fails at 3 seconds, and the next
// check brings the token at 7.
it.each<[string, Observable<unknown>[], string]>([
  ['is done', [UNDER_WAY, DONE], 'token'],
  ['fails', [UNDER_WAY, state('FAILED')], ''],
  ['is done, but its token comes later', [state('COMPLETED'), DONE], 'token'],
  ['is done while checks fail now and then', [DOWN, UNDER_WAY, DOWN, DONE], 'token'],
  ['is done while a check takes longer than the next one would wait', [DONE.pipe(delay(9000))], 'token'],
])('a move that %s is told once, and not asked about again', (_, answers, token) => {
  answer(...answers);
  startMigratePolling(onResult);
  pass(30);
  expect(onResult.mock.calls).toEqual([[token]]);
  const asked = check.mock.calls.length;
  pass(30);
  expect(check).toHaveBeenCalledTimes(asked);
});

// A refusal is final and no check follows. After a timeout the move may have begun, so the check
// at 3 seconds decides.
it.each<[string, Observable<unknown>, string[][]]>([
  ['refused', failure(40_300_920), [['']]],
  ['answered too late to know', failure('ECONNABORTED'), [['token']]],
])('an application that is %s', (_, outcome, told) => {
  apply.mockReturnValue(outcome as Observable<never>);
  answer(DONE);
  startMigratePolling(onResult);
  pass(5);
  expect(onResult.mock.calls).toEqual(told);
});

// Requests go out at 0, 3 and 6 seconds in the first case, and the fourth check ends it at 12. A
// refusal at 3 seconds counts only after 180 more, hence the 200 seconds below. In the last case,
// the tenth check reports the end at 30 seconds, long before that.
it.each<[string, Observable<unknown>[], Observable<unknown>[], string[][], number]>([
  [
    'arrives the third time',
    [LOST, OFFLINE, of({})],
    [state('NONE'), state('NONE'), state('NONE'), DONE],
    [['token']],
    3,
  ],
  ['is refused when it arrives', [LOST, failure(40_300_920)], [state('NONE')], [['']], 2],
  [
    'had arrived, and is refused for that',
    [LOST, failure(40_300_920)],
    [...Array(9).fill(UNDER_WAY), DONE],
    [['token']],
    2,
  ],
])('an application that %s', (_, outcomes, answers, told, applied) => {
  apply.mockImplementation(() => (outcomes.length > 1 ? outcomes.shift() : outcomes[0]) as Observable<never>);
  answer(...answers);
  startMigratePolling(onResult);
  pass(200);
  expect(onResult.mock.calls).toEqual(told);
  expect(apply).toHaveBeenCalledTimes(applied);
});

it('applies anew when the app was closed before anybody had answered, and only then', () => {
  answer(UNDER_WAY);
  const stops = [{ userId: 'ann', isTaken: true }, { userId: 'ann' }].map((move) => {
    const stop = resumeMigratePolling(move, onResult);
    pass(30);
    return [stop, apply.mock.calls.length] as const;
  });
  // The counts add up over both watches, and the first still runs during the second. So the 1 also
  // shows that the first never applied.
  expect(stops.map(([, calls]) => calls)).toEqual([0, 1]);
  for (const [stop] of stops) stop();
});

// Checks fail from second 3 to 167, and the one at 171 succeeds. The next failure at 174 starts a
// new count, which reaches 180 seconds at 354, within the last 20 seconds.
it('gives up after three minutes in which every check failed, counted anew after each good one', () => {
  answer(DOWN);
  startMigratePolling(onResult);
  pass(170);
  answer(UNDER_WAY, DOWN);
  pass(170);
  expect(onResult).not.toHaveBeenCalled();
  pass(20);
  expect(onResult.mock.calls).toEqual([[undefined]]);
});

it('doesn’t count the time for which the phone slept', () => {
  answer(DOWN);
  startMigratePolling(onResult);
  pass(5);
  // Sets the clock an hour ahead without firing timers. The next failure then comes more than a
  // minute after the last, which restarts the count instead of using it up.
  jest.setSystemTime(Date.now() + 3_600_000);
  pass(30);
  answer(DONE);
  pass(10);
  expect(onResult.mock.calls).toEqual([['token']]);
});

it.each<[string, Observable<unknown>, Observable<unknown>, boolean]>([
  ['was refused', failure(40_300_920), UNDER_WAY, false],
  ['failed', of({}), state('FAILED'), false],
  ['goes on', of({}), UNDER_WAY, true],
  ['nobody could ask about for long', of({}), DOWN, true],
])('the device remembers a move unless it has ended: one that %s', async (_, outcome, checked, isRemembered) => {
  apply.mockReturnValue(outcome as Observable<never>);
  answer(checked);
  startMigratePolling(onResult);
  pass(200);
  // The note is read with real timers, since fake time would stand still during the await.
  jest.useRealTimers();
  expect((await firstValueFrom(readMoveUnderWay()))?.userId).toBe(isRemembered ? 'ann' : undefined);
});

it.each<[string, (stop: () => void) => void]>([
  ['the user signs out', endUserRequests],
  ['nobody wants to know any more', (stop) => stop()],
])('says nothing once %s', (_, end) => {
  // The first check goes out at 3 seconds and is still unanswered when the watch ends. A watch
  // that survived would later meet DONE and report its token.
  answer(timer(1000), NEVER);
  const stop = startMigratePolling(onResult);
  pass(3);
  end(stop);
  answer(DONE);
  pass(30);
  expect(onResult).not.toHaveBeenCalled();
});
