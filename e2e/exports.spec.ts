/*
 * Tests the export of a trader's records, from the choice of a range to the lines of the finished
 * file. Helpers open the page, choose the range and confirm the request; the account has to be
 * created before openRecords signs in. The sandbox is asked afterwards how many files are left,
 * which shows whether a request was counted once, twice or not at all. Time zones and calendar
 * edges are the other concern, so several dates are computed from the current day.
 */
import type { Page } from '@playwright/test';
import { settingsIds } from '@/features/settings/testIds';
import { supportIds } from '@/features/support/testIds';
import { exportIds } from '@/features/tax/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY, HOUR } from '@/lib/common/durations';
import { overlayIds } from '@/ui/overlays/testIds';
import { sheetIds } from '@/ui/sheets/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const TRADER = { email: 'trader@zorvik.test', password: 'Sandbox2024' };
const APPLY = '/apis/wapi/v1/export_transaction/apply/';

/**
 * At 800 days the account is older than the start of last year, which is at most 731 days back, so
 * ranges that reach into last year have an account to belong to.
 */
async function openTrader(sandbox: TestSandbox): Promise<void> {
  await sandbox.command('accounts', { ...TRADER, ageDays: 800 });
}

async function openRecords(page: Page): Promise<void> {
  await signIn(page, TRADER);
  await page.getByTestId(walletIds.settings).click();
  await page.getByTestId(settingsIds.entry('support')).click();
  await page.getByTestId(supportIds.entry('records')).click();
}

/**
 * A pattern such as /^This year/ fits a label that goes on after these words. The function returns
 * only once the sheet has gone, so callers can click the page at once.
 */
async function chooseRange(page: Page, name: string | RegExp): Promise<void> {
  await page.getByTestId(exportIds.range).last().click();
  await page.getByRole('radio', { name }).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
}

/**
 * The day is read in UTC, whatever zone the page has: callers pass midnight UTC of the day they
 * mean. Year and month come before the day, because a shorter month can change the chosen day, and
 * each part is confirmed before the next. Months count from 0 in a Date, hence the 1 added.
 */
async function pick(page: Page, field: 'start' | 'end', date: Date): Promise<void> {
  await page.getByTestId(exportIds.date(field)).click();
  const parts = { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() };
  for (const [part, value] of Object.entries(parts)) {
    const item = page.getByTestId(sheetIds.date(part, value));
    await item.click();
    await expect(item).toBeChecked();
  }
  await page.getByTestId(overlayIds.action(1)).click();
}

async function request(page: Page): Promise<void> {
  await page.getByTestId(exportIds.submit).last().click();
  await page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1)).click();
}

/** The times of the file's lines. */
async function timesIn(sandbox: TestSandbox): Promise<number[]> {
  const { path } = await sandbox.command('exports', { account: TRADER.email });
  const text = await (await fetch(sandbox.url + path)).text();
  // The first line holds the headings. Trimming removes the line break at the end, which would
  // otherwise add an empty line and a time that is NaN.
  const [, ...lines] = text.trim().split('\n');
  return lines.map((line) => Date.parse(line.split(',')[0] ?? ''));
}

test.use({ timezoneId: 'UTC' });

