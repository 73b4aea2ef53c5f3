/*
 * Plays an order to the fund against scripted answers on a fake clock, and checks the outcome that
 * `operateFund` ends with. `run` takes the answer to the order itself and the answers to later
 * questions, subscribes at once, and returns `after`, which moves the clock on and tells the
 * outcome reached by then. The table goes through orders that end, are refused or get lost; the
 * last test reaches the limit of the questions.
 */
import { defer, of, throwError } from 'rxjs';
import { ErrorGenerate, NOT_SENT, TIME_OUT } from '../common/failure';
import { installTestDependency } from '../common/testing';
import type { DepositRecord } from '../trade/api/coinDeposits';
import { FUND_REFUSALS } from '../trade/wireDeposits';
import { type FundOutcome, operateFund } from './fundOperation';

const OPERATION = { type: 'Invest', id: 'mine', coin: 'USDT', amount: '10' } as const;
const LOST = ErrorGenerate.generateError(TIME_OUT, 'timeout');
const CLOSED = ErrorGenerate.generateError(FUND_REFUSALS.closed, 'closed');
const KEPT = ErrorGenerate.generateError(NOT_SENT, 'offline');
const ABSENT = ErrorGenerate.generateError(FUND_REFUSALS.unknownRecord, 'no record');

beforeEach(() => {
  jest.useFakeTimers();
  installTestDependency();
});
afterEach(() => jest.useRealTimers());

type Answer = string | object;

/** Runs an operation. Each question about the operation gets the next of `answers`; the last answer is repeated. */
function run(sent: Answer, answers: Answer[]) {
  const speak = (answer?: Answer) =>
    typeof answer === 'string' ? of({ status: answer } as DepositRecord) : throwError(() => answer);
  const investFMCoin = jest.fn(() => (typeof sent === 'string' ? of(sent) : throwError(() => sent)));
  // `ask` calls this method anew for each repeat, so the number of calls is the number of
  // questions.
  const queryFMCoinInvest = jest.fn(() => defer(() => speak(answers.length > 1 ? answers.shift() : answers[0])));
  const none = () => throwError(() => new Error('not asked for'));
  const api = {
    ...{ investFMCoin, queryFMCoinInvest, redeemFMCoin: none, collectFMInterest: none },
    ...{ queryFMCoinRedeem: none, queryFMInterestCollect: none },
  };
  let outcome: FundOutcome | undefined;
  operateFund(api, OPERATION).subscribe((how) => {
    outcome = how;
  });
  const after = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    return outcome;
  };
  return { after, investFMCoin, queryFMCoinInvest };
}

// In the fourth row the order's answer is lost. The first question finds no record, and the
// second, after 1000 ms, finds the order at work. That ends the search and starts the normal
// questions, the first of them without a wait, so SUCCESS comes at 1000 ms, too.
it.each<[string, Answer, Answer[], number, FundOutcome]>([
  ['is followed over lost answers', 'mine', ['PROCESSING', LOST, 'SUCCESS'], 3000, { state: 'done' }],
  ['may fail', 'mine', ['PROCESSING', 'FAILED'], 1000, { state: 'refused' }],
  ['is refused', CLOSED, [], 0, { state: 'refused', failure: CLOSED }],
  ['is found by its id when the answer was lost', LOST, [ABSENT, 'PROCESSING', 'SUCCESS'], 1000, { state: 'done' }],
  ['has never arrived', LOST, [ABSENT], 6000, { state: 'absent' }],
  ['has never left the phone', KEPT, [], 0, { state: 'absent' }],
  ['can’t be asked about', LOST, [LOST], 6000, { state: 'unknown' }],
])('an operation %s', async (_, sent, answers, ms, outcome) => {
  const { after, investFMCoin } = run(sent, answers);
  expect(await after(ms)).toEqual(outcome);
  // Only questions may be repeated, even after a lost answer.
  expect(investFMCoin).toHaveBeenCalledTimes(1);
});

// Eleven questions have ten waits between them, 55 seconds in all. The last question is asked at
// 55,000 ms, so one millisecond earlier there is no outcome yet.
it('is still being worked on, not failed, when time is up', async () => {
  const { after, queryFMCoinInvest } = run('mine', ['PROCESSING']);
  expect(await after(54_999)).toBeUndefined();
  expect(await after(1)).toEqual({ state: 'pending' });
  expect(queryFMCoinInvest).toHaveBeenCalledTimes(11);
});
