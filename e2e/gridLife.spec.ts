/*
 * Running grids are changed through the app: profit is taken out, money or margin added, a note
 * written, the bot paused or stopped. Most tests make a grid in the sandbox, open it in the list
 * and start an operation from there. They then compare what the app says with the balance that the
 * exchange holds, so that a figure on the page can't pass merely by being shown. Refused, lost and
 * slow answers are brought about by sandbox commands given just before the click they concern.
 */
import type { Locator, Page } from '@playwright/test';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { gridDetailIds } from '@/features/grid/detail/testIds';
import { gridIds } from '@/features/grid/testIds';
import { DataType } from '@/lib/trade/wireAccountChannels';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { BALANCES, expect, holdAnswers, openKeyboard, type TestSandbox, test, textOf } from './fixtures';
import { ANN, balancesOf, cardOf, GRIDS, openOperation, openRunning, setPrice, startGrid } from './grids';

/** Moves the price so that the grid buys and sells again at two of its steps. */
async function earn(sandbox: TestSandbox): Promise<void> {
  // The order matters: on the way down the grid buys, and on the way up it sells those coins for
  // more. That difference is the profit which the tests take out.
  await setPrice(sandbox, 57_500);
  await setPrice(sandbox, 60_001);
}

/**
 * Reads the first number in a text without its separators: "+1,234.5 USD" gives 1234.5. The sign
 * is dropped, so a test that cares about it has to check the text too. Without a number the result
 * is NaN, which fails every comparison and keeps a poll going.
 */
const amountIn = (text: string | null): number => Number((text ?? '').replaceAll(',', '').match(/\d+(\.\d+)?/)?.[0]);

const takeOut = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));

