/*
 * Follows copied bots through the app, from the cards and the ranking on HOME to the copy, its
 * top-up and its end, against a sandbox that creates the original bots by command and returns
 * their ids. Those ids find the cards and ranks on the page, in the order in which the bots were
 * given. The steps of copying come from the helpers in copies: copy or confirmSheet leads to the
 * question about money, start or confirm answers it, and tellLater leaves the page that follows.
 * Prices and time are moved by the tests, so that profits, stops and trades happen when they are
 * expected.
 */
import type { Locator } from '@playwright/test';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { gridIds } from '@/features/grid/testIds';
import { homeIds } from '@/features/home/testIds';
import { recurringIds } from '@/features/recurring-buy/testIds';
import { sharingIds } from '@/features/sharing/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { CLOSING, confirm, confirmSheet, copy, GRID, openGrid, openHome, start, tellLater } from './copies';
import { expect, test, textOf } from './fixtures';
import { openOperation } from './grids';

/** How long the page of a copied bot can take to notice a change, in milliseconds. */
const LOOKS_EVERY = 30_000;

/** The id of the bot that a card shows. */
const idOf = async (card: Locator) => (await card.getAttribute('data-testid'))?.replace('bot-card-', '') ?? '';

// The tour is run once for each theme, and the theme ends up in the names of the screenshots, so
// that both sets can be kept side by side.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@copy-bot' }, () => {
    test.use({ theme });

    test('HOME shows bots to copy, and those that earned most', async ({ page, sandbox, shot }) => {
      // Without a list of bots, the sandbox makes a set of its own, of which this test uses the
      // first and the sixth. It has to exist before the page is opened. Nobody signs in here: the
      // bots can be looked at without an account.
      const { ids } = await sandbox.command('copyBots');
      await page.goto('/');
      const card = page.getByTestId(copyIds.card(ids[5]));
      await expect(card).toContainText('Running for 30 days');
      // The price has left this bot's range behind: what its trades earn never stands without the loss.
      await expect(card.getByTestId(copyIds.return('trades'))).toContainText(/^\+.*Trades alone, annualized/);
      // The same card must show a gain from the trades and a loss in total, so the good figure
      // can't be shown without the bad one.
      await expect(card.getByTestId(copyIds.return('total'))).toContainText(/^-.*Total return/);
      await expect(card).toContainText('Trades bitcoin in a wide range');
      await expect(card.getByTestId(copyIds.comment)).toHaveText('1');
      await card.scrollIntoViewIfNeeded();
      await shot(`copy-home-${theme}`);
      await card.getByTestId(copyIds.comment).click();
      // The comment button opens the bot's page directly at its comments, not at the tab where a
      // press on the card would lead.
      await expect(page.getByTestId(copyIds.pageTab('comments'))).toHaveAttribute('aria-selected', 'true');
      await page.getByTestId(headerIds.back).last().click();
      await page.getByTestId(copyIds.tab('rank')).click();
      await page.getByTestId(copyIds.rank(ids[0])).scrollIntoViewIfNeeded();
      await shot(`copy-ranking-${theme}`);
      await page.getByTestId(copyIds.rank(ids[5])).click();
      await expect(page.getByTestId(copyIds.settings)).toContainText('Price range');
      await shot(`copy-bot-${theme}`);
      await page.getByTestId(copyIds.days).scrollIntoViewIfNeeded();
      await expect(page.getByTestId(copyIds.day).first()).toContainText('USDT');
      await shot(`copy-bot-days-${theme}`);
      await page.getByTestId(copyIds.day).first().click();
      await page.getByTestId(copyIds.pair).first().click();
      await expect(page.getByText('Sold at')).toBeVisible();
      await shot(`copy-bot-day-${theme}`);
    });
  });
}

