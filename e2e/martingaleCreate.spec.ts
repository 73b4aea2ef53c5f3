/*
 * Drives the form for a new bot in a browser and checks what it proposes, refuses, confirms and
 * finally creates. Every test enters through `openForm`, which sets a known price, signs in and
 * stops once the amount can be typed. From there a test fills in fields by name, submits, and
 * reads the facts on the confirmation sheet before it presses on. What reached the server is
 * judged from the bot's card, from the sandbox's count of calls, or from the rounds that a signal
 * begins.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { pickerIds } from '@/features/markets/testIds';
import { martingaleIds as ids } from '@/features/martingale/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { cardsOf } from './grids';

/**
 * `callsOf` counts the requests to this path, so a test can prove that a bot was asked for exactly
 * once, or not at all.
 */
const CREATE = `${servicePath('tradeServiceHost')}/orders/martingale/`;
const submit = (page: Page) => page.getByTestId(createBotIds.submit).click();
const fact = (page: Page, name: string) => page.getByTestId(overlayIds.fact(name));
const fill = (page: Page, name: string, text: string) => page.getByTestId(ids.field(name)).fill(text);

/**
 * The price goes in before the sign-in, so the form opens with 60,000 already in force. Without
 * `tab`, the form stays on the tab that it opens with. The last line waits for the amount field,
 * so callers can fill in fields at once.
 */
async function openForm(page: Page, sandbox: TestSandbox, mode: 'Normal' | 'Trade', tab?: string): Promise<void> {
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('DCABotMartingale')).click();
  await page.getByTestId(createBotIds.line(`DCABotMartingaleSubSmart${mode}`)).click();
  if (tab) await page.getByRole('tab', { name: tab }).click();
  await expect(page.getByTestId(ids.field('invest'))).toBeVisible();
}

