/*
 * Checks the web pages that the app shows in a frame of its own, and what such a page may do
 * there. openTutorial walks from the trade tab to the form of a grid bot and opens its
 * explanation, and most tests go on from the frame it returns. A page on the app's own host learns
 * who the user is, can lead to other parts of the app and can share a picture. On another host it
 * gets neither the user nor the way to the markets, only the way back.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { marketIds } from '@/features/markets/testIds';
import { sharingIds } from '@/features/sharing/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { backAfterSignInEnded, signIn } from './account';
import { expect, test } from './fixtures';

/** Opens the explanation of a grid from its form. */
async function openTutorial(page: Page) {
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('GridTradingBot')).click();
  await page.getByTestId(createBotIds.tutorial).click();
  // A frame locator is resolved anew at each use, so the returned one stays valid when the frame
  // loads another address, or is closed and opened again.
  return page.frameLocator('iframe');
}

test('our own web pages lead through the app and know the user, those of others do not', { tag: '@web-page' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await signIn(page);
  const frame = await openTutorial(page);
  const title = page.getByRole('heading', { name: 'Grid trading bot' });
  await expect(title).toBeVisible();
  await expect(frame.getByRole('status')).toContainText(READY_ACCOUNT.email);
  await shot('web-page');

  // The same page on a host that isn't ours.
  const foreign = `${sandbox.url.replace('127.0.0.1', 'localhost')}/blog/free-coins/`;
  // Runs inside the frame, so the page moves itself to the other host, as a link in it would, and
  // the app has to notice that the host has changed.
  await frame.locator('body').evaluate((_, url) => window.location.assign(url), foreign);
  await expect(page.getByRole('heading', { name: 'Free coins' })).toBeVisible();
  // Nothing may come of this press: the next steps still find the frame open, with no user named
  // in it.
  await frame.getByRole('button', { name: 'See the markets' }).click();
  await expect(frame.getByRole('status')).toBeEmpty();
  await frame.getByRole('button', { name: 'Back to the app' }).click();
  await expect(page.locator('iframe')).toHaveCount(0);

  // The same button on our own page does lead to the markets, which shows that it was the host
  // that made the difference.
  await page.getByTestId(createBotIds.tutorial).click();
  await frame.getByRole('button', { name: 'See the markets' }).click();
  await expect(page.getByTestId(marketIds.search)).toBeInViewport();
});

test('a tutorial that the configuration host has on another website opens there', { tag: '@web-page' }, async ({
  page,
  sandbox,
}) => {
  const tutorial = `${sandbox.url.replace('127.0.0.1', 'localhost')}/blog/free-coins/`;
  const messages = { tutorial_url_grid_trading: tutorial };
  // Replaces the texts from the configuration host, and has to be set before the sign-in loads the
  // app.
  await page.route('**/locales/en.json?*', (route) => route.fulfill({ json: { upAt: 1, messages } }));
  await signIn(page);
  // Starts listening before the press and is awaited after it, since the new tab could otherwise
  // open unnoticed.
  const opened = page.context().waitForEvent('page');
  await openTutorial(page);
  await expect(await opened).toHaveURL(tutorial);
  // The app itself stays on the form, and only the new tab shows the tutorial.
  await expect(page.getByTestId(createBotIds.tutorial)).toBeVisible();
});

test('DCA Bots and orders that wait for their price have a tutorial each', { tag: '@web-page' }, async ({ page }) => {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  // Each entry holds the lines to press in turn and the heading that must follow. The DCA Bot
  // needs two presses, first the bot and then its mode.
  const tutorials = [
    [['DCABotMartingale', 'DCABotMartingaleSubSmartNormal'], 'Dca bot standard mode'],
    [['DCABotMartingale', 'DCABotMartingaleSubSmartTrade'], 'Dca bot trailing mode'],
    [['SmartTrade'], 'Smart trade'],
    [['TrailingBuy'], 'Trailing buy'],
    [['TrailingSell'], 'Trailing sell'],
    [['StopLimit'], 'Stop limit'],
  ] as const;
  for (const [lines, title] of tutorials) {
    for (const line of lines) await page.getByTestId(createBotIds.line(line)).first().click();
    await page.getByTestId(createBotIds.tutorial).click();
    await expect(page.getByRole('heading', { name: title, exact: true })).toBeVisible();
    // The first step back leaves the tutorial and the second the form. The check after them waits
    // until the form has gone, so that the next round doesn't press the button of the old one.
    await page.goBack();
    await page.goBack();
    await expect(page.getByTestId(createBotIds.tutorial)).toHaveCount(0);
  }
});

test('a web page that knows its user is seen by nobody else once their sign-in has ended', {
  tag: '@web-page',
}, async ({ page, sandbox, advance }) => {
  await signIn(page);
  const frame = await openTutorial(page);
  await expect(frame.getByRole('status')).toContainText(READY_ACCOUNT.email);
  await backAfterSignInEnded(page, sandbox, advance);
  // toBeHidden also passes when the frame no longer exists, so either way of keeping the page from
  // view is accepted.
  await expect(frame.getByRole('status')).toBeHidden();
});

test('a page of ours shares a picture of its own', { tag: ['@web-page', '@share'] }, async ({
  page,
  sandbox,
  shot,
}) => {
  await signIn(page);
  const frame = await openTutorial(page);
  await expect(frame.getByRole('status')).toContainText(READY_ACCOUNT.email);
  const data = `${sandbox.url}/statics/app/banner/grid-bot.png`;
  // Sent from within the frame to the window around it, as a JSON string with the event's name and
  // the address of the picture.
  await frame
    .locator('body')
    .evaluate((_, wish) => window.parent.postMessage(wish, '*'), JSON.stringify({ eventName: 'share', data }));
  await expect(page.getByTestId(sharingIds.poster).locator('img')).toHaveAttribute('src', data);
  await shot('share-ready');
  // Waits for the download from before the press, so that a quick one isn't missed.
  const [picture] = await Promise.all([page.waitForEvent('download'), page.getByTestId(sharingIds.save).click()]);
  await picture.saveAs('test-results/shots/share-ready-saved.png');
});
