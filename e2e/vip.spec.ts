/*
 * Checks the fee level pages and the page with a WeChat code, each in both themes. The answers of
 * the service are replaced by routes, which have to be in place before `page.goto` asks for them.
 * `offer` puts links to the pages among the support questions, and both tests get there by way of
 * support.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { supportIds } from '@/features/support/testIds';
import { vipIds } from '@/features/vip/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';

const press = (page: Page, id: string) => page.getByTestId(id).click();

/** Adds links to these pages to the exchange's questions: no screen leads there. */
async function offer(context: BrowserContext, ...names: string[]): Promise<void> {
  // The name is both the title and the target of the link, so `supportIds.question` finds it by
  // the same name.
  const data = names.map((name) => ({ title: name, openType: 'app', answer: name }));
  await context.route(/support_FAQ\.json/, (route) => route.fulfill({ json: { en: [{ title: 'More', data }] } }));
}

const feeActivity = {
  title: 'Pay lower fees',
  enabled: true,
  sheet: {
    title: 'Two ways to lower fees',
    actions: [
      { title: 'For those who have never signed in', btn: 'Go', displayRule: { loginStates: [false] } },
      { title: 'Learn what a trade costs', btn: 'Read', route: 'TradingFeePage', requireLogin: true },
    ],
  },
};

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@vip' }, () => {
    test.use({ theme });

    test('people see their fee level, and what others pay', async ({ page, context, shot }) => {
      await offer(context, 'VipFeePage');
      await context.route(/app_config\.json/, (route) => route.fulfill({ json: { appGuide: { feeActivity } } }));
      // Matches the address that ends in `/vip/` or goes on with a query; longer paths beneath it
      // pass untouched.
      await context.route(/\/vip\/(\?|$)/, async (route) => {
        const answer = await route.fetch();
        const json = await answer.json();
        // The real answer is kept, and only the level is set to 3, so the page gets its other
        // fields as the service sends them.
        await route.fulfill({ response: answer, json: { ...json, data: { ...json.data, vip: 3 } } });
      });
      await page.goto('/');
      await signIn(page);
      await press(page, navigationIds.tab('ZORVIK'));
      await press(page, homeIds.support);
      await press(page, supportIds.question('VipFeePage'));
      await press(page, vipIds.activity);
      await expect(page.getByText('never signed in')).toHaveCount(0);
      await shot(`vip-activity-${theme}`);
      await press(page, vipIds.activityAction(0));
      await expect(page.getByTestId(supportIds.fee).last()).toBeVisible();
      await page.goBack();
      await shot(`vip-fee-${theme}`);
      await press(page, vipIds.emblem);
      await expect(page.getByText(/you pay 70% for trades and 70% for trades with leverage/)).toBeVisible();
      await expect(page.getByTestId(overlayIds.action(1))).toBeInViewport({ ratio: 1 });
      await shot(`vip-emblem-${theme}`);
      await press(page, overlayIds.action(1));
      // The texts of the cells follow each other without spaces: "VIP 3" and "75 BTC" read as "VIP
      // 375 BTC".
      await expect(page.getByTestId(vipIds.level('vip3'))).toHaveText(/VIP 375 BTC0.035%0.07%/);
      await shot(`vip-levels-${theme}`);
    });

    test('a code of our WeChat account can be kept', { tag: '@support' }, async ({
      page,
      context,
      shot,
      expectError,
    }) => {
      expectError(/503/);
      await offer(context, 'WeChatFansPage');
      let isThere = false;
      // The variable is read at each request, so setting it to true later lets the retry through
      // to the real picture.
      await context.route(/qrcode_wechat\.png/, (route) =>
        isThere ? route.continue() : route.fulfill({ status: 503 }),
      );
      await page.goto('/');
      await press(page, homeIds.support);
      await press(page, supportIds.question('WeChatFansPage'));
      await expect(page.getByTestId(listIds.retry)).toBeVisible();
      isThere = true;
      await press(page, listIds.retry);
      await expect(page.getByTestId(supportIds.saveCode)).toBeEnabled();
      await shot(`wechat-${theme}`);
      // Listening starts before the press, since the download could begin before a later call. It
      // isn't awaited here, as the press that causes it is still to come.
      const download = page.waitForEvent('download');
      await press(page, supportIds.saveCode);
      expect((await download).suggestedFilename()).toBe('wechat.png');
    });
  });
}