// These zones lie at the two ends, 14 hours ahead of UTC and 11 behind, and neither changes its
// clocks. The hours must agree with the zone, as the limits of the days are computed from them.
for (const [timezoneId, hours, theme] of [
  ['Pacific/Kiritimati', 14, 'light'],
  ['Pacific/Pago_Pago', -11, 'dark'],
] as const) {
  test.describe(timezoneId, { tag: '@exports' }, () => {
    test.use({ timezoneId, theme });

    test('the file of some days has the first and the last trade of them', async ({ page, sandbox, advance, shot }) => {
      await openTrader(sandbox);
      // Gives the date in the zone, written as midnight UTC. At 12:00 UTC on 10 March it is 02:00
      // on 11 March with 14 hours, so the result is 11 March; with -11 it is 01:00 on 10 March.
      const today = Math.floor((Date.now() + hours * HOUR) / DAY) * DAY;
      const [first, last] = [today - 10 * DAY, today - 5 * DAY];
      // The moment when the first day really begins in the zone: with 14 hours that is 10:00 UTC
      // on the day before, with -11 it is 11:00 UTC on the same day.
      const begin = first - hours * HOUR;
      // The last day counts in full, so the end is the midnight after it. From 10 to 5 days ago
      // makes six days, or 518,400 seconds.
      const end = last + DAY - hours * HOUR;
      // One trade on each side of both limits, 10 seconds away. The file must have the middle two,
      // at 10 and 518,390 seconds after the beginning, in this order.
      const at = [begin - 10_000, begin + 10_000, end - 10_000, end + 10_000];
      await sandbox.command('orders', { account: TRADER.email, at, symbols: ['BTC/USDT'] });
      await openRecords(page);
      await chooseRange(page, 'Choose dates');
      await pick(page, 'start', new Date(first));
      await pick(page, 'end', new Date(last));
      // A user who leaves the question keeps the days.
      await page.getByTestId(exportIds.range).last().click();
      await page.getByRole('radio').first().click();
      await page.getByTestId(overlayIds.action(0)).click();
      await shot(`export-${theme}`);
      await page.getByTestId(exportIds.submit).click();
      await shot(`export-question-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      await page.getByTestId(exportIds.done).click();
      await expect(page.getByTestId(exportIds.last)).toContainText('In progress');
      // An untouched account has 5 files left, as the last test shows, so this request has used
      // one.
      await expect(page.getByTestId(exportIds.left)).toContainText('4');
      await advance(30_000);
      await expect(page.getByTestId(exportIds.download)).toBeVisible();
      await shot(`export-ready-${theme}`);
      // The download opens a new page, and the wait for it has to start before the click.
      const file = page.waitForEvent('popup');
      await page.getByTestId(exportIds.download).click();
      await file;
      const times = await timesIn(sandbox);
      expect(times.map((time) => Math.round((time - begin) / 1000))).toEqual([
        10,
        Math.round((end - begin) / 1000) - 10,
      ]);
    });
  });
}

test('keys choose a day, also when its month has fewer days @exports', async ({ page, sandbox, advance }) => {
  await openTrader(sandbox);
  await openRecords(page);
  await chooseRange(page, 'Choose dates');
  await page.getByTestId(exportIds.date('start')).click();
  // The checked radios are the chosen month, day and year, in this order. Their texts have leading
  // zeros, which Number drops.
  const chosen = page.getByRole('dialog').getByRole('radio', { checked: true });
  const numbers = async () => (await chosen.allInnerTexts()).map(Number);
  const [month = 0, , year = 0] = await numbers();
  const press = async (key: string, times = 1) => {
    for (let time = 0; time < times; time += 1) await page.keyboard.press(key);
  };
  // Three tabs reach the year, where one step up goes back a year. Two steps back lead to the
  // month, and month - 1 presses end at January: from May, that is four.
  await press('Tab', 3);
  await press('ArrowUp');
  await press('Shift+Tab', 2);
  await press('ArrowUp', month - 1);
  await press('Tab');
  // A shorter month on the way may have changed the day.
  await press('ArrowUp', (await numbers())[1]);
  // Pressing up as often as the day's number passes the first and wraps to the end: from 15, 14
  // presses reach 01 and the next one 31.
  await expect(chosen).toHaveText(['01', '31', `${year - 1}`]);
  // Up and down again leave the day at 31. The month then moves on to February, which has no such
  // day.
  await press('ArrowUp');
  await press('ArrowDown');
  await press('Shift+Tab');
  await press('ArrowDown');
  // Wheels tell late that they have stopped.
  await advance(1000);
  // Day 0 of March is the last day of February, so 28 or 29 is expected according to the year.
  await expect(chosen).toHaveText(['02', `${new Date(year - 1, 2, 0).getDate()}`, `${year - 1}`]);
});

test('after a lost answer one file is used, and the page shows that it is being made @exports', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/ERR_|Failed to load/);
  await openTrader(sandbox);
  await openRecords(page);
  await chooseRange(page, /^This year/);
  // The request arrives and is carried out, but its answer is lost. The page can't know this, so
  // it has to ask what became of it rather than send it again.
  await sandbox.command('faults', { method: 'POST', path: APPLY, kind: 'lose', times: 1 });
  await request(page);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('your request may have arrived');
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  await expect(page.getByTestId(exportIds.last)).toContainText('In progress');
  await expect(page.getByTestId(exportIds.submit)).toBeDisabled();
  // One call and 4 files left out of 5 together show that nothing was sent or counted twice.
  expect(await callsOf(sandbox, APPLY)).toBe(1);
  expect(await sandbox.command('exports', { account: TRADER.email })).toMatchObject({ left: 4 });
});

test('whoever moved here this year finds last year in the earlier account, and uses no file for nothing @exports', async ({
  page,
  sandbox,
}) => {
  await openTrader(sandbox);
  const newYear = Date.UTC(new Date().getUTCFullYear(), 0, 1);
  // Keeps the move within this year and never in the future. On 1 June it is 30 days earlier, 2
  // May; on 10 January that would be in December, so 1 January is taken.
  await sandbox.command('moved', { account: TRADER.email, at: Math.max(newYear, Date.now() - 30 * DAY) });
  await openRecords(page);
  await page.getByTestId(exportIds.edition('present')).click();
  await chooseRange(page, /^Last year/);
  await page.getByTestId(exportIds.submit).click();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('This is in your earlier account');
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(1)).click();
  await expect(page.getByText('It ends on')).toBeInViewport();
  await chooseRange(page, /^The year before you moved/);
  await request(page);
  await page.getByTestId(exportIds.done).click();
  await expect(page.getByTestId(exportIds.last)).toContainText('In progress');
  // The two accounts count their files separately: the request that was turned away cost the
  // present one nothing, and the one that was made is taken from the earlier one.
  expect(await sandbox.command('exports', { account: TRADER.email })).toMatchObject({ left: 5 });
  expect(await sandbox.command('exports', { account: TRADER.email, earlier: true })).toMatchObject({ left: 4 });
});