test('a grid is copied twice, once for ETH, and each copy lives by itself when the original has ended', {
  tag: '@copy-bot',
}, async ({ page, sandbox, advance, shot }) => {
  const { ids } = await sandbox.command('copyBots', { bots: [GRID] });
  await signIn(page);
  // Taken after signing in and before the first copy, as the measure for the totals at the very
  // end.
  const before = await sandbox.totals();
  await openHome(page);
  // The list came without this bot's returns.
  await expect(page.getByTestId(copyIds.card(ids[0])).getByTestId(copyIds.return('total'))).toContainText('%');
  // Wherever a card is pressed, it opens its bot.
  await page.getByTestId(copyIds.card(ids[0])).getByText('Running for').click();
  await expect(page.getByTestId(copyIds.copies)).toHaveText('No copies running');
  // Label and value follow each other without a space in the element's text. The 50,000 is the
  // loss_stop of GRID, which the copy takes over, as the question before the start shows together
  // with the profit_stop of 99,000.
  await expect(page.getByTestId(copyIds.settings)).toContainText('Stop-loss price50,000 USDT');
  await expect(page.getByTestId(copyIds.settings)).toContainText('due on profit that you take out early');
  await copy(page, '1000');
  await expect(page.getByTestId(overlayIds.fact('stopLoss'))).toContainText('50,000 USDT');
  await expect(page.getByTestId(overlayIds.fact('takeProfit'))).toContainText('99,000 USDT');
  await expect(page.getByTestId(overlayIds.money)).toContainText('Others can see your name and how much you invest.');
  await expect(page.getByTestId(overlayIds.fact('return'))).toContainText(/Total return in USDT, 2 days[+-]/);
  await shot('copy-confirm');
  // Uses start and not confirm, because a double tap needs the locator itself. It must leave a
  // single copy, which the count of cards checks below.
  await start(page).dblclick();
  await tellLater(page);
  const cards = page.getByTestId(/^bot-card-/);
  // Finds the cards' invested amounts by their text, so a copy can be recognized by its money even
  // when the order of the cards changes.
  const invested = (amount: RegExp) => cards.getByTestId(botIds.invested).filter({ hasText: amount });
  await expect(cards).toHaveCount(1);

  // The second copy goes step by step and not through copy, since what the ETH will bring has to
  // be checked between entering the amount and confirming the sheet.
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(copyIds.payWith('ETH')).click();
  await page.getByTestId(botIds.amount).fill('0.2');
  await expect(page.getByTestId(copyIds.brings)).toContainText(/buys about [\d.,]+ USDT/);
  await shot('copy-pay-eth');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('0.2 ETH');
  await expect(page.getByTestId(overlayIds.fact('share'))).toBeInViewport();
  await shot('copy-confirm-eth');
  await confirm(page);
  await tellLater(page);
  await expect(cards).toHaveCount(2);
  // The latest copy stands first.
  await expect(cards.getByTestId(botIds.copyOf)).toHaveText(['Copy 2 of Evergreen', 'Copy 1 of Evergreen']);
  await shot('copy-own-two');

  await cards.first().getByTestId(botIds.share).click();
  await expect(page.getByTestId(sharingIds.poster)).toContainText('Evergreen');
  await shot('copy-share');
  await page.getByTestId(headerIds.back).last().click();

  await page.getByTestId(copyIds.add).click();
  // With two copies running, the sheet first asks which one gets the money. The one paid in USDT
  // is recognized by its 1,000; its label also holds a date of ten characters and a time.
  const choice = page.getByTestId(overlayIds.sheet).getByRole('button', { name: /1,000/ });
  await expect(choice).toHaveText(/^Copy 1, [\d/]{10} \d\d:\d\d: 1,000 USDT$/);
  await shot('copy-which');
  await choice.click();
  await page.getByTestId(botIds.amount).fill('250');
  await shot('copy-add');
  await confirmSheet(page);
  // 1,000 and 250 make 1,250. Exactly one card may show it, so the other copy hasn't been given
  // anything.
  await expect(invested(/1,250/)).toHaveCount(1);
  // The 20 stands right behind its label. GRID has 21 as its row, and 21 price lines have 20 gaps
  // between them.
  await expect(cards.filter({ hasText: '1,250' })).toContainText('Grids20');
  await cards.filter({ hasText: '1,250' }).getByTestId(botIds.copyInfo('rightTab')).click();
  await expect(cards.filter({ hasText: '1,250' })).toContainText('HeldBTC');
  await expect(cards).toHaveCount(2);

  // The latest copy stands first, so this is the one that was paid for with ETH.
  await openOperation(page, await idOf(cards.first()), 'intro');
  await expect(page.getByTestId(copyIds.holds)).toContainText('BTC · ');
  await shot('copy-intro');
  await page.getByTestId(headerIds.back).last().click();

  await sandbox.command('endBot', { bot: ids[0], note: 'The price left the range' });
  // The original may need up to 10 seconds to sell and end, and the page up to 30 more to notice
  // it. Advancing by the sum, 40 seconds, covers the worst case.
  await advance(CLOSING + LOOKS_EVERY);
  await expect(page.getByTestId(copyIds.ended).last()).toContainText('The price left the range');
  // The cards may learn of the end one look later than the bot's page does, so they get another 30
  // seconds.
  await advance(LOOKS_EVERY);
  await expect(cards.getByTestId(botIds.copyOf).first()).toHaveText('Copy 2 of Evergreen · That bot has stopped');
  await shot('copy-original-ended');
  // Stopping the original doesn't stop its copies: the user is offered to stop them too, and again
  // chooses which. The copy of 1,250 goes and the other one runs on.
  await page.getByTestId(copyIds.stopToo).last().click();
  await page.getByTestId(overlayIds.sheet).getByRole('button', { name: /1,250/ }).click();
  await shot('copy-close');
  await confirmSheet(page);
  await expect(cards).toHaveCount(1);
  await expect(invested(/1,250/)).toHaveCount(0);
  // One copy is still running at this point, so the totals have to include what it holds.
  expect(await sandbox.totals()).toEqual(before);
});

