import { ErrorGenerate } from '@/lib/common/failure';
import { Log } from './Log';

const written: string[] = [];
jest.mock('@/platform/logFile', () => ({
  openLogFolder: () => {},
  appendLog: (_name: string, text: string) => written.push(text),
  readLog: () => '',
}));

test('a line holds what happened, but no token, code or password and nothing that a service was sent', () => {
  jest.useFakeTimers();
  const failure = ErrorGenerate.generateError(-20202, 'sign expired', {
    url: 'https://api/user?sid=hidden',
    data: 'hidden',
  });
  Log.e('account', failure, { failure }, new Error('no network'));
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
  expect(written).toHaveLength(1);
  expect(text).not.toContain('hidden');
  expect(text).toContain(
    'error account /user -20202 sign expired {"failure":"/user -20202 sign expired"} Error: no network\n',
  );
  expect(text).toContain('"userId":"ann"');
  expect(text).toContain('"code":-4');
  jest.useRealTimers();
});
