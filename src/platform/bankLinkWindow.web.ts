/*
 * Plays the linking of a bank account in a test window with three choices. Linking posts the token
 * to `testUrl` and turns the answer into an outcome; leaving and failing settle at once, without a
 * request. Each way out goes through `end`, which closes the window and settles the promise.
 */
import type { BankLinkEnd, BankLinkRequest } from './bankLink';
import { bankLinkWindowIds as ids } from './testIds';
import { openTestWindow } from './testWindow.web';

/** Tells the sandbox exchange of the linked account, as the vendor would. */
async function passLink({ token, testUrl }: BankLinkRequest): Promise<BankLinkEnd> {
  const answer = await fetch(testUrl, { method: 'POST', body: JSON.stringify({ link_token: token }) });
  const { code, message, data } = await answer.json();
  // Any code but 0 counts as a refusal, and its message is passed on.
  if (code !== 0) return { end: 'failed', message };
  const { public_token: publicToken, institution, account } = data;
  return { end: 'linked', link: { publicToken, institution, account } };
}

/** Stands in for the vendor's screens in the test build. */
export function openLinkWindow(request: BankLinkRequest): Promise<BankLinkEnd> {
  return new Promise((resolve) => {
    // `close` is assigned further down, which works because `end` runs only on a later press or
    // cancel. Given a promise, `resolve` follows it, so the window is gone before the exchange
    // answers.
    const end = (outcome: BankLinkEnd | Promise<BankLinkEnd>) => {
      close();
      resolve(outcome);
    };
    const leave = () => end({ end: 'left' });
    const fail = () => end({ end: 'failed', message: 'Your bank is having a problem. Please try again later.' });
    const close = openTestWindow({
      testId: ids.window,
      name: 'Link a bank account (test)',
      text: 'Test link to First Test Bank. Its accounts are made up.',
      choices: [
        { label: 'Link', testId: ids.link, onPress: () => end(passLink(request)) },
        { label: 'Leave', testId: ids.leave, onPress: leave },
        { label: 'Fail', testId: ids.failure, onPress: fail },
      ],
      onCancel: leave,
    });
  });
}