test('people run a bot of their own with the settings of a ranked one, or change them first', {
  tag: '@copy-bot',
}, async ({ page, sandbox, shot }) => {
  await openGrid(page, sandbox);
  await page.getByTestId(copyIds.custom).click();
  // The proposal carries the range and the stop-loss of the ranked bot, but no amount: that is for
  // the user to enter.
  await expect(page.getByTestId(gridIds.proposal)).toContainText('60,000 – 80,000 USDT');
  await expect(page.getByTestId(gridIds.proposal)).toContainText('50,000 USDT');
  await page.getByTestId(gridIds.invest).fill('1000');
  await shot('copy-rank-bot');
  await page.getByTestId(gridIds.copyToManual).click();
  // The settings of the ranked bot have been carried into the form for changing them by hand.
  // Going back afterwards returns to the proposal, which still has the 1,000 that was typed, as
  // the question shows.
  await expect(page.getByTestId(gridIds.bottom)).toHaveValue('60000');
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(createBotIds.submit).click();
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('1,000 USDT');
  await confirm(page);
  // The settings were borrowed, but the bot is the user's own: its card must not call it a copy.
  await expect(page.getByTestId(/^bot-card-/).getByTestId(botIds.copyOf)).toHaveCount(0);
  await expect(page.getByTestId(/^bot-card-/)).toContainText('1,000');
});

