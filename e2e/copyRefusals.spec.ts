/*
 * Puts copies of running bots into trouble and checks what the user is told, where their money
 * ends up and which requests go out. A test opens a bot, fills in the sheet with the amount, goes
 * on to the summary and confirms there, so the moment at which trouble is arranged decides which
 * step meets it. Recorded requests are counted where money is at stake, since the page alone can't
 * show that nothing was sent.
 */
import { botIds } from '@/features/bots/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { COPY_TRADE_PATHS } from '@/lib/trade/wireCopyTrade';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { callsOf, signIn } from './account';
import { CLOSING, confirm, confirmSheet, copy, GRID, openGrid, openHome, start, tellLater } from './copies';
import { expect, holdAnswers, test, textOf } from './fixtures';

const CREATE = `${servicePath('tradeServiceHost')}/orders/grid_v4/`;
const LIST = `${servicePath('tradeServiceHost')}/orders/v2/`;
/** Market orders, by which another coin pays for a copy. */
const CHANGE = `${servicePath('zorvikSpotApiHost')}/order/`;

test('what ETH has brought pays for the next try when the copy was refused', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await openGrid(page, sandbox);
  const before = await sandbox.totals();
  await copy(page, '0.2', 'ETH');
  // Refuses one order, so the second confirmation gets through. The ETH has been sold already when
  // the refusal comes, hence the message about USDT.
  const full = { kind: 'refuse', code: -1, message: 'Too many bots right now', times: 1 };
  await sandbox.command('faults', { method: 'POST', path: CREATE, ...full });
  await confirm(page);
  const changed = page.getByTestId(copyIds.changed);
  await expect(changed).toContainText(/^Your 0.2 ETH is now [\d.,]+ USDT/);
  // Keeps the number as the page writes it, because the summary and the card are compared with
  // that text. The field is compared with the plain value: 512.30 here is 512.3 there. Number()
  // can't read a comma, so 0.2 ETH has to be worth less than 1,000 USDT in the sandbox.
  const [, received = ''] = /now ([\d.,]+) USDT/.exec(await textOf(changed)) ?? [];
  await shot('copy-changed');
  // The field writes no zeros at the end.
  await expect(page.getByTestId(botIds.amount)).toHaveValue(`${Number(received)}`);
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText(`${received} USDT`);
  await confirm(page);
  await tellLater(page);
  await expect(page.getByTestId(/^bot-card-/).getByTestId(botIds.invested)).toContainText(received);
  // Two confirmations, but one market order: the second try pays with the USDT that the first one
  // brought and must not sell ETH again.
  const changes = (await sandbox.requests()).filter(({ method, path }) => method === 'POST' && path.endsWith(CHANGE));
  expect(changes).toHaveLength(1);
  expect(await sandbox.totals()).toEqual(before);
});

test('nobody sells their ETH for a bot that has ended meanwhile', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  advance,
}) => {
  const bot = await openGrid(page, sandbox);
  await copy(page, '0.2', 'ETH');
  // Ends the bot after the sheet has been filled in. The button is still enabled below, so the end
  // is found out on confirming, and that has to happen before the ETH is sold, as a failed copy
  // doesn't bring it back.
  await sandbox.command('endBot', { bot });
  await advance(CLOSING);
  await expect(start(page)).toBeEnabled();
  await confirm(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText('This bot has stopped');
  expect(await callsOf(sandbox, CHANGE)).toBe(0);
});

test('whoever spends the money elsewhere reads why the copy cannot start', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
}) => {
  await openGrid(page, sandbox);
  await copy(page, '9000');
  // Another bot of the same account takes 8000 after 9000 was entered for the copy. The open
  // summary has to notice this by itself and name what can still be used.
  const params = { top: '70000', bottom: '50000', row: 21, quote_total_investment: '8000' };
  await sandbox.command('bots', { account: READY_ACCOUNT.email, running: 1, days: 0, symbols: ['BTC/USDT'], params });
  await expect(page.getByTestId(overlayIds.warnings)).toContainText(/up to [\d,.]+ USDT/);
  await expect(start(page)).toBeDisabled();
});

test('whoever has no money yet is led to buy some, and the copy is out of the way', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
}) => {
  const newcomer = { email: 'new@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', newcomer);
  await openGrid(page, sandbox, newcomer);
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(botIds.getMore).click();
  await page.getByTestId(buyIds.help('buy')).click();
  await page.getByTestId(buyIds.quick('100')).click();
  await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
});

