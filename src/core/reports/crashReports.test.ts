/*
 * Checks what the crash reports' service is told about users and failed requests, by reading the
 * calls that the platform's record has kept.
 */
import { reportRecord } from '@/platform/reportRecord';
import { initSentry, nameUserInReports, reportError } from './crashReports';

/** Calls that the crash reports' service got since the last call of this function. */
const told = () => {
  const calls = reportRecord.list().map(({ call, values }) => [call, ...values]);
  reportRecord.clear();
  // The record lists the newest call first, so this restores the order in which the calls were
  // made.
  return calls.reverse();
};

it('names whoever is signed in, and nobody after a sign-out', () => {
  initSentry();
  const ann = { isInitialized: true, userId: 'ann', nickname: 'Ann', accounts: [] } as never;
  const nobody = { isInitialized: true } as never;
  nameUserInReports.userChanged?.(ann, nobody);
  nameUserInReports.userChanged?.(nobody, ann);
  expect(told()).toEqual([
    ['setUser', { id: 'ann', username: 'Ann' }],
    ['setUser', null],
  ]);
});

it('tells of a failed request what the log may say', () => {
  initSentry();
  reportError({ code: -1, message: 'No', serverMessage: 'refused', path: '/orders/', data: { code: 'secret' } });
  // Neither `message` nor anything from `data` may appear in the text.
  expect(told()).toEqual([['captureError', new Error('/orders/ -1 refused')]]);
});