test('those who copied a bot are ranked by what they put in, and by what they earned', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  const copy_from = await openGrid(page, sandbox);
  // Makes a user with 1,000 USDT and, without going through the app, a running bot marked by
  // copy_type and copy_from as a copy of the opened grid. As all of them share GRID's settings,
  // they differ in nothing but the investment.
  const copyWith = async (name: string, quote_total_investment: string) => {
    const account = `${name.toLowerCase()}@zorvik.test`;
    await sandbox.command('accounts', {
      email: account,
      password: 'Sunflower7',
      nickname: name,
      balances: { USDT: '1000' },
    });
    const params = { ...GRID.params, quote_total_investment, copy_type: 'copy_trade', copy_from };
    await sandbox.command('bots', { account, running: 1, days: 0, symbols: [GRID.symbol], params });
  };
  // Added in an order that fits neither ranking, 300, 900, 600, so that a list which is simply
  // left as it came would fail both checks.
  await copyWith('Ada', '300');
  await copyWith('Bo', '900');
  await copyWith('Cy', '600');
  // The page was opened before these copiers existed, so it is left and opened anew to load them.
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(copyIds.card(copy_from)).getByRole('button', { name: 'See details' }).click();
  await page.getByTestId(copyIds.allCopiers).click();
  // The bot's page behind has copiers, too.
  const copiers = page.getByTestId(copyIds.copier).filter({ visible: true });
  await expect(page.getByRole('tab', { name: 'By profit' })).toBeVisible();
  await expect(copiers).toHaveText([/Bo.*900/, /Cy.*600/, /Ada.*300/]);
  // The user with the highest investment loses most, as long as no stop-loss ends the bot.
  await sandbox.command('prices', { symbol: GRID.symbol, price: '55000' });
  await page.getByRole('tab', { name: 'By profit' }).click();
  // Only losses are looked for: the bot's page behind goes on telling what the copiers put in.
  const losses = page.getByTestId(copyIds.copier).filter({ hasText: /-[\d.,]+ USDT/ });
  // 55,000 is below the range, which ends at 60,000, but above the stop-loss at 50,000, so all
  // three bots run on at a loss. With equal settings the loss grows with the investment: 300 loses
  // least and comes first, 900 comes last.
  await expect(losses).toHaveText([/Ada/, /Cy/, /Bo/]);
  await shot('copy-copiers-by-profit');
});

test('the days of a copy count on with its card', { tag: '@copy-bot' }, async ({ page, sandbox, advance }) => {
  // Sets the price of the grid's own pair. It begins at 70,000, in the middle of the range from
  // 60,000 to 80,000.
  const hold = (price: string) => sandbox.command('prices', { symbol: GRID.symbol, price });
  await hold('70000');
  await openGrid(page, sandbox);
  await copy(page, '1000');
  await confirm(page);
  await tellLater(page);
  // The copy buys its coins first.
  await advance(CLOSING);
  // Makes the grid complete one pair. Its 20 grids share 20,000 USDT, so the lines are 1,000
  // apart: the fall to 68,900 passes 69,000 and buys, the rise to 70,100 passes 70,000 and sells.
  const trade = async () => {
    await hold('68900');
    await hold('70100');
  };
  const today = page.getByTestId(copyIds.day).last();
  // Without a gain in the text this gives NaN, which is greater than nothing, so a poll simply
  // goes on until the figure is there.
  const earned = async () => Number(/\+([\d.]+) USDT/.exec(await textOf(today))?.[1]);
  await trade();
  await expect(today).toContainText(/\+[\d.]+% a year\+[\d.]+ USDT/);
  const first = await earned();
  await trade();
  // The limits lie halfway between the steps. If one trade earns 1, the second brings about 2,
  // which is over 1.5, and the third about 3, which is over 2.5. Small differences between trades
  // don't matter, but a missing one does.
  await expect.poll(earned).toBeGreaterThan(1.5 * first);

  await openOperation(page, await idOf(page.getByTestId(/^bot-card-/)), 'days');
  await expect(page.getByTestId(copyIds.day)).toHaveCount(2);
  await trade();
  await expect.poll(earned).toBeGreaterThan(2.5 * first);
  await today.click();
  // One pair for each trade so far. The fourth is made while this page is open, and must appear
  // without a reload.
  await expect(page.getByTestId(copyIds.pair)).toHaveCount(3);
  await trade();
  await expect(page.getByTestId(copyIds.pair)).toHaveCount(4);
  // The character before the 4 must not be a digit, so 14 or 24 wouldn't pass.
  await expect(page.getByTestId(copyIds.dayFigures)).toHaveText(/\D4$/);
});

