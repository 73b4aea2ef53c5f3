/*
 * Drives the settings behind the account tab: the check for a newer version, and the facts and log
 * for support. The first test changes the sandbox's answer between three checks, so one entry
 * leads to three outcomes. The second reads the downloaded log, then reloads the page to see that
 * a choice lasts.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { versionIds } from '@/features/app-version/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { expect, hold, test } from './fixtures';

const press = (page: Page, id: string) => page.getByTestId(id).click();

/** Opens the page with the facts that support asks for. */
async function openDeviceFacts(page: Page): Promise<void> {
  const version = page.getByTestId(settingsIds.deviceFact('version'));
  await hold(page, page.getByTestId(settingsIds.logo), version);
  await expect(version).toContainText('1.0.0 (1)');
}

test('people learn of a newer version and get it, or why nobody knows', { tag: '@settings' }, async ({
  page,
  context,
  sandbox,
  shot,
  expectError,
}) => {
  expectError(/503/);
  await page.goto('/');
  await press(page, navigationIds.tab('ACCOUNT'));
  const check = () => press(page, settingsIds.entry('update'));
  await check();
  await expect(page.getByTestId(versionIds.latest)).toContainText('Version 1.0.0');
  await shot('version-latest');
  await page.getByRole('button', { name: 'OK' }).click();

  // The app under test calls itself 1.0.0 (1), so code 2 counts as newer.
  await sandbox.command('appVersion', { code: 2, notes: 'Bots now rest on Sundays.' });
  await check();
  await expect(page.getByTestId(versionIds.notes)).toHaveText('Bots now rest on Sundays.');
  await shot('version-newer');
  // Waiting starts before the press: a page that opened first would be missed.
  const store = context.waitForEvent('page');
  await press(page, versionIds.download);
  expect((await store).url()).toContain('/en/store');
  await page.getByRole('button', { name: 'Not now' }).click();

  const path = '/zorvik_app_version_manual.json';
  // Up to nine requests fail, so a repeated request doesn't succeed straight away.
  await sandbox.command('faults', { method: 'GET', path, kind: 'status', status: 503, times: 9 });
  await check();
  await expect(page.getByTestId(overlayIds.toast)).toBeVisible();
});

test('a long press on the logo shows what support asks for, and the log goes with it', { tag: '@settings' }, async ({
  page,
  shot,
}) => {
  await page.goto('/');
  await press(page, navigationIds.tab('ACCOUNT'));
  await press(page, settingsIds.entry('about'));
  await shot('about');
  await openDeviceFacts(page);
  await shot('about-device');
  const download = page.waitForEvent('download');
  await press(page, settingsIds.sendLog);
  const log = await readFile(await (await download).path(), 'utf8');
  // Without the m flag, ^ matches at the very start of the log, which must open with a time and a
  // word, such as "2024-05-01T10:00:00Z info ".
  expect(log).toMatch(/^\d{4}-\d\d-\d\dT\S+ \w+ /);
  await press(page, settingsIds.log);
  await page.reload();
  await press(page, navigationIds.tab('ACCOUNT'));
  await press(page, settingsIds.entry('about'));
  await openDeviceFacts(page);
  // The switch was pressed before the reload, so being off has to outlast the page.
  await expect(page.getByTestId(settingsIds.log)).not.toBeChecked();
  await press(page, settingsIds.developerPages);
  await expect(page.getByText('UI kit', { exact: true })).toBeVisible();
});