/** The figure that the sheet offers, once the exchange has told it. */
async function offered(page: Page): Promise<number> {
  const figure = page.getByTestId(overlayIds.leaves);
  // The text is read only once below, so the test first waits for a digit; otherwise an empty
  // figure would be read as NaN.
  await expect(figure).toContainText(/\d/);
  return amountIn(await figure.textContent());
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@grid-life' }, () => {
    test.use({ theme });

    test('profit goes out of a grid and money into it, and its records tell', async ({ page, sandbox, shot }) => {
      const { id, balanceOf } = await startGrid(sandbox);
      // Read after the grid has started, so the money invested in it is already gone from this
      // balance.
      const before = await balanceOf('USD');
      await openRunning(page, id);
      await earn(sandbox);
      const card = cardOf(page, id);
      await expect(card.getByTestId(botIds.chart)).toBeVisible();
      await shot(`grid-life-card-${theme}`);

      await openOperation(page, id, 'release');
      const profit = await offered(page);
      expect(profit).toBeGreaterThan(10);
      await shot(`grid-life-release-${theme}`);
      await takeOut(page).click();
      await expect(page.getByTestId(botIds.released)).toContainText(`+${profit}`);
      await shot(`grid-life-released-${theme}`);
      await page.getByTestId(botIds.releasedClose).click();
      // One decimal place means a difference below 0.05, which leaves room for a rounded figure on
      // the sheet.
      expect(await balanceOf('USD')).toBeCloseTo(before + profit, 1);
      // All that the bot has earned stays on its card. Without the money that was taken out, the bot has lost the fee
      // of its first buys.
      const inAll = card.getByTestId(botIds.totalWithTaken);
      // The plus is checked here because `amountIn` in the next step ignores signs and would take
      // a loss for a gain.
      await expect(inAll).toContainText(/\+\d/);
      expect(amountIn(await inAll.textContent())).toBeGreaterThan(10);
      await inAll.scrollIntoViewIfNeeded();
      await shot(`grid-life-taken-${theme}`);

      await openOperation(page, id, 'release');
      // After the whole profit was taken, nothing may be on offer a second time.
      expect(await offered(page)).toBe(0);
      await page.getByTestId(overlayIds.link('withdrawals')).click();
      await expect(page.getByTestId(botIds.withdrawn)).toContainText(String(profit));
      // One withdrawal must leave exactly one record.
      await expect(page.getByTestId(/^bot-transfer-/)).toHaveCount(1);
      await shot(`grid-life-withdrawals-${theme}`);
      await page.getByTestId(headerIds.back).click();

      await openOperation(page, id, 'addPosition');
      const amount = page.getByTestId(botIds.amount);
      // 9,000 is refused with a hint at the highest amount, while 500 goes through and turns the
      // 5,000 in the grid into 5,500.
      await amount.fill('9000');
      await expect(page.getByRole('alert')).toContainText('up to');
      await amount.fill('500');
      await shot(`grid-life-add-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(card.getByTestId(botIds.invested)).toHaveText('5,500');
      // The balance now holds the start, plus the profit taken out, less the 500 put in.
      expect(await balanceOf('USD')).toBeCloseTo(before + profit - 500, 1);

      await openOperation(page, id, 'note');
      await page.getByTestId(botIds.noteField).fill('For the holidays');
      await page.getByTestId(botIds.notePublish).click();
      await expect(card.getByTestId(botIds.note)).toHaveText('For the holidays');
    });
  });
}

test('who adds money to a grid below its range reads what is bought with it @grid-life', async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const { id } = await startGrid(sandbox);
  await openRunning(page, id);
  // This price is below the grid's range, where added money goes almost wholly into coins at once.
  await setPrice(sandbox, 50_000);
  await openOperation(page, id, 'addPosition');
  const sheet = page.getByTestId(overlayIds.sheet);
  await expect(sheet).toContainText('it buys BTC for nearly all of the money at once');
  await shot('grid-life-add-below');
  // At both of these prices the sheet has to say something else, and it has to change while it
  // stays open. Time is moved on by five seconds after each price.
  for (const price of [60_000, 70_000]) {
    await setPrice(sandbox, price);
    await advance(5000);
    await expect(sheet).toContainText('trades larger amounts');
  }
  // Back below the range, the first text must return. The grid's lower end therefore lies between
  // 53,999 and 60,000.
  await setPrice(sandbox, 53_999);
  await advance(5000);
  await expect(sheet).toContainText('it buys BTC');
});

test('profit that is refused, unheard of or on its way moves once, and people hear what is known @grid-life', async ({
  page,
  sandbox,
  advance,
  expectError,
}) => {
  // The answer that gets lost further down shows up in the browser as a network error, which has
  // to be announced as expected.
  expectError(/ERR_/);
  const { id, balanceOf } = await startGrid(sandbox);
  const transfers = `${GRIDS}/${id}/transfer/`;
  // Counts the transfers that reached the sandbox for this grid. Balances alone wouldn't show a
  // request that was sent again and refused.
  const sent = async () => {
    const calls = await sandbox.requests();
    return calls.filter(({ method, path }) => method === 'POST' && path === transfers).length;
  };
  const toast = page.getByTestId(overlayIds.toast);
  const before = await balanceOf('USD');
  await openRunning(page, id);
  await earn(sandbox);

  // This transfer is to end in an error. One request must have arrived by then, and the balance
  // must be just as before.
  await sandbox.command('transfers', { account: ANN.email, end: 'error' });
  await openOperation(page, id, 'release');
  const first = await offered(page);
  await takeOut(page).click();
  await expect(toast).toContainText("The bot hasn't earned this much yet");
  expect([await sent(), await balanceOf('USD')]).toEqual([1, before]);

  // The sheet is still there, and the answer to the next try is lost.
  await sandbox.command('faults', { method: 'POST', path: transfers, kind: 'lose', times: 1 });
  await takeOut(page).click();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('money may have moved or not');
  // Closing the dialog must close the sheet as well, so that the button can't simply be pressed
  // again while the outcome is unknown.
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  await expect(takeOut(page)).toHaveCount(0);
  // Two requests in all: the refused one and the one whose answer was lost. The app must not have
  // repeated the latter by itself, since the money did move, as the balance below shows.
  expect(await sent()).toBe(2);
  expect(await balanceOf('USD')).toBeCloseTo(before + first, 1);

  // The first profit is gone from the grid, so it has to earn again before there is something to
  // take out.
  await earn(sandbox);
  await sandbox.command('transfers', { account: ANN.email, end: 'pending' });
  await openOperation(page, id, 'release');
  const second = await offered(page);
  await takeOut(page).click();
  await expect(page.getByTestId(botIds.moving)).toBeVisible();
  // The page can say that money is moving before the request has reached the sandbox, so the count
  // is polled here.
  await expect.poll(sent).toBe(3);
  await advance(10_000);
  await page.getByTestId(botIds.stopWaiting).click();
  await expect(toast).toContainText('still working on it');
  await expect(page.getByTestId(botIds.released)).toHaveCount(0);
  // Long after the user stopped waiting there must still be no fourth request, and both profits
  // must have arrived once each.
  await advance(200_000);
  expect(await sent()).toBe(3);
  expect(await balanceOf('USD')).toBeCloseTo(before + first + second, 1);
});

test('above a keyboard that leaves little room, an amount is typed in sight, and its button comes by scrolling @grid-life', async ({
  page,
  sandbox,
}) => {
  // The keyboard's upper edge in pixels from the top of the page, so only a strip of 130 is left
  // to see.
  const keyboardTop = 130;
  // Checks that the lower edge of a part is above the keyboard. A part without a box counts as 130
  // + 0, which isn't less than 130, so the poll goes on until it is laid out.
  const expectAbove = async (part: Locator) => {
    await expect
      .poll(async () => {
        const { y = keyboardTop, height = 0 } = (await part.boundingBox()) ?? {};
        return y + height;
      })
      .toBeLessThan(keyboardTop);
    // A part that was scrolled out at the top would pass the check before, so it must also be
    // wholly in the viewport.
    await expect(part).toBeInViewport({ ratio: 1 });
  };
  const { id } = await startGrid(sandbox);
  await openRunning(page, id);
  await openOperation(page, id, 'addPosition');
  const amount = page.getByTestId(botIds.amount);
  await amount.click();
  await openKeyboard(page, keyboardTop);
  await expectAbove(amount);
  await page.keyboard.type('500');
  // The wheel acts where the mouse is, so it has to be over the sheet's content for the button to
  // scroll into the strip.
  await amount.hover();
  await page.mouse.wheel(0, 1000);
  const add = page.getByTestId(overlayIds.action(1));
  await expectAbove(add);
  // An upper edge at the very bottom of the viewport means that the keyboard is closed. It then
  // opens a second time, with the sheet already scrolled, and the field has to come back into
  // sight.
  await openKeyboard(page, page.viewportSize()?.height ?? 0);
  await expect(amount).toBeInViewport({ ratio: 1 });
  await openKeyboard(page, keyboardTop);
  await expectAbove(amount);
  await amount.hover();
  await page.mouse.wheel(0, 1000);
  await expectAbove(add);
  await add.click();
  await expect(cardOf(page, id).getByTestId(botIds.invested)).toHaveText('5,500');
});

test('margin goes into a grid that trades with borrowed coins and out of it again @grid-life', async ({
  page,
  sandbox,
  shot,
}) => {
  await sandbox.command('accounts', { ...ANN, balances: { BTC: '1' } });
  const { running } = await sandbox.command('bots', {
    account: ANN.email,
    type: ExchangeOrderType.gridLoan,
    running: 1,
  });
  // Set before the page is opened, so that the margin form comes up while the balances are still
  // unknown.
  const letGo = await holdAnswers(page, BALANCES);
  await openRunning(page, running[0]);
  await openOperation(page, running[0], 'margin');
  // Nobody can say yet whether an amount is too much.
  await page.getByTestId(botIds.amount).fill('0.02');
  await expect(page.getByTestId(createBotIds.submit)).toBeDisabled();
  // From here on the balances are known, and the same form can be sent.
  letGo();
  const records = page.getByTestId(/^bot-transfer-/);
  const move = async (amount: string) => {
    await page.getByTestId(botIds.amount).fill(amount);
    await page.getByTestId(createBotIds.submit).click();
  };
  const after = page.getByTestId(gridIds.liquidation);
  await expect(after).toContainText(/\d/);
  // The liquidation price with 0.02 BTC of margin typed in. With the field empty it must be
  // higher, for added margin moves the liquidation further down.
  const safer = amountIn(await after.textContent());
  await page.getByTestId(botIds.amount).fill('');
  await expect.poll(async () => amountIn(await after.textContent())).toBeGreaterThan(safer);
  await move('0.02');
  // A list of patterns checks the number of records and their order, so this also says that there
  // is just one.
  await expect(records).toHaveText([/Margin added\+0.02 BTC/]);
  await page.getByRole('tab', { name: 'Take out margin' }).click();
  // Only the 0.02 that was added can be taken out again, so 0.03 is too much and 0.01 goes
  // through.
  await page.getByTestId(botIds.amount).fill('0.03');
  await expect(page.getByRole('alert').filter({ hasText: 'up to 0.02 BTC' })).toBeVisible();
  await move('0.01');
  // The newest record stands first.
  await expect(records).toHaveText([/Margin taken out-0.01 BTC/, /Margin added/]);
  await shot('grid-life-margin');
});

test('who stops a grid with borrowed coins gets what the sheet promises @grid-life', async ({
  page,
  sandbox,
  shot,
}) => {
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { BTC: '1', USD: '10000' } });
  const wish = { account: ANN.email, type: ExchangeOrderType.gridLoan, running: 1 };
  const [id] = (await sandbox.command('bots', wish)).running;
  const balanceOf = balancesOf(sandbox, accessToken);
  await openRunning(page, id);
  await cardOf(page, id).getByTestId(botIds.stop).click();
  const sell = page.getByTestId(botIds.coins(true));
  await sell.click();
  // The app asks first how much was borrowed.
  await expect(sell).toContainText(/about [\d.,]+ \w+/i);
  // The promise is split into amount and coin: "about 1,234.5 USD" gives "1,234.5" and "USD". The
  // coin decides which balance is compared.
  const [, amount = '', coin = ''] = /about ([\d.,]+) (\w+)/i.exec(await textOf(sell)) ?? [];
  await shot('grid-loan-stop');
  const before = await balanceOf(coin);
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(cardOf(page, id)).toHaveCount(0);
  const got = (await balanceOf(coin)) - before;
  // The money received is divided by the promised amount, so the leeway is about 5% whatever the
  // coin is worth.
  expect(got / Number(amount.replaceAll(',', ''))).toBeCloseTo(1, 1);
});

test('a stopped grid with borrowed coins tells what came back, and not what the exchange has lent it @grid-life', async ({
  page,
  sandbox,
  shot,
}) => {
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USDT: '100' } });
  const wish = { account: ANN.email, type: ExchangeOrderType.gridLoan, running: 1, symbols: ['BTC/USDT'] };
  const [id] = (await sandbox.command('bots', wish)).running;
  const balanceOf = balancesOf(sandbox, accessToken);
  // Above its range the grid has sold its coins, and has the money to pay back its loan.
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '90000' });
  await openRunning(page, id);
  // Read after the price has moved and just before the stop, so the difference is what the stop
  // itself paid out.
  const before = await balanceOf('USDT');
  await cardOf(page, id).getByTestId(botIds.stop).click();
  await page.getByTestId(botIds.coins(false)).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(cardOf(page, id)).toHaveCount(0);
  const got = (await balanceOf('USDT')) - before;
  await page.getByTestId(botIds.history).click();
  await cardOf(page, id).getByTestId(botIds.detail).click();
  await page.getByRole('tab', { name: 'Trades' }).click();
  // The pattern covers the whole text, so only an element with nothing but an amount in USDT fits.
  // The first of them on the page is compared.
  const returned = page.getByText(/^[\d.,]+ USDT$/).first();
  // Until the app knows the loan, another amount stands first on the page.
  await expect.poll(async () => amountIn(await returned.textContent())).toBeCloseTo(got, 1);
  await shot('grid-loan-returned');
});

test('a grid that rests says so, and goes on from its page @grid-life', async ({ page, sandbox }) => {
  await sandbox.command('accounts', { ...ANN, balances: { USD: '10000' } });
  const wish = { account: ANN.email, type: ExchangeOrderType.gridV3, running: 1, symbols: ['BTC/USD'] };
  const [id] = (await sandbox.command('bots', wish)).running;
  await openRunning(page, id);
  await openOperation(page, id, 'suspend');
  await page.getByTestId(overlayIds.action(1)).click();
  const card = cardOf(page, id);
  await expect(card).toContainText('The bot is paused');
  await card.getByTestId(botIds.detail).click();
  // The pause was started from the list, but the way back is taken on the bot's own page and has
  // to be confirmed in a sheet.
  await page.getByTestId(gridDetailIds.resume).click();
  await page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
  // A visible sell order shows that the grid has its orders again, which says more than a changed
  // label.
  await expect(page.getByTestId(gridDetailIds.order('sell', 1))).toBeVisible();
});

test('what people change shows at once, though the exchange sends no message about it @grid-life', async ({
  page,
  sandbox,
}) => {
  // The grid wasn't started from this page, so only a message tells that it has begun.
  let hasBegun = false;
  // Stands between the page and the exchange, and has to be set up before the page opens its
  // socket. With a handler for the exchange's messages they are no longer passed on by themselves,
  // so each one that should arrive is sent by hand.
  await page.routeWebSocket(/\/user\?/, (socket) => {
    const exchange = socket.connectToServer();
    exchange.onMessage((message) => {
      if (!hasBegun || !String(message).includes(`"${DataType.botOrder}"`)) socket.send(message);
    });
  });
  const { id } = await startGrid(sandbox);
  await openRunning(page, id);
  // Raised only once the grid is open in the list. From now on messages about bot orders are
  // dropped, while others still get through.
  hasBegun = true;
  const card = cardOf(page, id);
  await openOperation(page, id, 'note');
  await page.getByTestId(botIds.noteField).fill('For the holidays');
  await page.getByTestId(botIds.notePublish).click();
  // With the messages gone, the note can show only if the app updates the card after its own
  // request. The same holds for the profit taken out and the money added below.
  await expect(card.getByTestId(botIds.note)).toHaveText('For the holidays');
  await earn(sandbox);
  await openOperation(page, id, 'release');
  expect(await offered(page)).toBeGreaterThan(10);
  await takeOut(page).click();
  await page.getByTestId(botIds.releasedClose).click();
  await expect(card.getByTestId(botIds.totalWithTaken)).toContainText(/\+\d/);
  await openOperation(page, id, 'addPosition');
  await page.getByTestId(botIds.amount).fill('500');
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(card.getByTestId(botIds.invested)).toHaveText('5,500');
});
