/*
 * Drives the pages of experts in a browser: following one, copying a bot from a post, sharing,
 * changing a photo, and reading bots and announcements. Where a test needs bots, accounts, prices
 * or faults, it sets them up with sandbox commands, and the ids that come back lead to the
 * matching elements on the page. The tests inside the theme loop run once in light and once in
 * dark; the two after it run once.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { expertIds } from '@/features/experts/testIds';
import { feedIds } from '@/features/feed/testIds';
import { gridDetailIds } from '@/features/grid/detail/testIds';
import { gridIds } from '@/features/grid/testIds';
import { homeIds } from '@/features/home/testIds';
import { searchIds } from '@/features/markets/testIds';
import { martingaleDetailIds } from '@/features/martingale/detail/testIds';
import { rebalanceDetailIds } from '@/features/rebalance/detail/testIds';
import { recurringDetailIds } from '@/features/recurring-buy/detail/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { sharingIds } from '@/features/sharing/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, test, textOf } from './fixtures';
import { photoWithPlace } from './photos';

const GARDENER = { id: '90000002', name: 'Grid Gardener' };
/**
 * A follow is refused with 99 USDT. The first test then lets a payment of 100 arrive and expects
 * the same click to work, so the limit has to lie above 99 and within reach of that payment.
 */
const POOR = { email: 'ben@zorvik.test', password: 'Sandbox2024', balances: { USDT: '99' } };

/**
 * Needs a page that already shows its tabs. The name fills the search and the id picks the person
 * among the results, so somebody else with a similar name isn't opened by mistake.
 */
async function openExpert(page: Page, { id, name }: typeof GARDENER): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.search).click();
  await page.getByTestId(headerIds.searchField).fill(name);
  await page.getByTestId(searchIds.person(id)).click();
}

