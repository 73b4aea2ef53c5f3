/*
 * Captures the text that the log hands to its file, to check what is hidden and what is dropped.
 * `Log` gathers lines and writes them by a timer, so each test runs fake timers before it looks.
 */
import { ErrorGenerate } from '@/lib/common/failure';
import { Log } from './Log';

const written: string[] = [];
jest.mock('@/platform/logFile', () => ({
  openLogFolder: () => {},
  appendLog: (_name: string, text: string) => written.push(text),
  sendLogs: async () => {},
}));

test('a line holds what happened, but no token, code or password and nothing that a service was sent', () => {
  jest.useFakeTimers();
  const failure = ErrorGenerate.generateError(-20202, 'sign expired', {
    url: 'https://api/user?sid=hidden',
    data: 'hidden',
  });
  Log.e('account', failure, { failure }, new Error('no network'));
  // `tokens` is hidden although it is a list, and `password` although it is nested. `code` has a
  // secret's name too, but numbers stay readable.
  Log.i({
    userId: 'ann',
    accessToken: 'hidden',
    tokens: ['hidden'],
    verifyCode: 'hidden',
    code: -4,
    step: { password: 'hidden' },
  });
  jest.runAllTimers();
  const [text = ''] = written;
  // Both calls fall within one wait, so they arrive as a single write.
  expect(written).toHaveLength(1);
  expect(text).not.toContain('hidden');
  expect(text).toContain(
    'error account /user -20202 sign expired {"failure":"/user -20202 sign expired"} Error: no network\n',
  );
  expect(text).toContain('"userId":"ann"');
  expect(text).toContain('"code":-4');
  jest.useRealTimers();
});

test('nothing is written while the log is off', () => {
  jest.useFakeTimers();
  // The array still holds the first test's text.
  written.length = 0;
  Log.turn(false);
  Log.i('unseen');
  Log.turn(true);
  Log.i('seen');
  jest.runAllTimers();
  expect(written.join('')).toMatch(/^\S+ info seen\n$/);
  jest.useRealTimers();
});