test.describe('a new martingale', { tag: '@martingale' }, () => {
  test('starts as the trade service proposes it, once however often it is pressed', async ({ page, sandbox }) => {
    await openForm(page, sandbox, 'Normal');
    await page.getByTestId(ids.risk).click();
    // The choice may be found as a radio button, as text, or as both. `first()` keeps a double
    // match from failing the click, since Playwright refuses to click when a locator finds several
    // elements.
    await page.getByRole('radio', { name: 'Aggressive' }).or(page.getByText('Aggressive')).first().click();
    await expect(page.getByTestId(ids.proposal)).toContainText('Aggressive');
    await fill(page, 'invest', '3000');
    await submit(page);
    await expect(page.getByTestId(overlayIds.leaves)).toHaveText('3,000 USD');
    // The upper end is twice the price that `openForm` set: 2 x 60,000 = 120,000.
    await expect(fact(page, 'range')).toContainText('0 – 120,000 USD');
    // The second press comes before the first can have been answered. One card and one call to the
    // server show that it was not taken for a second order.
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(cardsOf(page)).toHaveCount(1);
    await expect(cardsOf(page)).toContainText('3,000');
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('is set up by hand: each mistake is told beside its field, and a signal starts its rounds', async ({
    page,
    sandbox,
  }) => {
    await openForm(page, sandbox, 'Normal', 'By hand');
    // Three entries miss their limits at the same time: 20 is above 15%, 0.1 is below 0.2%, and 1
    // USD is below the smallest order. All three messages must stand together, and no plan may be
    // shown meanwhile.
    await fill(page, 'step', '20');
    await fill(page, 'takeProfit', '0.1');
    await fill(page, 'invest', '1');
    await expect(page.getByText('Enter a number from 0.1% to 15%.')).toBeVisible();
    await expect(page.getByText('The take-profit must be at least 0.2%.')).toBeVisible();
    // The pattern leaves the amount open, so the test doesn't depend on how the minimum is worked
    // out.
    await expect(page.getByText(/^The order value is too low. Minimum: [\d.,]+ USD$/)).toBeVisible();
    await expect(page.getByTestId(ids.plan)).toHaveCount(0);
    await submit(page);
    await expect(page.getByTestId(overlayIds.toast)).toBeVisible();

    await fill(page, 'step', '2');
    await fill(page, 'takeProfit', '1');
    await page.getByTestId(ids.jump('volumeScale')).click();
    await page.getByTestId(ids.picked).fill('1');
    await page.getByTestId(ids.save).click();
    await page.getByTestId(ids.jump('safetyOrders')).click();
    await page.getByTestId(ids.picked).fill('5');
    await page.getByTestId(ids.save).click();
    await page.getByTestId(ids.advanced).click();
    await page.getByTestId(ids.jump('signal')).click();
    await page.getByTestId(ids.signal('rsi_14')).click();
    await page.getByTestId(ids.save).click();
    await page.getByTestId(ids.jump('stopLoss')).click();
    await page.getByTestId(ids.loss).fill('12.5');
    await page.getByTestId(overlayIds.action(1)).click();
    // The sheet for the stop-loss has to be gone before the form beneath it is used again.
    await expect(page.getByTestId(ids.loss)).toHaveCount(0);
    await fill(page, 'invest', '900');
    await submit(page);
    await expect(fact(page, 'safetyOrders')).toContainText('5');
    await expect(fact(page, 'signal')).toContainText('RSI-14');
    await expect(fact(page, 'stopLoss')).toContainText('-12.5% (Total profit)');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(cardsOf(page)).toHaveCount(1);
    // The bot hears its signal once it is ready.
    const signalled = async () => (await sandbox.command('signals', { type: 'rsi_14' })).begun.length;
    // Each attempt sends the signal anew. One that comes too early begins nothing and leads to
    // another attempt; the poll ends with the first answer that names exactly one begun round.
    await expect.poll(signalled).toBe(1);
  });

  test('is laid out order by order, and its ladder is kept for the next one', async ({ page, sandbox }) => {
    await openForm(page, sandbox, 'Normal', 'Own ladder');
    await page.getByTestId(ids.addRow).click();
    // Rows are counted from 0 here, so 2 is the third row, the one the ladder labels "03".
    await page.getByTestId(ids.rowField(2, 'price_scale')).fill('2');
    // 1% and then 2%: 0.99 x 0.98 of the price is left.
    await expect(page.getByTestId(ids.fall)).toHaveText('-2.98%');
    // The third row carries 4 of these shares, as its text shows further down, which leaves 3 for
    // the rows before it.
    await expect(page.getByTestId(ids.shares)).toHaveText('7');
    await page.getByTestId(ids.books).click();
    await page.getByTestId(ids.saveBook).click();
    await page.getByTestId(ids.bookName).fill('Dips');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(overlayIds.toast)).toHaveText('Saved');

    // Without its last row the form differs from what was saved. The return to -2.98% below can
    // then come only from the applied ladder.
    await page.getByTestId(ids.removeRow).click();
    await expect(page.getByTestId(ids.fall)).toHaveText('-1%');
    await page.getByTestId(ids.books).click();
    await page.getByTestId(ids.readBook).click();
    await page.getByTestId(ids.book('Dips')).click();
    // The text of the row's cells is read without gaps: "03", then "2%", then "4".
    await expect(page.getByTestId(ids.ladderRow('03'))).toHaveText('032%4');
    await page.getByTestId(ids.applyBook).click();
    await expect(page.getByTestId(ids.fall)).toHaveText('-2.98%');
    await fill(page, 'invest', '700');
    await submit(page);
    await expect(fact(page, 'fall')).toContainText('-2.98%');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(cardsOf(page)).toContainText('700');
  });

  test('follows prices only where that is offered, and never with a trailing that can’t work', async ({
    page,
    sandbox,
  }) => {
    await openForm(page, sandbox, 'Trade');
    // The step itself is left as the form proposes it: a trailing of 1% is refused against it, and
    // 0.4% passes.
    await fill(page, 'stepTrailing', '1');
    await fill(page, 'invest', '1500');
    await submit(page);
    await expect(page.getByTestId(overlayIds.toast)).toContainText('below the price step');
    await fill(page, 'stepTrailing', '0.4');
    await submit(page);
    await expect(fact(page, 'stepTrailing')).toContainText('0.4%');
    // This leaves the confirmation without creating the bot, unlike `action(1)`, so the count at
    // the end must still be 0.
    await page.getByTestId(overlayIds.action(0)).click();

    await page.getByTestId(createBotIds.pair).click();
    // Without `exact`, the name would also match any tab that merely contains "BTC".
    await page.getByRole('tab', { name: 'BTC', exact: true }).click();
    await page.getByTestId(pickerIds.row('ETH/BTC')).click();
    await expect(page.getByText('Only pairs with USDT, USD and USDC have a trailing mode.')).toBeVisible();
    expect(await callsOf(sandbox, CREATE)).toBe(0);
  });
});