// The theme is also part of the screenshots' names, which keeps the pictures of the two runs
// apart.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@expert' }, () => {
    test.use({ theme });

    test('following is refused below the balance, then works; the record fits the bots', async ({
      page,
      sandbox,
      shot,
    }) => {
      const { ids } = await sandbox.command('copyBots', { bots: [{ days: 20, name: 'Evergreen' }] });
      await sandbox.command('prices', { symbol: 'BTC/USDT', price: '61000' });
      await sandbox.command('accounts', POOR);
      await signIn(page, POOR);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      // Read now and kept as a string, because the card is left on the next line. The return on
      // the expert's page is later looked for in this text, so both places have to show the same
      // figure.
      const told = await textOf(page.getByTestId(copyIds.card(ids[0])));
      await page.getByTestId(copyIds.card(ids[0])).getByRole('button', { name: 'See details' }).click();
      await page.getByTestId(copyIds.maker).click();
      expect(told).toContain(await textOf(page.getByTestId(expertIds.figure('return'))));
      // With a single bot, the share of winning bots can be nothing but none or all.
      await expect(page.getByTestId(expertIds.figure('winRate'))).toHaveText(/^(0|100)%$/);
      await page.getByTestId(expertIds.follow).click();
      await expect(page.getByText('asks followers to have at least')).toBeVisible();
      await shot(`expert-refused-${theme}`);
      await page.getByTestId(overlayIds.action(0)).click();
      // The refusal must leave the button as it was, not show a follow that didn't happen.
      await expect(page.getByTestId(expertIds.follow)).toHaveText('Follow');

      await sandbox.command('payments', { account: POOR.email, end: 'arrives', amount: '100' });
      await page.getByTestId(expertIds.follow).click();
      await expect(page.getByTestId(expertIds.follow)).toHaveText('Following');
      await expect(page.getByTestId(expertIds.followers)).toHaveText('1 follower');
      await shot(`expert-${theme}`);
      await page.getByTestId(expertIds.bell).click();
      await page.getByTestId(expertIds.told('app')).click();
      await shot(`expert-notifications-${theme}`);
      await page.getByTestId(overlayIds.sheet).getByRole('button', { name: 'Close' }).click();
      // Waits until the sheet has gone, since it could otherwise catch the click on the share
      // button below.
      await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);

      const signal = page.getByTestId(expertIds.signal(`${ids[0]}-open`));
      await signal.getByTestId(/^expert\.share\./).click();
      // An enabled save button is the sign that the share page is ready for its screenshot.
      await expect(page.getByTestId(sharingIds.save)).toBeEnabled();
      await shot(`expert-share-signal-${theme}`);
      // A click fails in Playwright when its locator matches several elements. The last one in the
      // document is taken here, because pages underneath may still have a back button of their
      // own.
      await page.getByTestId(headerIds.back).last().click();
      await page
        .getByTestId(/^expert\.post\./)
        .getByTestId(/^expert\.share\./)
        .click();
      await expect(page.getByTestId(sharingIds.save)).toBeEnabled();
      await shot(`expert-share-post-${theme}`);
    });

    test('an expert attaches a grid; a reader’s form opens with its values until the grid has ended', async ({
      page,
      context,
      sandbox,
      shot,
    }) => {
      const { id } = await sandbox.command('expert', { account: READY_ACCOUNT.email });
      // The same limits are followed through the test: they appear as 50,000 – 70,000 USDT when
      // the bot is attached, and as 70000 and 50000 in the reader's form.
      const params = { top: '70000', bottom: '50000', row: 21 };
      const wish = { account: READY_ACCOUNT.email, running: 1, symbols: ['BTC/USDT'], params };
      const { running } = await sandbox.command('bots', wish);
      await signIn(page);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      await page.getByTestId(homeIds.post).click();
      await page.getByTestId(feedIds.title).fill('My widest grid');
      await page.getByTestId(feedIds.field).fill('It has room for a bad month in $BTC.');
      await page.getByTestId(expertIds.attach).click();
      await shot(`expert-bots-${theme}`);
      await page.getByTestId(expertIds.bot(running[0] ?? '')).click();
      await expect(page.getByText('50,000 – 70,000 USDT')).toBeVisible();
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(page.getByTestId(expertIds.attachedBot)).toContainText('BTC/USDT');
      await shot(`expert-write-${theme}`);
      // The first try to publish asks for a nickname instead of sending the post. Once the name is
      // saved and its field has gone, publishing is pressed a second time.
      await page.getByTestId(feedIds.publish).click();
      await page.getByTestId(settingsIds.nicknameField).fill('Ada');
      await page.getByTestId(settingsIds.saveNickname).click();
      await expect(page.getByTestId(settingsIds.nicknameField)).toHaveCount(0);
      await page.getByTestId(feedIds.publish).click();
      // The button disappears with the form, so the post has been accepted before the test looks
      // for it on the expert's page.
      await expect(page.getByTestId(feedIds.publish)).toHaveCount(0);
      // The expert has the name that they have just chosen.
      await openExpert(page, { id, name: 'Ada' });
      await expect(page.getByTestId(/^expert\.post\./)).toContainText('My widest grid');

      await sandbox.command('accounts', POOR);
      // The reader gets a second page in the same browser context, while the expert's page stays
      // open with its own sign-in.
      const other = await context.newPage();
      await signIn(other, POOR);
      await openExpert(other, { id, name: 'Ada' });
      const post = other.getByTestId(/^expert\.post\./);
      await expect(post).toContainText('My widest grid');
      await other.screenshot({ path: `test-results/shots/expert-post-${theme}.png` });
      // A locator searches anew at each use, so the same one serves for the click while the grid
      // runs and for the click after it has ended.
      const copy = post.getByTestId(expertIds.copy(running[0] ?? ''));
      await copy.click();
      await expect(other.getByText('Copy this bot and follow Ada?')).toBeVisible();
      // One confirmation does two things: it opens the form with the grid's values, and it follows
      // the expert, which is checked after going back.
      await other.getByTestId(overlayIds.action(1)).click();
      await expect(other.getByTestId(gridIds.top)).toHaveValue('70000');
      await expect(other.getByTestId(gridIds.bottom)).toHaveValue('50000');
      await other.getByTestId(headerIds.back).last().click();
      await expect(other.getByTestId(expertIds.follow)).toHaveText('Following');

      // The test doesn't reload the reader's page, so the second click falls on a post that was
      // opened while the bot was still running. It has to bring the message and no form.
      await sandbox.command('endBot', { bot: running[0] });
      await copy.click();
      await expect(other.getByText('This bot has stopped')).toBeVisible();
      await expect(other.getByTestId(gridIds.top)).toHaveCount(0);
    });

    test('a new photo is there for others once the exchange has taken it', async ({ page, sandbox, shot }) => {
      await signIn(page);
      await page.getByTestId(walletIds.profile).click();
      // Listening starts before the click, because an event that fires before anybody waits for it
      // is missed. The promise is therefore awaited only after the click.
      const choose = async () => {
        const chooser = page.waitForEvent('filechooser');
        await page.getByTestId(settingsIds.picture).click();
        await (await chooser).setFiles(await photoWithPlace(page));
      };
      const path = `${servicePath('accountServiceHost')}/user/v2/update_head`;
      // The fault holds for one call: the first upload is refused, and the second choice of a
      // photo goes through without any further command.
      await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -1, times: 1 });
      await choose();
      await expect(page.getByText("We couldn't change your photo")).toBeVisible();
      await expect(page.getByTestId(settingsIds.picture).locator('img')).toHaveCount(0);
      await choose();
      // A local preview with a blob address wouldn't match this pattern, so the picture has to
      // come from the address that the upload led to.
      await expect(page.getByTestId(settingsIds.picture).locator('img')).toHaveAttribute('src', /posted/);
      await shot(`avatar-${theme}`);
    });

    test('the bot of an expert can be looked at, but only its owner can change it', async ({ page, sandbox, shot }) => {
      const { ids } = await sandbox.command('copyBots', { bots: [{ days: 20, name: 'Evergreen' }] });
      await signIn(page);
      await openExpert(page, GARDENER);
      const signal = page.getByTestId(expertIds.signal(`${ids[0]}-open`));
      await signal.getByRole('button', { name: 'BTC/USDT' }).click();
      await expect(page.getByText('Distance to the current price')).toBeVisible();
      // A count of zero is also true of a page that hasn't loaded. The text awaited on the line
      // before shows that the bot's page is there, which gives this check its meaning.
      await expect(page.getByTestId(botIds.pageMore)).toHaveCount(0);
      await shot(`expert-bot-${theme}`);
    });

    // There is no sign-in here. The clicks are the checks: each waits for its element and fails
    // the test if that never appears.
    test('announcements lead from Home to their whole text', async ({ page, shot }) => {
      await page.goto('/');
      await page.getByTestId(homeIds.announcement).click();
      await shot(`announcement-${theme}`);
      await page.getByTestId(headerIds.back).last().click();
      await shot(`home-announcement-${theme}`);
      await page.getByTestId(homeIds.announcements).click();
      await shot(`announcements-${theme}`);
    });
  });
}

