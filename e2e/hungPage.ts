import type { Page } from '@playwright/test';

const PATIENCE = 5000;

const patience = () => new Promise<undefined>((resolve) => setTimeout(resolve, PATIENCE));

/**
 * Answers a function that tells where the scripts of a page stand, if the page has stopped answering: no picture can be
 * had of such a page.
 */
export async function watchForHang(page: Page): Promise<() => Promise<string | undefined>> {
  const browser = await page.context().newCDPSession(page);
  // A page that hangs no longer takes this command.
  await browser.send('Debugger.enable');
  return async () => {
    const answer = page.evaluate(() => true).catch(() => true);
    if (await Promise.race([answer, patience()])) return undefined;
    const stack = new Promise<string>((resolve) =>
      browser.once('Debugger.paused', ({ callFrames }) =>
        resolve(
          callFrames
            .map(({ functionName, url, location }) =>
              [functionName, url, location.lineNumber + 1, location.columnNumber].join(':'),
            )
            .join('\n'),
        ),
      ),
    );
    void browser.send('Debugger.pause').catch(() => {});
    const place = (await Promise.race([stack, patience()])) ?? 'outside of scripts';
    void browser.send('Debugger.resume').catch(() => {});
    return place;
  };
}
