/*
 * Uses the app as people do who enlarge its texts, work with keys or listen to a screen reader.
 * The first test measures boxes and overflow to find texts that are cut off. The others press by
 * `pressKey` where the keyboard matters, and ask after each step which element has the focus,
 * because that is what a screen reader reads out. Several change prices, orders or bots through
 * the sandbox while something is focused, to see that the focus is neither lost nor handed to a
 * neighbour.
 */
import type { Locator, Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { cardIds } from '@/features/cards/testIds';
import { chartIds } from '@/features/charts/testIds';
import { expertIds } from '@/features/experts/testIds';
import { homeIds } from '@/features/home/testIds';
import { marketIds, pickerIds, searchIds } from '@/features/markets/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { depositIds, historyIds, transferIds } from '@/features/transfers/testIds';
import { twapIds } from '@/features/twap/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { coinIds } from '@/ui/coins/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { openByHand, openSignPage, signIn, signInWithCode } from './account';
import { typeCodes } from './confirmations';
import { expect, holdAnswers, test, textOf } from './fixtures';
import { openOperation, openRunning, setPrice, startGrid } from './grids';
import { CARD, fill, fillAddress, startNewCard } from './newCard';

const SENDER = { email: 'sender@zorvik.test', password: 'Sandbox2024' };

/** The element that the keyboard is on, and a screen reader has just read. */
const told = (page: Page) => page.locator(':focus');

/** A key doesn't wait until a button can be pressed, as a click does. */
async function pressKey(button: Locator): Promise<void> {
  // `press` puts the focus on the button before it sends Enter. Tests that expect the focus to
  // come back to a button rely on this.
  await expect(button).toBeEnabled();
  await button.press('Enter');
}

/** Enlarges texts as browsers do for people who set larger ones. */
async function enlargeTexts(page: Page): Promise<void> {
  // The style belongs to the loaded document and is lost when it is loaded anew, so this is called
  // after the sign-in, and the test then moves about inside the app.
  await page.addStyleTag({ content: 'body { text-size-adjust: 150% }' });
}

/** The digits that stand in the windows of a rolling figure, as people see them. */
const seenDigits = (figure: Locator) =>
  figure.evaluate((row) =>
    [...row.children]
      .map((column) => {
        // A column with a child element holds a strip of the ten digits, moved up or down behind a
        // window. One without, such as a separator, counts with its own text.
        const strip = column.lastElementChild;
        if (!strip) return column.textContent;
        const [window, digits] = [column.getBoundingClientRect(), strip.getBoundingClientRect()];
        // How many digits the strip has been moved up by. With a strip 200 high whose top lies 60
        // above the window's, this is 10 * 60 / 200 = 3, so people see a 3.
        const place = (10 * (window.top - digits.top)) / digits.height;
        // A digit counts when it stands still in its window, within a twentieth of a place, and is
        // as high as the window, within a pixel. A place of 3.4, as in the middle of rolling, or a
        // digit enlarged beyond its window gives "?".
        const isWhole = Math.abs(place - Math.round(place)) < 0.05 && Math.abs(digits.height / 10 - window.height) < 1;
        return isWhole ? String(Math.round(place)) : '?';
      })
      .join(''),
  );

test('texts that a browser enlarges stay whole: the balance, titles, the names of tabs @readers', async ({
  page,
  sandbox,
  shot,
}) => {
  // The page of bots shows a total profit to measure, which needs a bot.
  await sandbox.command('bots', { account: READY_ACCOUNT.email, running: 1 });
  await signIn(page);
  await enlargeTexts(page);
  const total = page.getByTestId(walletIds.total).getByRole('img').first();
  // The figure rolls, and its label can change between the two reads. The pair is therefore read
  // again until both agree.
  await expect(async () => {
    const told = await total.getAttribute('aria-label');
    expect(await seenDigits(total)).toContain(told);
  }).toPass();
  const names = page.getByRole('tablist').last().getByText('Account');
  // A text wider than its box has a greater scrollWidth than clientWidth, so this fails when the
  // name is cut off.
  expect(await names.evaluate((name) => name.scrollWidth <= name.clientWidth)).toBe(true);
  await shot('enlarged-account');
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  // The profit stands on one line, where its coloured panel is as wide as it was made for.
  const profit = page.getByTestId(botIds.totalProfit).first();
  await expect(profit).toHaveText(/\d/);
  expect((await profit.boundingBox())?.height).toBe(20);
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row('BTC/USD')).first().click();
  const [bids, asks] = [page.getByTestId(chartIds.bids), page.getByTestId(chartIds.asks)];
  await bids.scrollIntoViewIfNeeded();
  await shot('enlarged-book');
  const [left, right] = [await bids.boundingBox(), await asks.boundingBox()];
  // The right edge of the bids may touch the left edge of the asks, but not run into them.
  expect((left?.x ?? 0) + (left?.width ?? 0)).toBeLessThanOrEqual(right?.x ?? 0);
  // The book has ten lines, as high as the bars behind them.
  expect(left?.height).toBe(280);
  // People order by the price beside the form: without its last digits it would be another one.
  await page.getByTestId(chartIds.buySell).click();
  await page.getByTestId(tradingIds.pair).click();
  await page.getByRole('tab', { name: 'USDT', exact: true }).click();
  await page.getByTestId(pickerIds.row('SHIB/USDT')).click();
  const price = page.getByTestId(tradingIds.price);
  // Nine decimals, as in 0.000012345: a long price that fills the narrow place beside the form.
  await expect(price).toHaveText(/^0\.0000\d{5}$/);
  expect(await price.evaluate((text) => text.scrollWidth <= text.clientWidth)).toBe(true);
});

