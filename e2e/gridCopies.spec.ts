/*
 * Bots are made by sandbox commands and then looked for in the app, mostly bots of a second
 * account that reach the signed-in user as a shared one. In those tests the bot comes first, then
 * its share and the banner on HOME, and only then the sign-in. The user opens the banner, reads
 * the sheet, and starts a bot like it; the form must carry over what the shared bot was set to.
 * The later tests give bots to the signed-in account itself and follow them through the running
 * list, the filter and the history.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { gridDetailIds } from '@/features/grid/detail/testIds';
import { gridCardIds, gridIds } from '@/features/grid/testIds';
import { homeIds } from '@/features/home/testIds';
import { martingaleIds } from '@/features/martingale/testIds';
import { rebalanceIds } from '@/features/rebalance/testIds';
import { recurringIds } from '@/features/recurring-buy/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';
import { cardsOf } from './grids';

/**
 * The second account, made anew before each test here. It owns the bots that are shared, so the
 * signed-in user never looks at a bot of their own in those tests.
 */
const FRIEND = 'friend@zorvik.test';

const openBots = (page: Page) => page.getByTestId(navigationIds.tab('TRADE')).click();
/**
 * The default takes in an undefined id, so that callers can pass an array element such as
 * `failed[0]` as it is.
 */
const cardOf = (page: Page, id = '') => page.getByTestId(botIds.card(id));

/**
 * The body is spread after the account, so a body with its own `account` replaces READY_ACCOUNT.
 * Tests about shared bots pass FRIEND this way; the others leave it out and get bots of the
 * signed-in user.
 */
const giveBots = (sandbox: TestSandbox, body: object): Promise<Record<'running' | 'closed' | 'failed', string[]>> =>
  sandbox.command('bots', { account: READY_ACCOUNT.email, ...body });

/** Puts a banner on HOME that leads to a bot of somebody else. */
async function shareWithUser(page: Page, sandbox: TestSandbox, bot: string): Promise<void> {
  const { order_share_id: share_id } = await sandbox.command('share', { account: FRIEND, bot });
  const image = `${sandbox.url}/statics/app/banner/grid-bot.png`;
  const banner = { image, route: { name: 'main.TRADE', params: { share_id } } };
  // A route answers only requests made after it is set, so this has to run before `signIn` loads
  // HOME. The id 'shared' in the answer is the one by which `openShared` finds the banner.
  await page.route(/app_banner_v2\.json/, (route) =>
    route.fulfill({ json: { delay: 5, data: [{ id: 'shared', info: { en: banner } }] } }),
  );
}

async function openShared(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  // A click on a locator fails if several elements match, so the first is taken in case the banner
  // is on the page more than once.
  await page.getByTestId(homeIds.banner('shared')).first().click();
}

/**
 * Gives back the button without pressing it: most tests click it, while the one about an ended bot
 * checks that it is disabled. The search stays within the sheet because other overlays use the
 * same action numbers.
 */
const startTheSame = (page: Page) => page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1));

