/*
 * Makes choices on the settings pages in a real browser and then looks for their effect elsewhere
 * in the app. Small helpers press elements by test id and lead from the tab bar to the page that
 * is needed. A choice counts as kept when it still shows after page.goto('/'), which loads the app
 * afresh. The sandbox refuses a request on demand, and a routed answer replaces the support
 * questions, so that rare cases can be reached.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { marketIds } from '@/features/markets/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { supportIds } from '@/features/support/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { REMINDERS_PATH } from '@/lib/account/wireReminders';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, hold, test } from './fixtures';

/**
 * Computed colours come back in rgb() form, so white has to be written this way. The tests take
 * any other background of the body for dark.
 */
const LIGHT = 'rgb(255, 255, 255)';

const press = (page: Page, id: string) => page.getByTestId(id).click();

async function openSettings(page: Page): Promise<void> {
  await press(page, navigationIds.tab('ACCOUNT'));
  await press(page, settingsIds.entry('settings'));
}

/**
 * The tab bar has to be in sight when this is called. The exact name keeps 'USDT' from matching a
 * longer tab name that contains it.
 */
async function openMarkets(page: Page): Promise<void> {
  await press(page, navigationIds.tab('MARKET'));
  await page.getByRole('tab', { name: 'USDT', exact: true }).click();
}

test('each choice is seen where it counts, also after a new start', { tag: '@settings' }, async ({ page, shot }) => {
  await page.goto('/');
  await openMarkets(page);
  const list = page.getByTestId(marketIds.list('USDT'));
  const row = list.getByTestId(marketIds.row('BTC/USDT'));
  // The text is only the label, and the colour belongs to its parent, hence the step up with '..'.
  // A locator searches anew at each use, so after the prices have moved it may find another rising
  // badge, which serves as well.
  const rising = list.getByText(/^\+\d/).first().locator('..');
  await expect(row).toContainText(/= [\d,.]+ USDT/);
  // The colour is read as a plain string before anything is changed: later it is the value that a
  // rising badge must no longer have.
  const green = await rising.evaluate((badge) => getComputedStyle(badge).backgroundColor);

  await openSettings(page);
  await shot('settings');
  await press(page, settingsIds.reversed);
  await press(page, settingsIds.marketPrice);
  await press(page, settingsIds.choice('pair'));
  await shot('settings-prices');
  await page.goBack();
  await press(page, settingsIds.defaultTab);
  // The old choice is checked first, so that MARKET is known to be a change.
  await expect(page.getByTestId(settingsIds.choice('ZORVIK'))).toBeChecked();
  await page.getByTestId(settingsIds.choice('MARKET')).click();
  await page.goBack();
  await press(page, settingsIds.theme);
  await press(page, settingsIds.choice('dark'));
  const isDark = () => expect(page.locator('body')).not.toHaveCSS('background-color', LIGHT);
  await isDark();
  await shot('settings-theme');
  // One step back leads from the theme to the settings, the second to the page with the tab bar,
  // which openMarkets presses next.
  await page.goBack();
  await page.goBack();

  const areSeen = async () => {
    // The sign of the change follows the currency directly, so '= 60,000.00 USD+1.20%' matches and
    // '= 60,000.00 USDT+1.20%' does not.
    await expect(row).toContainText(/= [\d,.]+ USD[+-]/);
    await expect(rising).not.toHaveCSS('background-color', green);
    await isDark();
  };
  await openMarkets(page);
  await areSeen();
  await page.goto('/');
  // No press on the market tab here, unlike in openMarkets: the USDT tab can only be found if the
  // app has opened on the markets by itself.
  await page.getByRole('tab', { name: 'USDT', exact: true }).click();
  await areSeen();
});

test('whoever stops following the device keeps the theme that they see', { tag: '@settings' }, async ({ page }) => {
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.goto('/');
  await openSettings(page);
  await press(page, settingsIds.theme);
  // The device is dark by now and the page still light, which shows that the device is not
  // followed until that is turned on.
  const isLight = () => expect(page.locator('body')).toHaveCSS('background-color', LIGHT);
  await isLight();
  await press(page, settingsIds.followSystem);
  await expect(page.locator('body')).not.toHaveCSS('background-color', LIGHT);
  await page.emulateMedia({ colorScheme: 'light' });
  await isLight();
  // The device turns dark again before following stops, so the theme to be kept is dark and
  // differs from the light one at the beginning.
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.goto('/');
  await openSettings(page);
  await press(page, settingsIds.theme);
  await press(page, settingsIds.followSystem);
  await expect(page.getByTestId(settingsIds.choice('dark'))).toBeChecked();
  await page.goto('/');
  // A page that has not been drawn yet has no white background either and would pass the next
  // check at once. The tab shows that the app is there.
  await expect(page.getByTestId(navigationIds.tab('ACCOUNT'))).toBeVisible();
  await expect(page.locator('body')).not.toHaveCSS('background-color', LIGHT);
});

