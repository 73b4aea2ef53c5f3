/** What a verification step asks to be solved. */
export interface CaptchaRequest {
  lang: string;
  theme: string;
  [field: string]: unknown;
}

/** Shows the puzzle of the captcha vendor. Its native kit isn't part of this build. */
export const solveGeeTest = (_request: CaptchaRequest): Promise<unknown> =>
  Promise.reject(new Error('The captcha is not available on this device'));

/** Asks the captcha vendor for a silent token. */
export const requestCaptchaToken = (_siteKey: string, _action: string): Promise<string> =>
  Promise.reject(new Error('The captcha is not available on this device'));