test.describe('bots after others', { tag: '@grid-copies' }, () => {
  // FRIEND has to exist before `giveBots` and the 'share' command name the account, so it is made
  // ahead of each test.
  test.beforeEach(({ sandbox }) =>
    sandbox.command('accounts', { email: FRIEND, password: 'Friend-2026', balances: { USD: '2000' } }),
  );

  // Only the test inside this loop runs in both themes. The theme is part of its screenshot names,
  // so that the two runs don't share a picture.
  for (const theme of ['light', 'dark'] as const) {
    test.describe(theme, () => {
      test.use({ theme });

      test('a shared bot is shown, and one like it started', async ({ page, sandbox, shot }) => {
        // The shared grid has more prices than this user could give a grid of their own, as moon bots do.
        const params = { top: '76000', bottom: '46000', row: 255, loss_stop: '45000', quote_total_investment: '2000' };
        const wish = { account: FRIEND, running: 1, symbols: ['BTC/USD'], params };
        // The command answers with lists of ids by state. One running bot was asked for, so its id
        // is the first; the fallback is there for the type, which allows a missing element.
        await shareWithUser(page, sandbox, (await giveBots(sandbox, wish)).running[0] ?? '');
        await signIn(page);
        await openShared(page);
        await expect(page.getByTestId(botIds.shared)).toContainText('46,000 – 76,000 USD');
        await shot(`shared-bot-${theme}`);
        // The answers about fees are held back from before the form opens until after submit is
        // pressed. The form is thus filled in and sent while the fees are still unknown, and must
        // go on once they come.
        const answerFees = await holdAnswers(page, `${servicePath('tradeServiceHost')}/order/user_fee`);
        await startTheSame(page).click();
        // The sheet shows prices with separators, as in 76,000, but the input has to hold the
        // plain number 76000.
        await expect(page.getByTestId(gridIds.top)).toHaveValue('76000');
        await expect(page.getByTestId(gridIds.bottom)).toHaveValue('46000');
        await page.getByTestId(gridIds.invest).fill('2000');
        await shot(`shared-bot-form-${theme}`);
        await page.getByTestId(createBotIds.submit).click();
        answerFees();
        await page.getByTestId(overlayIds.action(1)).click();
        const card = cardsOf(page);
        await expect(card).toContainText('2,000');
        await card.getByTestId(botIds.detail).click();
        await page.getByTestId(gridDetailIds.tab('parameter')).click();
        // Nobody typed a stop price in this test, so 45,000 can only have come along from the
        // shared bot.
        await expect(page.getByTestId(gridDetailIds.stopPrice('stop-loss'))).toContainText('45,000');
      });
    });
  }

  test('a martingale like a shared one waits for the same signal', async ({ page, sandbox, shot }) => {
    // The signal's setting is JSON within a string, and its time of 90 is shown as "After a delay
    // (90 s)". The price scale is a fraction: 0.02 here becomes 2 in the form's step field.
    const coin = {
      base: 'BTC',
      price_scale_param: '0.02',
      take_profit_ratio: '0.015',
      safety_orders: 5,
      volume_scale: '1.2',
      signal_type: 'time_lapse',
      signal_param: '{"time":90}',
    };
    const wish = {
      account: FRIEND,
      type: 'martingale',
      running: 1,
      symbols: ['BTC/USD'],
      params: { portfolio: [coin] },
    };
    await shareWithUser(page, sandbox, (await giveBots(sandbox, wish)).running[0] ?? '');
    await signIn(page);
    await openShared(page);
    await expect(page.getByTestId(botIds.shared)).toContainText('After a delay (90 s)');
    await shot('shared-martingale');
    await startTheSame(page).click();
    await expect(page.getByTestId(martingaleIds.field('step'))).toHaveValue('2');
    await page.getByTestId(martingaleIds.field('invest')).fill('2000');
    await page.getByTestId(createBotIds.submit).click();
    // The signal is read a second time, now for the user's own bot. The test ends at this
    // confirmation and doesn't press the button that would start it.
    await expect(page.getByTestId(overlayIds.fact('signal'))).toContainText('After a delay (90 s)');
  });

  test('a recurring buy like a shared one buys as often, for as much', { tag: '@recurring-buy' }, async ({
    page,
    sandbox,
  }) => {
    // The interval is in seconds: 86,400 is 24 × 60 × 60, which the sheet calls "Every day" and
    // the form ticks as a period.
    const coin = { base: 'ETH', interval: 86_400, per_volume: '25', price_limit: '3500' };
    const wish = { account: FRIEND, type: 'enhanced_aip', running: 1, symbols: ['ETH/USD'] };
    // The price is set before the bot is made and lies below its limit of 3,500.
    await sandbox.command('prices', { symbol: 'ETH/USD', price: '3000' });
    await shareWithUser(
      page,
      sandbox,
      (await giveBots(sandbox, { ...wish, params: { portfolio: [coin] } })).running[0] ?? '',
    );
    await signIn(page);
    await openShared(page);
    await expect(page.getByTestId(botIds.shared)).toContainText('Every day');
    await startTheSame(page).click();
    await expect(page.getByTestId(createBotIds.pair)).toContainText('ETH/USD');
    await expect(page.getByTestId(createBotIds.period(86_400))).toBeChecked();
    await expect(page.getByTestId(recurringIds.field('amount'))).toHaveValue('25');
    await expect(page.getByTestId(recurringIds.field('limit'))).toHaveValue('3500');
  });

  test('a portfolio like a shared one keeps its shares, also with another coin', { tag: '@rebalance' }, async ({
    page,
    sandbox,
  }) => {
    const portfolio = [
      { base: 'BTC', percent: '0.3' },
      { base: 'ETH', percent: '0.7' },
    ];
    // The stop-loss is a negative fraction: -0.1 is shown as -10%. The label and the figure are
    // separate pieces of text without a space between them, hence "Stop-loss-10%" below.
    const params = { subType: 'double_coins', portfolio, loss_stop_percentage: '-0.1' };
    const wish = { account: FRIEND, type: 'smart_rebalance', running: 1, symbols: ['BTC/USDT'], params };
    await shareWithUser(page, sandbox, (await giveBots(sandbox, wish)).running[0] ?? '');
    await signIn(page);
    await openShared(page);
    await expect(page.getByTestId(botIds.shared)).toContainText('ETH 70%, BTC 30%');
    await expect(page.getByTestId(botIds.shared)).toContainText('Stop-loss-10%');
    await startTheSame(page).click();
    // Places count from 0, so place 1 is the second coin, ETH with 70%. Choosing SOL swaps the
    // coin alone; the share belongs to the place and stays at 70%.
    await page.getByTestId(rebalanceIds.place(1)).click();
    await page.getByTestId(rebalanceIds.choice('SOL')).click();
    await expect(page.getByTestId(rebalanceIds.place(1))).toHaveText('SOL70%');
    await page.getByTestId(rebalanceIds.invest).fill('100');
    await page.getByTestId(createBotIds.submit).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(rebalanceIds.cardCoins)).toHaveText('BTC 30%SOL 70%');
  });

  test('a shared bot that has ended can only be left', async ({ page, sandbox }) => {
    // A closed bot is shared here, so its id comes from `closed` and not from `running` as in the
    // tests above.
    const { closed } = await giveBots(sandbox, { account: FRIEND, closed: 1, symbols: ['BTC/USD'] });
    await shareWithUser(page, sandbox, closed[0] ?? '');
    await signIn(page);
    await openShared(page);
    await expect(page.getByText('This bot has stopped')).toBeVisible();
    await expect(startTheSame(page)).toBeDisabled();
  });

  test('a bot that had too few coins starts again from the history', async ({ page, sandbox, shot }) => {
    // No account is given, so the failed bot belongs to the signed-in user and stands in their own
    // history.
    const { failed } = await giveBots(sandbox, { type: 'grid', failed: 1, symbols: ['BTC/USDT'] });
    await signIn(page);
    await openBots(page);
    await page.getByTestId(botIds.history).click();
    const card = cardOf(page, failed[0]);
    await expect(card.getByTestId(botIds.recover)).toBeVisible();
    await shot('bot-recover');
    await card.getByTestId(botIds.recover).click();
    // The card has to leave the history before the test goes back. The bot keeps its id, so the
    // same id then finds it among the running ones.
    await expect(card).toHaveCount(0);
    await page.getByTestId(headerIds.back).click();
    await expect(cardOf(page, failed[0]).getByTestId(botIds.totalProfit)).toHaveText(/%\)$/);
  });

  test('a grid that earns bitcoins also tells its result in dollars', async ({ page, sandbox }) => {
    const { running } = await giveBots(sandbox, { running: 1, symbols: ['ETH/BTC'] });
    await signIn(page);
    await openBots(page);
    const dollars = cardOf(page, running[0]).getByTestId(gridCardIds.dollars);
    // A signed amount is followed by a signed percentage in brackets, such as "+1.20 (+0.35%)".
    // The pattern is tied to the end only, so other text may stand before it.
    await expect(dollars).toHaveText(/[+-][\d.]+ \([+-][\d.]+%\)$/);
    await dollars.click();
    await expect(page.getByTestId(overlayIds.sheet)).toContainText('Result in US dollars');
  });

  test('grids of all generations stand in the lists, and can be stopped', async ({ page, sandbox }) => {
    const types = ['grid', 'grid_pro', 'grid_classic', 'short_grid', 'ig'];
    // The ids are kept by type, because the filter test needs the running 'grid' and the last loop
    // needs the closed bot of every type.
    const ids: Record<string, { running?: string; closed?: string }> = {};
    for (const type of types) {
      const made = await giveBots(sandbox, { type, running: 1, closed: 1, days: 2, symbols: ['BTC/USDT'] });
      ids[type] = { running: made.running[0], closed: made.closed[0] };
    }
    await signIn(page);
    await openBots(page);
    await page.getByTestId(botIds.filter).click();
    await page.getByTestId(botIds.cardMode('nanoMode')).click();
    await page.getByTestId(botIds.kind('order_grid_1')).click();
    await page.getByRole('button', { name: 'Done' }).click();
    // A locator is looked up anew at each use, so this one finds the card in the running list and,
    // after the stop, in the history.
    const first = cardOf(page, ids.grid?.running);
    await expect(first.getByTestId(botIds.totalProfit)).toHaveText(/%\)$/);
    // Five bots are running, one of each type, and the filter must leave just the one of type
    // 'grid'.
    await expect(cardsOf(page)).toHaveCount(1);
    await first.getByTestId(botIds.stop).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(first).toHaveCount(0);
    await page.getByTestId(botIds.history).click();
    await expect(first.getByTestId(botIds.ended)).toHaveText('Canceled');
    // The wheel scrolls whatever is under the mouse, so the mouse is first moved over the list.
    await page.mouse.move(200, 500);
    // Scrolling and counting are repeated until the count fits: five closed bots and the one just
    // stopped make six. The short timeout lets a failed count give way quickly to the next scroll.
    await expect(async () => {
      await page.mouse.wheel(0, 3000);
      await expect(page.getByTestId(/^bot-card-/)).toHaveCount(types.length + 1, { timeout: 300 });
    }).toPass();
    for (const type of types) {
      await expect(cardOf(page, ids[type]?.closed).getByTestId(botIds.totalProfit)).toHaveText(/%\)$/);
    }
  });
});
