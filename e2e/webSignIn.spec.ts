/*
 * Signs a user in to the web site by letting the app scan the code that the site shows. Both run
 * in one browser context: the site in a tab of its own, the app in the first page. A screenshot of
 * the code is handed to the app's scanner as a picture file, so no camera is needed. Because the
 * picture is kept, the same code can be scanned again after it was turned down, used or left to
 * expire.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { toolIds } from '@/features/tools/testIds';
import { webSignInIds } from '@/features/web-sign-in/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const codeOf = (site: Page) => site.getByRole('img', { name: 'Sign-in code' });

/** Opens the sign-in page of the web site, in a tab of its own. */
async function openWebSite(page: Page, sandbox: TestSandbox): Promise<Page> {
  const site = await page.context().newPage();
  await site.goto(`${sandbox.url}/en/sign-in`);
  // The code has to be drawn before anybody takes a picture of it.
  await expect(codeOf(site).locator('svg')).toBeVisible();
  return site;
}

const pictureOf = (site: Page): Promise<Buffer> => codeOf(site).screenshot();

/** Shows the app a picture of a code, from its home page. */
async function scan(page: Page, buffer: Buffer): Promise<void> {
  await page.getByTestId(homeIds.scan).click();
  // The page looks for a camera first.
  await expect(page.getByTestId(toolIds.scanText)).toBeVisible();
  // The file chooser is awaited from before the press that opens it, and the press is made while
  // nothing blocks on it.
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId(toolIds.scanPicture).click();
  await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer });
}

const says = (page: Page, text: string) => expect(page.getByTestId(overlayIds.toast)).toContainText(text);

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@web-sign-in' }, () => {
    test.use({ theme });

    test('the web site greets whoever scans its code, and a code works once', async ({ page, sandbox, shot }) => {
      await signIn(page);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      const site = await openWebSite(page, sandbox);
      // Taken once and scanned three times, so that it's the same code in each scan.
      const picture = await pictureOf(site);
      // The site's tab was opened last and lies in front, and the app has to be in front again to
      // go on.
      await page.bringToFront();

      await scan(page, picture);
      await expect(page.getByTestId(webSignInIds.fact('browser'))).toContainText('Chrome');
      await shot(`web-sign-in-${theme}`);
      await page.getByTestId(webSignInIds.cancel).click();
      await says(page, 'Nobody was signed in');
      // Saying no doesn't use up the code: the site still waits, and the next scan of the same
      // picture succeeds.
      await expect(site.getByRole('status')).toContainText('Scan this code');

      await scan(page, picture);
      await page.getByTestId(webSignInIds.keep).click();
      await page.getByTestId(webSignInIds.confirm).click();
      await expect(site.getByRole('status')).toHaveText(`You are signed in as ${READY_ACCOUNT.email}.`);

      // The code has done its work by now, and the app reports it like one that ran out.
      await scan(page, picture);
      await says(page, 'has expired');
    });
  });
}

test('a code ends after a minute, and whoever scans needs an account', { tag: '@web-sign-in' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  await page.goto('/');
  await page.getByTestId(homeIds.scan).click();
  await expect(page.getByTestId(overlayIds.sheet)).toContainText('Sign in to the app first');
  await shot('web-sign-in-first');
  await page.getByTestId(overlayIds.sheet).getByRole('button', { name: 'Sign in' }).click();
  await expect(page.getByTestId(signInIds.submit)).toBeVisible();
  // The button only had to lead to the sign-in page. The helper now does the whole sign-in.
  await signIn(page);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  const site = await openWebSite(page, sandbox);
  const picture = await pictureOf(site);
  await page.bringToFront();
  await scan(page, picture);
  // The code is still good when it's scanned. It runs out while the question is open, which is the
  // harder case.
  await expect(page.getByTestId(webSignInIds.confirm)).toBeVisible();
  // One second more than the minute that a code lasts.
  await advance(61_000);
  await page.getByTestId(webSignInIds.confirm).click();
  await says(page, 'This code has expired');
  // The next scan brings the same words, so the first message has to be gone or it would pass for
  // the second.
  await expect(page.getByTestId(overlayIds.toast)).toHaveCount(0);
  await scan(page, picture);
  await says(page, 'This code has expired');
  await expect(site.getByRole('button', { name: 'New code' })).toBeVisible();
});
