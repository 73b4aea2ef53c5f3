import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { feedIds } from '@/features/feed/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { photoWithPlace } from './photos';

const BOT = { days: 2, name: 'Evergreen', symbol: 'BTC/USDT' };
const BEN = { email: 'ben@zorvik.test', nickname: 'Ben', password: 'Sandbox2024', balances: { USDT: '500' } };

async function openComments(page: Page, bot: string): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(copyIds.card(bot)).getByRole('button', { name: 'See details' }).click();
  await page.getByTestId(copyIds.pageTab('comments')).click();
}

async function prepare(sandbox: TestSandbox): Promise<string> {
  const { ids } = await sandbox.command('copyBots', { bots: [BOT] });
  const copy = { copy_type: 'copy_trade', copy_from: ids[0] };
  await sandbox.command('bots', {
    account: READY_ACCOUNT.email,
    running: 1,
    days: 1,
    symbols: [BOT.symbol],
    params: copy,
  });
  await sandbox.command('accounts', BEN);
  return ids[0];
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@feed' }, () => {
    test.use({ theme });

    test('one user tells about her copy, another likes and answers, and she deletes it', async ({
      page,
      context,
      sandbox,
      shot,
    }) => {
      const bot = await prepare(sandbox);
      await signIn(page);
      await openComments(page, bot);
      await shot(`feed-empty-${theme}`);
      await page.getByTestId(feedIds.waiting).click();
      await page.getByTestId(feedIds.title).fill('Two days in');
      await page
        .getByTestId(feedIds.field)
        .fill('It trades more than I thought. I hold $BTC anyway. <b>Bold</b> {name}');
      const chooser = page.waitForEvent('filechooser');
      await page.getByTestId(feedIds.addPhoto).click();
      await (await chooser).setFiles(await photoWithPlace(page));
      await expect(page.getByTestId(feedIds.photo(0)).getByLabel('Sending the photo')).toHaveCount(0);
      await shot(`feed-publish-${theme}`);
      await page.getByTestId(feedIds.publish).click();
      await page.getByTestId(settingsIds.nicknameField).fill('Ada');
      await page.getByTestId(settingsIds.saveNickname).click();
      await expect(page.getByTestId(settingsIds.nicknameField)).toHaveCount(0);
      await page.getByTestId(feedIds.publish).click();
      const post = page.getByTestId(/^feed\.post\./);
      await expect(post).toContainText('<b>Bold</b> {name}');
      await expect(page.getByTestId(feedIds.waiting)).toHaveCount(0);

      const other = await context.newPage();
      await signIn(other, BEN);
      await openComments(other, bot);
      const seen = other.getByTestId(/^feed\.post\./);
      await expect(seen).toContainText('Ada');
      const picture = seen.getByTestId(feedIds.picture(0)).locator('img');
      await expect(picture).toBeVisible();
      const sent = await (await fetch((await picture.getAttribute('src')) ?? '')).arrayBuffer();
      expect(Buffer.from(sent).subarray(0, 3).toString('hex')).toBe('ffd8ff');
      expect(Buffer.from(sent).includes('Exif')).toBe(false);
      await seen.getByTestId(/^feed\.like\./).click();
      await expect(seen.getByTestId(/^feed\.like\./)).toHaveText('1');
      await other.screenshot({ path: `test-results/shots/feed-list-${theme}.png` });
      await seen.getByTestId(/^feed\.answer\./).click();
      await other.getByTestId(feedIds.field).fill('How much did you put in?');
      await other.getByTestId(feedIds.send).click();
      await expect(other.getByTestId(/^feed\.comment\./).last()).toContainText('How much did you put in?');
      await other.screenshot({ path: `test-results/shots/feed-post-${theme}.png` });

      await post.getByTestId(/^feed\.answer\./).click();
      await expect(page.getByTestId(/^feed\.comment\./).last()).toContainText('How much did you put in?');
      const id = ((await post.last().getAttribute('data-testid')) ?? '').replace(feedIds.post(''), '');
      await page.getByTestId(feedIds.menu(id)).last().click();
      await shot(`feed-menu-${theme}`);
      await page.getByTestId(feedIds.entry('delete')).click();
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(page.getByTestId(/^feed\.post\./)).toHaveCount(0);
      await other.getByTestId(headerIds.back).last().click();
    });
  });
}