test('a copy that buys every day says so, though its maker keeps the settings private, and stakes for whoever agrees', {
  tag: '@copy-bot',
}, async ({ page, sandbox, shot }) => {
  const bot = { type: 'enhanced_aip', symbol: 'ETH/USDT', days: 3, name: 'Quiet', isHidden: true };
  const { ids } = await sandbox.command('copyBots', { bots: [bot] });
  await signIn(page);
  await openHome(page);
  await page.getByTestId(copyIds.tab('rank')).click();
  await page.getByTestId(copyIds.rank(ids[0])).click();
  await page.getByTestId(copyIds.copy).click();
  // Doesn't use the copy helper, because that expects the question right after the first
  // confirmation. Here the first one is refused, as staking hasn't been agreed to.
  await page.getByTestId(botIds.amount).fill('500');
  await expect(page.getByTestId(copyIds.tier)).toContainText('one every day');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText('Agree to staking first');
  await page.getByTestId(recurringIds.policy).click();
  await shot('copy-staking');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.money)).toContainText('From your balance, every day');
  await expect(page.getByTestId(overlayIds.fact('staking'))).toContainText('On');
  await shot('copy-confirm-staking');
  await confirm(page);
  await tellLater(page);
  const card = page.getByTestId(/^bot-card-/);
  await expect(card).toContainText(/Next rewardsAbout 0\.\d+ ETH/);
  // The card has two tabs, of which one is shown at a time: the next buy takes the place of the
  // next rewards.
  await card.getByTestId(botIds.copyInfo('rightTab')).click();
  await expect(card).toContainText(/Next buy.*ETH for 500 USDT/);
  await expect(card).not.toContainText('Next rewards');
});

test('HOME looks on for grids behind pages of recurring buys, and marks the ranking until somebody has seen it', {
  tag: '@copy-bot',
}, async ({ page, sandbox, shot }) => {
  const recurring = { type: 'enhanced_aip', symbol: 'BTC/USDT', days: 0 };
  // The grid is given first, and eleven recurring buys follow it. Its card must be found all the
  // same, though they fill the list around it.
  const { ids } = await sandbox.command('copyBots', { bots: [{ ...GRID, days: 0 }, ...Array(11).fill(recurring)] });
  await signIn(page);
  await openHome(page);
  await expect(page.getByTestId(copyIds.card(ids[0]))).toBeVisible();
  const rank = page.getByTestId(copyIds.tab('rank'));
  await expect(rank.getByTestId(homeIds.newTag)).toBeVisible();
  await rank.scrollIntoViewIfNeeded();
  await shot('home-new-ranking');
  await rank.click();
  await expect(rank.getByTestId(homeIds.newTag)).toHaveCount(0);
  await page.reload();
  await openHome(page);
  // Waits until the list is there after the reload. Only then does the absence of the tag tell
  // that the visit to the ranking was remembered.
  await expect(page.getByTestId(copyIds.card(ids[0]))).toBeVisible();
  await expect(rank.getByTestId(homeIds.newTag)).toHaveCount(0);
});