test('a lost answer leaves one copy, and nothing is sent when the copy service asks for more than was agreed to', {
  tag: '@copy-bot',
}, async ({ page, sandbox, expectError, shot }) => {
  const id = await openGrid(page, sandbox);
  await copy(page, '100');
  // The user agrees to 100, while the prepared order says 9000. The app has to compare the two
  // before it sends the order, hence no call of CREATE.
  const changes = { quote_total_investment: '9000' };
  await sandbox.command('preparedOrders', { account: READY_ACCOUNT.email, changes });
  await confirm(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText('nothing was started');
  expect(await callsOf(sandbox, CREATE)).toBe(0);

  expectError(/ERR_|Failed to load/);
  // Losing an answer isn't refusing the order: the sandbox starts the bot, but the app doesn't
  // hear of it. So one card turns up, and the count has to stay at 1, as sending the order again
  // could start a second bot.
  await sandbox.command('faults', { method: 'POST', path: CREATE, kind: 'lose', times: 1 });
  await confirm(page);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('your copy may have started or not');
  // This copy is paid in USDT, so no coin was changed. The copy paid in ETH further down has to
  // tell of the change even though its start is uncertain.
  await expect(page.getByTestId(overlayIds.dialog)).not.toContainText('is now');
  await shot('copy-lost');
  await page.getByTestId(overlayIds.action(0)).click();
  await expect(page.getByTestId(/^bot-card-/)).toHaveCount(1);
  expect(await callsOf(sandbox, CREATE)).toBe(1);

  // As long as the list of copies isn't read again it shows the first one alone, as if the second hadn't started.
  await copy(page, '0.2', 'ETH');
  await sandbox.command('faults', { method: 'POST', path: CREATE, kind: 'lose', times: 1 });
  // Has to be in place before the confirmation, so that the reading of the list that follows is
  // held. Calling the returned function lets the answers go, and the second card can appear.
  const showList = await holdAnswers(page, LIST);
  await confirm(page);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText(/Your 0.2 ETH is now [\d.,]+ USDT/);
  await shot('copy-lost-eth');
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  await expect(page.getByText('This list may be out of date')).toBeInViewport();
  await shot('copies-outdated');
  showList();
  await expect(page.getByTestId(/^bot-card-/)).toHaveCount(2);
  await expect(page.getByText('This list may be out of date')).toHaveCount(0);
  await page.getByTestId(headerIds.back).last().click();
  await expect(page.getByTestId(copyIds.card(id))).toContainText('2 copies');
  await expect(page.getByTestId(copyIds.card(id)).getByRole('button', { name: 'Your copy' })).toBeInViewport();
});

test('a copy waits until it is known how many grids its money is enough for', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await openGrid(page, sandbox);
  const path = `${servicePath('kolTApi')}${COPY_TRADE_PATHS.presets}`;
  // Fails the first request for the numbers of grids and lets the retry through. Until then the
  // sheet mustn't lead on to the summary.
  await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -1, times: 1 });
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(copyIds.payWith('USDT')).click();
  await page.getByTestId(botIds.amount).fill('1000');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText("We couldn't load how many grids");
  await shot('copy-no-tiers');
  await page.getByTestId(overlayIds.sheet).getByTestId(listIds.retry).click();
  const tier = page.getByTestId(copyIds.tier);
  await expect(tier).toContainText(/^Enough for 20 grids.*a day/);
  // 85000 lies above the bot's range, 55000 below it and 70000 inside, where no warning is left.
  // Above the range the daily estimate goes, but the 20 grids stay, as they follow from the money.
  await sandbox.command('prices', { symbol: GRID.symbol, price: '85000' });
  await expect(tier).not.toContainText('a day');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.fact('grids'))).toContainText('20');
  const warnings = page.getByTestId(overlayIds.warnings);
  await expect(warnings).toContainText('Your copy waits');
  await shot('copy-above-range');
  await sandbox.command('prices', { symbol: GRID.symbol, price: '55000' });
  await expect(warnings).toContainText('Your copy buys BTC');
  await shot('copy-below-range');
  await sandbox.command('prices', { symbol: GRID.symbol, price: '70000' });
  await expect(warnings).toHaveCount(0);
});

