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

/**
 * Answers a puzzle in the test build, whose exchange takes any answer. The vendor's own puzzle needs its script and an
 * account.
 */
export const solveTestPuzzle = ({ challenge }: { challenge?: unknown }): unknown =>
  process.env.EXPO_PUBLIC_USE_BETA === '1'
    ? { geetest_challenge: challenge, geetest_validate: 'sandbox', geetest_seccode: 'sandbox' }
    : undefined;