test.describe('without a mouse, or with a screen reader', { tag: '@readers' }, () => {
  test('a new page and the end of a payment are told, and the way back leads to what was pressed', async ({
    page,
    sandbox,
  }) => {
    // The authenticator is there for the sign-in with a code and for the codes of the withdrawal;
    // 500 USDT cover the 50 that are sent.
    await sandbox.command('accounts', { ...SENDER, authenticator: true, balances: { USDT: '500' } });
    await signInWithCode(page, sandbox, SENDER);
    const coin = page.getByTestId(walletIds.coin('USDT'));
    await pressKey(coin);
    await expect(told(page)).toHaveRole('dialog');
    await pressKey(page.getByTestId(walletIds.coinAction('send')));
    await expect(told(page)).toHaveRole('heading');
    await expect(page.getByTestId(transferIds.history)).toHaveAccessibleName('History');
    await page.getByTestId(coinIds.address).fill(OUTSIDE_ADDRESS);
    await page.getByTestId(transferIds.amount).fill('50');
    await pressKey(page.getByTestId(transferIds.submit));
    await pressKey(page.getByTestId(overlayIds.action(1)));
    await typeCodes(page, sandbox, SENDER.email);
    // The focus itself moves to the message of success, so it is read out without a search for it.
    await expect(told(page)).toHaveText(/is on its way/);
    await pressKey(page.getByTestId(headerIds.back).last());
    await expect(page.getByTestId(transferIds.submit)).toBeFocused();
    // The dialog that led from the coin to the form doesn't come back, so the focus goes to the
    // coin that had opened it.
    await pressKey(page.getByTestId(headerIds.back));
    await expect(coin).toBeFocused();
  });

  test('a transaction id, which support asks for, is reached and copied by keys', async ({
    page,
    context,
    sandbox,
  }) => {
    // The test reads the clipboard at its end, which the browser refuses to a page without this
    // permission.
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    await signIn(page);
    await page.getByTestId(walletIds.coin('USDT')).click();
    await page.getByTestId(walletIds.coinAction('receive')).click();
    const address = page.getByTestId(depositIds.address);
    await expect(address).toHaveText(/^T/);
    // Pays to the address that the page shows, so that the history gets a record with a
    // transaction id.
    await sandbox.command('coins', { coin: 'USDT', chain: 'TRC20', address: await textOf(address), amount: '25' });
    await page.getByTestId(depositIds.history).click();
    const id = page.getByTestId(historyIds.record).first().getByRole('link');
    await id.focus();
    // The id is a link, and the button that copies it must be the next stop of the Tab key.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
    await expect(page.getByTestId(overlayIds.toast)).toHaveText('Copied');
    // Compares with the whole text of the link, so an id that was shortened for either of the two
    // would fail.
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(await id.textContent());
  });

  test('buttons say of what they are, and Home’s banners are turned by keys', async ({ page, sandbox }) => {
    await sandbox.command('bots', { account: READY_ACCOUNT.email, running: 2 });
    await signIn(page);
    await page.getByTestId(navigationIds.tab('ZORVIK')).click();
    await expect(page.getByRole('button', { name: 'Total balance' })).toHaveCount(1);
    const second = page.getByRole('tab', { name: /^2\// });
    await pressKey(second);
    await expect(second).toHaveAttribute('aria-selected', 'true');
    // Nine tenths of the banner have to be in view, so one that is still on its way doesn't count.
    await expect(page.getByRole('button', { name: /^News 2 of \d: Create a bot/ })).toBeInViewport({ ratio: 0.9 });
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    for (const button of [botIds.stop, botIds.detail, botIds.more]) {
      // The name starts with what the button does and goes on with the pair and the kind of bot,
      // as in "Stop: BTC/USD Grid Bot". Without the pair, the same buttons of two bots would sound
      // alike.
      await expect(page.getByTestId(button).first()).toHaveAccessibleName(/^(Stop|Details|More): \w+\/\w+ .*Bot/);
    }
  });

  test('a button that is busy keeps the keyboard, and says afterwards that it is chosen', async ({ page }) => {
    await signIn(page);
    await page.getByTestId(navigationIds.tab('ZORVIK')).click();
    await page.getByTestId(homeIds.search).click();
    await page.getByTestId(headerIds.searchField).fill('gr');
    await page.getByTestId(searchIds.person('90000002')).click();
    const follow = page.getByTestId(expertIds.follow);
    // Keeps back the answers of this service until `letGo` is called. Otherwise the busy state
    // could be over before it is looked at.
    const letGo = await holdAnswers(page, servicePath('kolApiHost'));
    await pressKey(follow);
    await expect(follow).toHaveAttribute('aria-busy', 'true');
    letGo();
    await expect(follow).toHaveAttribute('aria-pressed', 'true');
    // The focus has outlasted the wait. A button that is disabled while it is busy can lose it.
    await expect(follow).toBeFocused();
  });

  test('who is led to a main page begins there: after the sign-in, and as a bot starts and stops', async ({ page }) => {
    await signIn(page);
    // Looks for the focus on the panel inside the main part, not on a tab or a button, since
    // reading begins from there.
    const opened = (name: string) => expect(page.getByRole('main').getByRole('tabpanel', { name })).toBeFocused();
    await opened('Account');
    const bots = page.getByTestId(navigationIds.tab('TRADE'));
    await pressKey(bots);
    await expect(page.getByTestId(botIds.create)).toBeVisible();
    // Here the user has pressed the tab and wasn't led anywhere, so the focus stays on the tab.
    await expect(bots).toBeFocused();
    await pressKey(page.getByTestId(botIds.create));
    await pressKey(page.getByTestId(createBotIds.line('TWAP')));
    await pressKey(page.getByTestId(createBotIds.period(300)));
    await page.getByTestId(twapIds.field('times')).fill('4');
    await page.getByTestId(twapIds.field('amount')).fill('250');
    await pressKey(page.getByTestId(createBotIds.submit));
    await pressKey(page.getByTestId(overlayIds.action(1)));
    // The first of the four pieces is done, so the bot is running and its row is on the page.
    await expect(page.getByTestId(twapIds.pieces)).toHaveText('1/4');
    await opened('Bots');
    const detail = page.getByTestId(botIds.detail);
    await pressKey(detail);
    await expect(told(page)).toHaveRole('heading');
    await pressKey(page.getByTestId(headerIds.back));
    // Going back is unlike being led: the focus returns to the button that opened the details, not
    // to the start of the page.
    await expect(detail).toBeFocused();
    await pressKey(page.getByTestId(botIds.stop));
    await pressKey(page.getByTestId(overlayIds.action(1)));
    // The button that was pressed disappears with its bot, so the focus needs a new place, which
    // is the panel.
    await expect(page.getByTestId(botIds.stop)).toHaveCount(0);
    await opened('Bots');
  });

  test('keys scroll a main page that was clicked, also when the app has led there', async ({ page }) => {
    await signIn(page);
    // PageDown goes to whatever has the focus, so the key may not be pressed before the panel has
    // it.
    await expect(page.getByRole('tabpanel', { name: 'Account' })).toBeFocused();
    // Waits for the coins, because the page may be too short to scroll before they are listed.
    await expect(page.getByTestId(walletIds.coin('USDT'))).toBeVisible();
    const top = page.getByTestId(walletIds.action('deposit'));
    await expect(top).toBeInViewport();
    await page.keyboard.press('PageDown');
    await expect(top).not.toBeInViewport();
    await page.keyboard.press('Home');
    await expect(top).toBeInViewport();
    // A click near the corner of the page, after Home has brought it back to the top. Keys must go
    // on scrolling the page after it.
    await page.mouse.click(3, 5);
    await page.keyboard.press('PageDown');
    await expect(top).not.toBeInViewport();
  });

  test('Tab goes on in a long list whose focused row was scrolled out of sight', async ({ page }) => {
    await page.goto('/');
    await pressKey(page.getByTestId(navigationIds.tab('MARKET')));
    const row = page.getByTestId(marketIds.row('DOGE/USD'));
    // The wheel turns what lies under the mouse, so the mouse has to be over the list.
    await row.hover();
    await row.focus();
    await page.mouse.wheel(0, 2000);
    // The list takes rows that are far out of sight out of the document, and the focused element
    // goes with its row.
    await expect(row).toHaveCount(0);
    await page.keyboard.press('Tab');
    // `row('')` gives the beginning that the ids of the rows share, so any row of the list will
    // do; the start of the page would not.
    await expect(told(page)).toHaveAttribute('data-testid', new RegExp(`^${marketIds.row('')}`));
  });

  test('the focus doesn’t pass to another row of a long list, whose order waits for it', async ({
    page,
    sandbox,
    advance,
  }) => {
    // With so low a window few rows fit, and a turn of the wheel removes the focused one.
    await page.setViewportSize({ width: 390, height: 420 });
    await page.goto('/');
    await pressKey(page.getByTestId(navigationIds.tab('MARKET')));
    await pressKey(page.getByTestId(marketIds.sort('price')));
    const rows = page.getByTestId(marketIds.list('USD')).getByTestId(new RegExp(`^${marketIds.row('')}`));
    const row = (symbol: string) => rows.and(page.getByTestId(marketIds.row(symbol)));
    // Sorted by price, the first row is the dearest pair that the list has taken notice of.
    const expectFirst = (symbol: string) => expect(rows.first()).toHaveAttribute('data-testid', marketIds.row(symbol));
    await expectFirst('BTC/USD');
    await row('BTC/USD').focus();
    // Tab goes on from BTC/USD to the row below it. Control moves no focus, so ETH/USD must still
    // have it afterwards.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Control');
    await expect(row('ETH/USD')).toBeFocused();
    // The second price comes when the list could have followed the first one.
    for (const price of ['900,000', '800,000']) {
      // The sandbox takes the price without the comma, 900000, while the row shows it as 900,000.
      await sandbox.command('prices', { symbol: 'BNB/USD', price: price.replace(',', '') });
      await expect(row('BNB/USD')).toContainText(price);
      await advance(5000);
    }
    // BNB/USD is now the dearest at 800,000 and its row says so, but the order waits as long as a
    // row has the focus.
    await expectFirst('BTC/USD');
    await row('ETH/USD').hover();
    await page.mouse.wheel(0, 5000);
    await expect(row('ETH/USD')).toHaveCount(0);
    // The focused row has left the document and no other has been given its focus, so nothing
    // holds the order any longer.
    await expect(told(page)).toHaveCount(0);
    await advance(5000);
    await page.mouse.wheel(0, -5000);
    // With the focus gone and the time passed, the list has caught up and puts BNB/USD on top.
    await expectFirst('BNB/USD');
    // The focus that only comes back with its page doesn't hold the list.
    await pressKey(row('ETH/USD'));
    await expect(page.getByTestId(chartIds.chart)).toBeVisible();
    // Moves the focus off the place where the chart's page put it, before the way back.
    await page.keyboard.press('Tab');
    // These keys go back in the browsers that people use, but not in this one.
    await page.keyboard.press('Alt+ArrowLeft');
    await page.goBack();
    await expect(row('ETH/USD')).toBeFocused();
    await sandbox.command('prices', { symbol: 'SOL/USD', price: '950000' });
    await expect(row('SOL/USD')).toContainText('950,000');
    // 950,000 is more than the 800,000 of BNB/USD. SOL/USD can come first although ETH/USD has the
    // focus, since that came back with the page and not by a key within the list.
    await advance(5000);
    await expectFirst('SOL/USD');
  });

  test('the focus stays with a coin that becomes more valuable than others', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...SENDER, balances: { BTC: '1', ETH: '1', SOL: '1' } });
    await signIn(page, SENDER);
    // The empty name leaves the beginning that the ids of the coins share, so the locator finds
    // the rows in the order in which they stand.
    const coins = page.getByTestId(new RegExp(`^${walletIds.coin('')}`));
    // With one of each coin, the order by value is the order by price. The list of patterns also
    // fixes the number of rows at three.
    await expect(coins).toHaveText([/^BTC/, /^ETH/, /^SOL/]);
    await page.getByTestId(walletIds.coin('SOL')).focus();
    // One SOL at 900000 is now worth more than one BTC, so its row moves from the last place to
    // the first while it has the focus.
    await sandbox.command('prices', { symbol: 'SOL/USD', price: '900000' });
    await expect(coins).toHaveText([/^SOL/, /^BTC/, /^ETH/]);
    await expect(page.getByTestId(walletIds.coin('SOL'))).toBeFocused();
  });

  test('Tab goes on at the next order when the one that has the focus is filled', async ({ page, sandbox }) => {
    const { email: account } = READY_ACCOUNT;
    await sandbox.command('orders', { account, open: 2, symbols: ['BTC/USDT', 'ETH/USDT'] });
    await signIn(page);
    await openByHand(page);
    await pressKey(page.getByTestId(tradingIds.orders('all')));
    const filled = page.getByRole('button', { name: /ETH at/ });
    await filled.focus();
    // Leaves the order and comes back by keys, so that the focus is one that the keyboard has set
    // and not just the script's.
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Tab');
    await expect(filled).toBeFocused();
    // Fills the ETH order, whose row then goes away together with the focus.
    await sandbox.command('prices', { symbol: 'ETH/USDT', price: '9000' });
    await expect(filled).toHaveCount(0);
    await page.keyboard.press('Tab');
    // The focus goes on from where the filled order stood, not from the top of the page.
    await expect(page.getByRole('button', { name: /BTC at/ })).toBeFocused();
  });

  test('the page takes the focus of a button that a press removes, also if the browser doesn’t tell of it', async ({
    page,
    sandbox,
  }) => {
    // This listener is added before the page's own scripts run, and on the window in the capturing
    // phase, so it hears `focusout` first and stops it there. Listeners of the app then don't
    // learn that the focus has gone, as in a browser that doesn't tell.
    await page.addInitScript(() =>
      window.addEventListener('focusout', (event) => event.stopImmediatePropagation(), true),
    );
    await sandbox.command('orders', { account: READY_ACCOUNT.email, open: 1, symbols: ['ETH/USDT'] });
    await signIn(page);
    await openByHand(page);
    await pressKey(page.getByTestId(tradingIds.orders('all')));
    const cancel = page.getByTestId(tradingIds.cancel);
    await pressKey(cancel);
    // Closes the question by its first button, after which the focus is back on the button that
    // opened it. That is the state in which the order is then removed.
    await pressKey(page.getByTestId(overlayIds.action(0)));
    await expect(cancel).toBeFocused();
    // The order is gone some time after the press, as when its cancellation takes long.
    await sandbox.command('prices', { symbol: 'ETH/USDT', price: '900' });
    await expect(cancel).toHaveCount(0);
    await expect(page.getByRole('tabpanel', { name: 'Buy & Sell' })).toBeFocused();
  });

  test('keys scroll a page whose title has the focus, and none behind a question', async ({ page }) => {
    await signIn(page);
    // Low enough that the last entry of the profile lies below the window, so there is something
    // to scroll.
    await page.setViewportSize({ width: 390, height: 320 });
    await pressKey(page.getByTestId(walletIds.profile));
    await expect(told(page)).toHaveText('My profile');
    const last = page.getByTestId(settingsIds.signOut);
    await expect(last).not.toBeInViewport();
    await page.keyboard.press('End');
    await expect(last).toBeInViewport();
    await pressKey(last);
    await expect(told(page)).toHaveRole('alertdialog');
    // The page behind was scrolled to its end. Home belongs to the question now and must leave the
    // page where it is, so that the last entry is still in view at the end.
    await page.keyboard.press('Home');
    await pressKey(page.getByTestId(overlayIds.action(0)));
    await expect(last).toBeFocused();
    await expect(last).toBeInViewport();
  });

  test('the way between simple and professional trading keeps the keyboard on its page', async ({ page }) => {
    await page.goto('/');
    await pressKey(page.getByTestId(navigationIds.tab('BUY_SELL')));
    // There and back: each of the two changes has to put the focus on the panel.
    for (const name of ['Pro', 'Simple']) {
      await pressKey(page.getByRole('button', { name, exact: true }));
      await expect(page.getByRole('tabpanel', { name: 'Buy & Sell' })).toBeFocused();
    }
  });

  test('a page that people come back to has the focus again, also after the press of a screen reader', async ({
    page,
  }) => {
    await signIn(page);
    await pressKey(page.getByTestId(walletIds.profile));
    await expect(told(page)).toHaveText('My profile');
    // A screen reader presses as a mouse does, but moves no focus.
    const next = page.getByTestId(settingsIds.closeAccount);
    for (const event of ['mousedown', 'mouseup', 'click']) await next.dispatchEvent(event);
    await expect(told(page)).toHaveText('Before you close your account');
    await pressKey(page.getByTestId(headerIds.back).last());
    // The focus goes to the title, because the entry that was pressed never had it and can't get
    // it back.
    await expect(told(page)).toHaveText('My profile');
  });

  test('a page that was left from a field has the focus again', async ({ page }) => {
    await openSignPage(page, 'signUp');
    const field = page.getByTestId(verificationIds.account);
    await field.fill('new@zorvik.test');
    await field.press('Enter');
    // The next page takes the focus into its own field, so the one that was left has lost it.
    await expect(page.getByTestId(verificationIds.code('email_code'))).toBeFocused();
    await page.goBack();
    // The way back puts the focus on the main part of the page and doesn't open the field for
    // typing again.
    await expect(told(page)).toHaveRole('main');
  });

  test('profit that is taken out is told over bots that can’t be reached, and a bot stops from its menu', async ({
    page,
    sandbox,
  }) => {
    const { id } = await startGrid(sandbox);
    await openRunning(page, id);
    // The fall to 57,500 lets the grid buy and the rise to 60,001 lets it sell; a profit to take
    // out comes from such a pair.
    for (const price of [57_500, 60_001]) await setPrice(sandbox, price);
    await openOperation(page, id, 'release');
    // Waits for a figure in the question, so that the profit isn't confirmed before its amount is
    // known.
    await expect(page.getByTestId(overlayIds.leaves)).toContainText(/\d/);
    await pressKey(page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1)));
    await expect(told(page)).toHaveText('Profit taken');
    await page.keyboard.press('Shift+Tab');
    await expect(page.getByTestId(botIds.releasedClose)).toBeFocused();
    await page.keyboard.press('Shift+Tab');
    // One more step backwards leaves the document: no element has the focus, and the bots behind
    // the message can't be reached.
    await expect(told(page)).toHaveCount(0);
    await pressKey(page.getByTestId(botIds.releasedClose));
    // A stopped bot leaves the list, and with it goes the menu's button, which had the focus.
    await pressKey(page.getByTestId(botIds.more));
    await pressKey(page.getByTestId(botIds.operation('stop')));
    await pressKey(page.getByTestId(overlayIds.action(1)));
    await expect(page.getByTestId(botIds.more)).toHaveCount(0);
    await expect(page.getByRole('tabpanel', { name: 'Bots' })).toBeFocused();
  });

  test('an amount is said as its keys are pressed, and so is that it is being paid', async ({ page, sandbox }) => {
    const account = SENDER.email;
    await sandbox.command('accounts', { ...SENDER, kycLevel: 2 });
    await sandbox.command('cards', { account });
    await signIn(page, SENDER);
    await pressKey(page.getByTestId(walletIds.action('deposit')));
    await pressKey(page.getByTestId(fundingIds.way('card')));
    // Goes through the text sign by sign, so the keys 2 and 5 are pressed one after the other.
    for (const key of '25') await pressKey(page.getByTestId(bankPaymentIds.key(key)));
    // A polite live region is read out when its text changes, though the focus stays on the key.
    await expect(page.locator('[aria-live=polite]', { hasText: '$25' })).toBeVisible();
    // A toast says that a card can pay now; this one could from the start.
    await expect(page.getByTestId(overlayIds.toast)).toHaveCount(0);
    await pressKey(page.getByTestId(cardIds.continue));
    await page.getByTestId(cardIds.cvv).fill('123');
    await pressKey(page.getByTestId(overlayIds.action(1)).last());
    // The focus moves to the dialog as soon as the payment is under way, and with it its name is
    // read.
    await expect(page.getByRole('alertdialog', { name: 'Processing your payment' })).toBeFocused();
  });

  test('a chart tells the day that it is on and its figure, and the order book a level at a time', async ({
    page,
    sandbox,
  }) => {
    await sandbox.command('bots', { account: READY_ACCOUNT.email, running: 1 });
    await signIn(page);
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    const chart = page.getByRole('slider', { name: /^Profit over time/ });
    // The text that a screen reader says for the slider's place, used in the steps below instead
    // of its number.
    const value = () => chart.getAttribute('aria-valuetext');
    const newest = await value();
    expect(newest).toMatch(/^Date: .*, Profit: [+-]?\d/);
    // These keys lead back in some browsers.
    await chart.press('Alt+ArrowLeft');
    // With Alt held the arrow isn't for the chart, so the place must not move.
    expect(await value()).toBe(newest);
    // The last points of the history can lie so close together that their texts are the same.
    for (let step = 0; step < 3; step++) await chart.press('ArrowLeft');
    // Polled, since the text may follow the keys with a delay.
    await expect.poll(value).not.toBe(newest);
    // The part before the first ", " is the date, so "Date: 3 May, Profit: 1.20" gives "Date: 3
    // May". Without a value the check looks for "?" and fails, where an empty text would fit
    // anything.
    await expect(page.getByTestId(botIds.chart)).toContainText((await value())?.split(', ')[0] ?? '?');
    await page.getByTestId(navigationIds.tab('MARKET')).click();
    await page.getByTestId(marketIds.row('BTC/USD')).first().click();
    // Each of the ten levels is one image with a full sentence for its name, as in "Buy: 0.5 BTC,
    // 59,990 USD", so amount and price are read together.
    await expect(page.getByRole('img', { name: /^Buy: [\d.]+ BTC, [\d,.]+ USD$/ })).toHaveCount(10);
    await expect(page.getByRole('group', { name: 'Chart' }).locator('canvas').first()).toBeVisible();
    // Nothing inside the chart may be a stop for the Tab key. The canvas is waited for first,
    // because an empty chart would pass as well.
    await expect(page.getByTestId(chartIds.chart).locator('[tabindex]')).toHaveCount(0);
  });

  test('a search is emptied by keys, and goes on', async ({ page }) => {
    await page.goto('/');
    await page.getByTestId(homeIds.search).click();
    const field = page.getByTestId(headerIds.searchField);
    await field.fill('gr');
    await field.press('Tab');
    // The button that empties the field is the next stop after it, and it has a name to be read.
    await expect(told(page)).toHaveAccessibleName('Clear');
    await told(page).press('Enter');
    await expect(field).toHaveValue('');
    // The focus goes back to the field, so typing can go on without another key.
    await expect(field).toBeFocused();
  });

  test('the amount of a purchase is a field alone, and says when it can’t be paid', async ({ page }) => {
    await signIn(page);
    await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
    const amount = page.getByRole('textbox', { name: 'You pay' });
    await amount.fill('9999999');
    // The mark is set while the amount is too high, and the next check sees that it is taken off
    // again for 20.
    await expect(amount).toHaveAttribute('aria-invalid', 'true');
    await amount.fill('20');
    await expect(amount).toHaveAttribute('aria-invalid', 'false');
    // A phone that is turned leaves people where they type.
    const { width, height } = page.viewportSize() ?? { width: 390, height: 844 };
    await page.setViewportSize({ width: height, height: width });
    // The field is now wider than the whole window was before, so the page has been laid out anew
    // before anything is typed.
    await expect.poll(async () => (await amount.boundingBox())?.width).toBeGreaterThan(width);
    // Typed without choosing the field again: 20 becomes 200 just when the focus and the cursor
    // are still at the end of the field.
    await page.keyboard.type('0');
    await expect(amount).toHaveValue('200');
    // The field isn't wrapped in a button of the same name, which would be read a second time.
    await expect(page.getByRole('button', { name: 'You pay' })).toHaveCount(0);
    await expect(page.getByRole('tablist').first().getByRole('button')).toHaveCount(0);
  });

  test('the second step of a new card is read, and what has become of the card', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...SENDER, kycLevel: 2 });
    // Set before the card is entered, so that its review ends with a refusal.
    await sandbox.command('cards', { review: 'refused' });
    await signIn(page, SENDER);
    await page.getByTestId(walletIds.action('deposit')).click();
    await page.getByTestId(fundingIds.way('card')).click();
    await expect(page.getByTestId(cardIds.guide)).toBeVisible();
    // The page's title has the focus although the guide is shown on it.
    await expect(told(page)).toHaveText('Deposit by debit card');
    await startNewCard(page);
    await fill(page, CARD);
    await pressKey(page.getByTestId(cardIds.submit));
    await expect(told(page)).toHaveText(/^Step 2 of 2/);
    await pressKey(page.getByTestId(cardIds.back));
    await expect(told(page)).toHaveText(/^Step 1 of 2/);
    // Goes on from the first step without filling it in again, so what was typed there has been
    // kept. The address comes after this, when the second step is open once more.
    await pressKey(page.getByTestId(cardIds.submit));
    await fillAddress(page);
    await pressKey(page.getByTestId(cardIds.submit));
    // The review is so short that it may be over by now.
    await expect(told(page)).toHaveText(/^(Your card is under review|This card wasn't accepted)$/);
  });
});
