/** Time limit (ms) for a token, once the kit's client is there. */
const LONGEST = 5000;

let client: Promise<import('@google-cloud/recaptcha-enterprise-react-native').RecaptchaClient> | undefined;

/** Asks the captcha vendor for a token, without a puzzle for the user. */
export async function requestCaptchaToken(siteKey: string, action: string): Promise<string> {
  if (!siteKey) throw new Error('The captcha has no key');
  const { Recaptcha, RecaptchaAction } = await import('@google-cloud/recaptcha-enterprise-react-native');
  // The kit takes one client for the app's whole life.
  client ??= Recaptcha.fetchClient(siteKey).catch((failure) => {
    client = undefined;
    throw failure;
  });
  return (await client).execute(RecaptchaAction.custom(action), LONGEST);
}

/** Does nothing on phones: test puzzles exist in the browser's test build only. */
export const solveTestPuzzle = (_request: object): unknown => undefined;