test('of somebody else’s bot people read how it trades, and are offered nothing that only its owner can do', {
  tag: '@expert',
}, async ({ page, sandbox }) => {
  await sandbox.command('accounts', POOR);
  const { id } = await sandbox.command('expert', { account: POOR.email });
  // Each type is paired with an element that its page must show to a stranger. Without it, a page
  // that failed to load would pass the checks for missing elements.
  const kinds = [
    { type: 'martingale', shown: martingaleDetailIds.rounds },
    { type: 'smart_rebalance', shown: rebalanceDetailIds.records },
    { type: 'enhanced_aip', shown: recurringDetailIds.buy('plan') },
    { type: 'grid_v4', shown: gridDetailIds.total },
  ];
  // The whole list is checked for each type of bot, so an id of one type must not turn up on the
  // page of another either.
  const ownersOnly = [
    martingaleDetailIds.renew,
    martingaleDetailIds.investments,
    recurringDetailIds.parameter('history'),
    gridDetailIds.changes,
    botIds.pageMore,
  ];
  await signIn(page);
  for (const { type, shown } of kinds) {
    const wish = { account: POOR.email, type, running: 1, days: 2, symbols: ['ETH/USDT'] };
    const { running } = await sandbox.command('bots', wish);
    // Loading the address anew in each round clears away the bot page of the round before, whose
    // elements could otherwise be counted. The id of the new bot then finds its signal among those
    // of earlier rounds.
    await page.goto(`/?page=KolPage&kolUserId=${id}`);
    await page
      .getByTestId(expertIds.signal(`${running[0]}-open`))
      .getByText('ETH')
      .first()
      .click();
    const tabs = page.getByRole('tablist').last().getByRole('tab');
    // Waits for a third tab, because all() on the next line doesn't wait: it returns whatever tabs
    // exist at that moment.
    await expect(tabs.nth(2)).toBeVisible();
    // Opening the tabs one after another brings in content that is rendered only once its tab is
    // chosen, so the checks below cover all of them.
    for (const tab of await tabs.all()) {
      await tab.click();
      await expect(tab).toHaveAttribute('aria-selected', 'true');
    }
    // Attached is enough: the element may belong to a tab that is no longer the selected one.
    await expect(page.getByTestId(shown).first()).toBeAttached();
    for (const testID of ownersOnly) await expect(page.getByTestId(testID)).toHaveCount(0);
    await expect(page.getByTestId(listIds.retry)).toHaveCount(0);
  }
});

test('the dialog for a photo belongs to the page until it has answered, and opens again', { tag: '@expert' }, async ({
  page,
}) => {
  await signIn(page);
  await page.getByTestId(walletIds.profile).click();
  const dialogs = page.locator('input[type="file"]');
  // The second round shows that a dialog left without a choice doesn't block the next one.
  for (let times = 0; times < 2; times += 1) {
    const chooser = page.waitForEvent('filechooser');
    await page.getByTestId(settingsIds.picture).click();
    await chooser;
    // Safari forgets an input that stands nowhere in the page, with whatever is chosen.
    await expect(dialogs).toHaveCount(1);
    await expect(dialogs).toBeHidden();
    // No file is set, so the browser's answer is imitated. Dispatching an event works on a hidden
    // input, where a click would wait for it to become visible.
    await dialogs.dispatchEvent('cancel');
    await expect(dialogs).toHaveCount(0);
  }
});
