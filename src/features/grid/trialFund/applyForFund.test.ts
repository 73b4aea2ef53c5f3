/*
 * Checks how `applyForFund` asks for a decision, with mocked requests and fake time. Each row
 * gives the first status, the later ones, the expected verdict and the milliseconds until it
 * arrives. The last test lets the application itself fail.
 */
import { of, throwError } from 'rxjs';
import type { AccountInfo } from '@/core/account/accountInfo';
import * as fund from '@/core/balances/trialFund';
import { applyForFund } from './applyForFund';

// Only the two requests are replaced. The real `TrialFundStatus` stays, since the code and the
// rows compare with its values.
jest.mock('@/core/balances/trialFund', () => ({
  ...jest.requireActual('@/core/balances/trialFund'),
  postTrialFund: jest.fn(),
  fetchTrialFundStatus: jest.fn(),
}));

const { APPLYING, PAID, REJECTED } = fund.TrialFundStatus;
const post = jest.mocked(fund.postTrialFund);
const ask = jest.mocked(fund.fetchTrialFundStatus);

beforeEach(() => {
  // The reset also drops queued answers: the row with nine of them uses only five.
  jest.resetAllMocks();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

// Three questions have two pauses of 500 between them, hence 1000; five have four, hence 2000.
it.each([
  ['is paid at once', PAID, [], PAID, 0],
  ['is paid at the third question', APPLYING, [APPLYING, APPLYING, PAID], PAID, 1000],
  ['is rejected later', APPLYING, [REJECTED], REJECTED, 0],
  ['takes its time', APPLYING, Array(9).fill(APPLYING), APPLYING, 2000],
])('an application that %s', async (_, first, later, verdict, time) => {
  post.mockReturnValue(of({ status: first }));
  for (const status of later) ask.mockResolvedValueOnce(status);
  const told = jest.fn();
  const application = applyForFund({} as AccountInfo).then(told);
  // For a time of 1000 this stops at 999, where no verdict may have come yet.
  await jest.advanceTimersByTimeAsync(Math.max(time - 1, 0));
  expect(told).toHaveBeenCalledTimes(time ? 0 : 1);
  await jest.advanceTimersByTimeAsync(1);
  await application;
  expect(told).toHaveBeenCalledWith(verdict);
  expect(post).toHaveBeenCalledTimes(1);
  expect(ask).toHaveBeenCalledTimes(Math.min(later.length, 5));
});

it('a failure ends it', async () => {
  post.mockReturnValue(throwError(() => 'no'));
  await expect(applyForFund({} as AccountInfo)).rejects.toBe('no');
  expect(ask).not.toHaveBeenCalled();
});