test('a copy starts though the service names no numbers of grids', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
  shot,
}) => {
  // An accepted answer without numbers doesn't hold up the copy, unlike the refusal in the test
  // before. The summary leaves out the grids instead of showing a wrong number.
  await page.route(/preset_create_params/, (route) => route.fulfill({ json: { code: 0, data: {} } }));
  await openGrid(page, sandbox);
  await copy(page, '1000');
  await expect(page.getByTestId(overlayIds.fact('range'))).toBeVisible();
  await expect(page.getByTestId(overlayIds.fact('grids'))).toHaveCount(0);
  await shot('copy-open-grids');
  await confirm(page);
  await tellLater(page);
  await expect(page.getByTestId(/^bot-card-/)).toHaveCount(1);
});

test('the least amount of another coin is enough, and nothing can be used once nobody buys that coin', {
  tag: '@copy-bot',
}, async ({ page, sandbox, shot }) => {
  let hasBuyers = true;
  await page.routeWebSocket(/\/stream\/v2/, (socket) => {
    // Once a handler listens to the server's messages, Playwright no longer passes them on by
    // itself, so they have to be sent to the page here. What the page sends still goes through.
    // The flag is read per message, so the buyers can vanish on an open connection.
    const exchange = socket.connectToServer();
    exchange.onMessage((message) => {
      const { channel, data } = JSON.parse(String(message));
      if (!hasBuyers && Array.isArray(data)) for (const book of data) if (Array.isArray(book.d)) book.d = [];
      socket.send(JSON.stringify({ channel, data }));
    });
  });
  await openGrid(page, sandbox);
  await page.getByTestId(copyIds.copy).click();
  const sheet = page.getByTestId(overlayIds.sheet);
  for (const coin of ['USD', 'ETH']) {
    await page.getByTestId(copyIds.payWith(coin)).click();
    const hint = new RegExp(`At least ([\\d.]+) ${coin}`);
    await expect(sheet).toContainText(hint);
    await shot(`copy-least-${coin}`);
    // The price can move while the test types.
    await expect(async () => {
      // A new try reads the least amount again. The short wait for the button gives up on an
      // amount that the price has overtaken, instead of spending the test's time on it.
      await page.getByTestId(botIds.amount).fill(hint.exec(await textOf(sheet))?.[1] ?? '');
      await confirmSheet(page);
      await expect(start(page)).toBeEnabled({ timeout: 2000 });
    }).toPass();
    await page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(0)).click();
  }
  const setPrice = (price: string) => sandbox.command('prices', { symbol: 'ETH/USDT', price });
  // The amount of ETH stays as it is while its worth falls by three eighths from 4000 to 2500,
  // which takes it below the least.
  await setPrice('4000');
  await confirmSheet(page);
  await expect(start(page)).toBeEnabled();
  await setPrice('2500');
  await expect(page.getByTestId(overlayIds.warnings)).toContainText('At least');
  await expect(start(page)).toBeDisabled();
  await page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(0)).click();
  hasBuyers = false;
  await expect(sheet).toContainText(/Most that you can use now\s*0 ETH/);
  await expect(sheet).not.toContainText('At least');
  await shot('copy-no-buyers');
});

test('whoever slips in the highest price of a copy reads it, as the bot would never buy', { tag: '@copy-bot' }, async ({
  page,
  sandbox,
}) => {
  const setPrice = (price: string) => sandbox.command('prices', { symbol: 'BTC/USDT', price });
  await setPrice('60000');
  const { ids } = await sandbox.command('copyBots', { bots: [{ type: 'enhanced_aip', days: 3 }] });
  await signIn(page);
  await openHome(page);
  await page.getByTestId(copyIds.tab('rank')).click();
  await page.getByTestId(copyIds.rank(ids[0])).click();
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(botIds.amount).fill('50');
  // The dot counts as a decimal point, so this limit is 59, over 99% below the price of 60000.
  // 59000 is less than 2% below and is accepted with a warning, which goes once the price of 58000
  // is under the limit.
  await page.getByTestId(copyIds.priceLimit).fill('59.000');
  await expect(page.getByTestId(overlayIds.sheet)).toContainText('more than 50% away');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText('more than 50% away');
  await page.getByTestId(copyIds.priceLimit).fill('59000');
  await confirmSheet(page);
  const warnings = page.getByTestId(overlayIds.warnings);
  await expect(warnings).toContainText('The price is above your limit');
  await setPrice('58000');
  await expect(warnings).toHaveCount(0);
  await expect(start(page)).toBeEnabled();
});
