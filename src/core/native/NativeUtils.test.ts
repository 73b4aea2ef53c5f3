/*
 * Checks both captcha requests through their streams: a puzzle request fails inside the stream on
 * unreadable data and otherwise reaches the handler given to `setPuzzle`, while the invisible
 * captcha ends in a token or in 'Limited access'.
 */
import { firstValueFrom } from 'rxjs';
import { requestCaptchaToken } from '@/platform/captcha';
import { AppConstants } from '../constants/AppConstants';
import { setPuzzle } from '../notices';
import { requestCaptcha, requestReCaptcha } from './NativeUtils';

jest.mock('@/platform/captcha');

// 'null' and '5' are valid JSON, so they get past the parser and are turned down by `isRecord`.
test.each(['not JSON', 'null', '5'])(
  'a challenge that can not be read fails the stream, not the caller: %s',
  async (data) => {
    await expect(firstValueFrom(requestCaptcha(data))).rejects.toBe(`captchaData is wrong: ${data}`);
  },
);

test.each([
  ['zh-CN', 'zh_CN'],
  ['zh-TW', 'zh-TW'],
])('the puzzle of %s is asked for in %s', async (locale, lang) => {
  const ask = jest.fn(async () => 'solved');
  setPuzzle(ask);
  AppConstants.locale = locale;
  expect(await firstValueFrom(requestCaptcha('{"gt":"1"}'))).toBe('solved');
  expect(ask).toHaveBeenLastCalledWith({ gt: '1', lang, theme: 'light' });
  AppConstants.locale = 'en';
});

test.each([
  ['an answer', () => Promise.resolve('token'), 'token'],
  ['an empty token', () => Promise.resolve(''), 'Limited access'],
  ['a refusal', () => Promise.reject(new Error('no')), 'Limited access'],
  ['silence', () => new Promise<string>(() => {}), 'Limited access'],
])("a silent captcha stands in nobody's way: %s", async (_, answer, captcha_token) => {
  // Fake timers must be in place before `firstValueFrom` subscribes, since `timeout` starts its
  // clock then. Advancing by its full limit of 10 000 ms ends the silent row.
  jest.useFakeTimers();
  jest.mocked(requestCaptchaToken).mockImplementation(answer);
  const result = firstValueFrom(requestReCaptcha({ siteKey: 'key', action: 'login' }));
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await result).toEqual({ captcha_token });
  jest.useRealTimers();
});