test('a reminder is turned off for good, and goes back when that is refused', { tag: '@settings' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await signIn(page);
  // Starts from the account page. After signIn that page is already open; after a fresh load its
  // tab must be pressed first.
  const open = async () => {
    await press(page, walletIds.settings);
    await press(page, settingsIds.entry('settings'));
    await press(page, settingsIds.reminders);
  };
  await open();
  const reminder = page.getByTestId(settingsIds.reminder('market_remind_switch'));
  await expect(reminder).toBeChecked();
  const path = servicePath('reminderHost') + REMINDERS_PATH;
  // Only the first POST is refused. The second press below meets no fault and goes through.
  await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -1, times: 1 });
  await reminder.click();
  // The switch is on before the press and after the refusal, so its state alone would not show
  // that the answer has come. The toast does.
  await expect(page.getByTestId(overlayIds.toast)).toBeVisible();
  await expect(reminder).toBeChecked();
  await shot('settings-reminders');
  await reminder.click();
  await expect(reminder).not.toBeChecked();
  // Loading the page anew while the request is still running could cut it off, so the busy sign
  // has to go first.
  await expect(page.getByTestId(overlayIds.busy)).toHaveCount(0);
  await page.goto('/');
  await press(page, navigationIds.tab('ACCOUNT'));
  await open();
  await expect(reminder).not.toBeChecked();
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@settings' }, () => {
    test.use({ theme });

    test('support sees what long-lived services said of themselves', async ({ page, shot }) => {
      await page.goto('/');
      await signIn(page);
      await press(page, navigationIds.tab('ACCOUNT'));
      await press(page, walletIds.settings);
      await press(page, settingsIds.entry('about'));
      await hold(page, page.getByTestId(settingsIds.logo), page.getByTestId(settingsIds.services));
      await press(page, settingsIds.services);
      await expect(page.getByTestId(settingsIds.service('account_websocket'))).toContainText('DONE');
      // The theme is part of the name, so the pictures of the two runs do not replace each other.
      await shot(`settings-services-${theme}`);
    });
  });
}

test('the exchange can lead to further settings: language, currency and the button for new bots', {
  tag: '@settings',
}, async ({ page, context, shot, expectError }) => {
  // Not every language has news on the configuration host.
  expectError(/locales\/ja\.json/);
  const names = ['LanguageSetting', 'CurrencySetting', 'BotCreateBtnSetting', 'FeeInfoPage', 'FutureInfoPage'];
  const data = names.map((name) => ({ title: name, openType: 'app', answer: name }));
  // The route has to stand before the first load, as the app may ask for the questions right at
  // its start. Title and answer are the same name, so a question can be found by the setting that
  // it opens.
  await context.route(/support_FAQ\.json/, (route) => route.fulfill({ json: { en: [{ title: 'Settings', data }] } }));
  await page.goto('/');
  const open = async (name: string) => {
    await press(page, homeIds.support);
    await press(page, supportIds.question(name));
  };
  // The first step leaves the setting, the second the support page, and the button for support on
  // the home page can be pressed again.
  const leave = async () => {
    await page.goBack();
    await page.goBack();
  };
  for (const name of ['BotCreateBtnSetting', 'FeeInfoPage', 'FutureInfoPage']) {
    await open(name);
    await expect(page.getByRole('heading').last()).toBeVisible();
    await page.waitForTimeout(500);
    await shot(`settings-${name}`);
    await leave();
  }
  await open('CurrencySetting');
  await press(page, settingsIds.choice('EUR'));
  await expect(page.getByTestId(settingsIds.choice('EUR'))).toBeChecked();
  await expect(page.getByTestId(overlayIds.busy)).toHaveCount(0);
  await shot('settings-currency');
  await leave();
  await open('LanguageSetting');
  await press(page, settingsIds.choice('ja'));
  await expect(page.getByTestId(settingsIds.choice('ja'))).toBeChecked();
  await shot('settings-language');
  await page.goto('/');
  // The language comes last, and its check needs a fresh load, as does the check that EUR, chosen
  // before it, is still in use.
  await expect(page.getByTestId(navigationIds.tab('MARKET'))).toHaveText('マーケット');
  await openMarkets(page);
  await expect(page.getByText('EUR', { exact: true }).first()).toBeVisible();
});
