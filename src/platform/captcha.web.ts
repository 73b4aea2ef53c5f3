import type { CaptchaRequest } from './captcha';

export type { CaptchaRequest };

/** The test build's exchange takes any answer; the vendor's puzzle needs its own script and account. */
export const solveGeeTest = (request: CaptchaRequest): Promise<unknown> =>
  process.env.EXPO_PUBLIC_USE_BETA === '1'
    ? Promise.resolve({ geetest_challenge: request.challenge, geetest_validate: 'sandbox', geetest_seccode: 'sandbox' })
    : Promise.reject(new Error('The captcha is not available in this browser'));

interface ReCaptcha {
  ready(callback: () => void): void;
  execute(siteKey: string, options: { action: string }): Promise<string>;
}

export function requestCaptchaToken(siteKey: string, action: string): Promise<string> {
  const { grecaptcha } = window as { grecaptcha?: ReCaptcha };
  if (!grecaptcha) return Promise.reject(new Error('The captcha is not loaded'));
  return new Promise((resolve, reject) => {
    grecaptcha.ready(() => grecaptcha.execute(siteKey, { action }).then(resolve, reject));
  });
}