test('a recurring buy from the ranking is copied, topped up and closed', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '60000' });
  const bot = { type: 'enhanced_aip', symbol: 'BTC/USDT', days: 3, name: 'Every day', ratio: '0.1' };
  const { ids } = await sandbox.command('copyBots', { bots: [bot] });
  await signIn(page);
  const before = await sandbox.totals();
  await openHome(page);
  await page.getByTestId(copyIds.tab('rank')).click();
  await page.getByTestId(copyIds.rank(ids[0])).click();
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(botIds.amount).fill('50');
  // 200 buys of 50 USDT use up 10,000 USDT. Once this copy runs, a second one like it makes every
  // round cost 100, so the same sheet speaks of 100 buys further down.
  await expect(page.getByTestId(copyIds.tier)).toHaveText(/^Your balance is enough for 200 buys/);
  await shot('copy-recurring');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('50 USDT');
  await confirm(page);
  await tellLater(page);
  const card = page.getByTestId(/^bot-card-/);
  await expect(card.getByTestId(botIds.work)).toHaveCount(0);
  await expect(card).toContainText('50');
  await shot('copy-recurring-own');

  // The new copy and the one that runs spend the same dollars.
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(botIds.amount).fill('50');
  await expect(page.getByTestId(copyIds.tier)).toHaveText(/^Your balance is enough for 100 buys/);
  // Leaves the sheet without making the second copy. The test waits until it is gone, since the
  // top-up opens a sheet as well and the two could be mixed up.
  await page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(0)).click();
  await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);

  // With a single copy running there is no question of which one is meant, unlike with the two
  // grids. The money is put in as a further buy, so the card then counts two.
  await page.getByTestId(copyIds.add).click();
  await page.getByTestId(botIds.amount).fill('25');
  await shot('copy-recurring-add');
  await confirmSheet(page);
  await expect(card).toContainText('Buys2');
  // The copy has gained half of 75 USDT: a tenth of that is the maker's, whatever becomes of the coins.
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '90000' });
  // The 75 USDT spent at 60,000 are worth 112.50 at 90,000. Of the profit of 37.50, the ratio of
  // 0.1 gives 3.75 to the maker.
  await card.getByTestId(botIds.stop).click();
  await expect(page.getByTestId(overlayIds.sheet)).toContainText('Of a profit, 10% goes to whoever runs the bot');
  await shot('copy-recurring-close');
  await confirmSheet(page);
  await expect(page.getByText('You have no running copy of this bot')).toBeVisible();
  // The copy was sold with a profit and part of it went to the maker, yet the totals are those
  // from before: the money has changed hands, and none has appeared or vanished.
  expect(await sandbox.totals()).toEqual(before);
});

test('whoever has bought a coin is shown the bots that earned with it', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  const recurring = { type: 'enhanced_aip', days: 8, ratio: '0' };
  // The order matters: ids[0] is the bot that buys ETH, ids[1] the one that buys BTC. The price of
  // ETH is set after both exist, so that it applies to coins already bought.
  const bots = ['ETH/USDT', 'BTC/USDT'].map((symbol) => ({ ...recurring, symbol }));
  const { ids } = await sandbox.command('copyBots', { bots });
  await sandbox.command('prices', { symbol: 'ETH/USDT', price: '9000' });
  await signIn(page);
  await openHome(page);
  await page.getByTestId(homeIds.entry('Buy Crypto')).click();
  await page.getByTestId(buyIds.option('ETH')).click();
  await page.getByTestId(buyIds.quick('100')).click();
  // Waits until the amount to get has been worked out, so that the form isn't submitted without
  // it.
  await expect(page.getByTestId(buyIds.figure('get'))).toContainText(/\d/);
  await page.getByTestId(buyIds.submit).click();
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('100 USD');
  await confirm(page);
  await expect(page.getByTestId(buyIds.received)).toBeVisible();
  await expect(page.getByTestId(copyIds.ofCoin).getByTestId(copyIds.rank(ids[0]))).toBeVisible();
  // The check for the ETH bot comes first and proves that the list has loaded, so the missing BTC
  // bot has really been left out.
  await expect(page.getByTestId(copyIds.ofCoin).getByTestId(copyIds.rank(ids[1]))).toHaveCount(0);
  await shot('copy-after-buying');
  await page.getByTestId(copyIds.rank(ids[0])).click();
  await expect(page.getByTestId(copyIds.copy)).toBeVisible();
});
