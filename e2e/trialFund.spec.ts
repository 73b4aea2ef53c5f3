/*
 * Follows an application for the trial fund from a banner on the home page to its three outcomes:
 * paid, refused and still under review. A sandbox command sets the verdict beforehand, and without
 * one the fund is paid. The shared helper carries each test up to the press on the apply button,
 * and the test checks what comes of it.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { trialFundIds } from '@/features/grid/trialFund/testIds';
import { homeIds } from '@/features/home/testIds';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { callsOf, signIn } from './account';
import { expect, test } from './fixtures';

async function applyFromBanner(page: Page, advance: (ms: number) => Promise<void>): Promise<void> {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  const banner = page.getByTestId(homeIds.banner('trial-fund')).first();
  await expect(page.getByTestId(homeIds.banner('grid-bot')).first()).toBeInViewport();
  // The banners take turns.
  await expect(async () => {
    // Moves the time on by five seconds per try, until nine tenths of the wanted banner are in
    // view; one that is still sliding could be missed by the click.
    await advance(5000);
    await expect(banner).toBeInViewport({ ratio: 0.9, timeout: 1000 });
  }).toPass();
  await banner.click();
  await page.getByTestId(trialFundIds.apply).click();
}

test.describe('the trial fund', { tag: '@grid-kinds' }, () => {
  test('is paid, and leads to a bot for it', async ({ page, advance }) => {
    await applyFromBanner(page, advance);
    await page.getByTestId(trialFundIds.tryBot).click();
    await expect(page.getByTestId(createBotIds.pair)).toContainText('ETH/BTC');
  });

  test('may be refused, and the page can be left', async ({ page, sandbox, advance }) => {
    await sandbox.command('trialFund', { account: READY_ACCOUNT.email, verdict: 'REJECTED' });
    await applyFromBanner(page, advance);
    await expect(page.getByTestId(overlayIds.dialog)).toContainText("can't give you the trial fund");
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(page.getByTestId(homeIds.total)).toBeInViewport();
  });

  test('is applied for once while the application is under review', async ({ page, sandbox, advance }) => {
    await sandbox.command('trialFund', { account: READY_ACCOUNT.email, verdict: 'APPLYING' });
    await applyFromBanner(page, advance);
    await expect(page.getByTestId(overlayIds.toast)).toBeVisible();
    // Both presses pass over the checks that Playwright makes before a click: the first may land
    // on whatever covers the button, and the second hands the event straight to it. Neither may
    // send another request.
    await page.getByTestId(trialFundIds.apply).click({ force: true });
    await page.getByTestId(trialFundIds.apply).dispatchEvent('click');
    expect(await callsOf(sandbox, `${HOST_PATHS.balanceApiHost[0]}/v2/trial_fund/apply`)).toBe(1);
  });
});
