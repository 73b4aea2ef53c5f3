/*
 * Changes the prices of a running grid through its sheet, and checks the card and the owner's
 * balance afterwards. The way through the sheet depends on the change: `next` leads from the form
 * to the question, with a step between them if the new range needs more money or would sell at a
 * loss. Only `confirm` makes the change. Balances are read once the grid runs, so that a
 * difference comes from the change alone.
 */
import type { Page } from '@playwright/test';
import { botIds } from '@/features/bots/testIds';
import { adjustIds } from '@/features/grid/adjust/testIds';
import { gridIds } from '@/features/grid/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf } from './account';
import { BALANCES, expect, holdAnswers, test } from './fixtures';
import { cardOf, GRIDS, openOperation, openRunning, setPrice, startGrid } from './grids';

/**
 * Presses the main button wherever it is, so there may be only one of that id in the page:
 * Playwright refuses to click if it finds two. `confirm` looks inside the question instead.
 */
const next = async (page: Page) => {
  await page.getByTestId(overlayIds.action(1)).click();
  // Lets a moment pass. A press that comes sooner, on the next button in the same place, counts as the second one of a
  // double tap.
  await page.clock.fastForward(300);
};
const question = (page: Page) => page.getByTestId(overlayIds.money);
const confirm = (page: Page) => question(page).getByTestId(overlayIds.action(1)).click();

async function fillIn(page: Page, range: Partial<Record<'bottom' | 'top' | 'count', string>>): Promise<void> {
  for (const [name, text] of Object.entries(range)) await page.getByTestId(`grid-form-${name}`).fill(text);
}

/** A range with more prices than the bot has money for. */
const WIDE = { bottom: '45000', top: '75000', count: '200' };

/** The amount that the sheet asks for. */
async function additionOf(page: Page): Promise<number> {
  // Takes the first number of the text, without its commas: "1,234.50 USD" becomes 1234.5. Without
  // a number the result is NaN, and the comparison of balances fails. It has to be read before
  // `next` leaves this step.
  const text = await page.getByTestId(adjustIds.addition).textContent();
  return Number(text?.replaceAll(',', '').match(/\d+(\.\d+)?/)?.[0]);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@grid-life' }, () => {
    test.use({ theme });

    test('a grid gets a wider range, and the money for it', async ({ page, sandbox, shot }) => {
      const { id, balanceOf } = await startGrid(sandbox, { quote_total_investment: '500' });
      await openRunning(page, id);
      const before = await balanceOf('USD');
      await openOperation(page, id, 'adjustParam');
      await expect(page.getByTestId(gridIds.top)).toHaveValue('66000');
      // Nothing has been changed yet, so the sheet stays at the form and says so.
      await next(page);
      await expect(page.getByTestId(overlayIds.toast)).toHaveText(/^Change a price/);
      // One more than the 250 that are allowed, to meet the limit exactly.
      await fillIn(page, { ...WIDE, count: '251' });
      await expect(page.getByText('The bot can have 2 to 250 prices.')).toBeVisible();
      await fillIn(page, WIDE);
      await expect(page.getByTestId(adjustIds.shortfall)).toBeVisible();
      await shot(`grid-adjust-${theme}`);
      await next(page);
      // The owner pays just what this step names: the balance at the end has to be lower by this
      // amount, to within half a cent.
      const addition = await additionOf(page);
      await shot(`grid-adjust-add-${theme}`);
      await next(page);
      await expect(question(page)).toContainText('From your balance');
      await shot(`grid-adjust-confirm-${theme}`);
      await confirm(page);
      const card = cardOf(page, id);
      await expect(card).toContainText('75,000');
      await expect(card.getByTestId(botIds.work)).toHaveCount(0);
      expect(await balanceOf('USD')).toBeCloseTo(before - addition, 2);
    });
  });
}

test('only who needs more money waits until their balance is known @grid-life', async ({ page, sandbox }) => {
  const { id } = await startGrid(sandbox, { quote_total_investment: '500' });
  // Has to come before the page opens, or the first answer would slip through. The function that
  // lets the answers go is never called, so the balance stays unknown to the end.
  await holdAnswers(page, BALANCES);
  await openRunning(page, id);
  await openOperation(page, id, 'adjustParam');
  await fillIn(page, WIDE);
  await next(page);
  await expect(page.getByTestId(overlayIds.toast)).toContainText("don't know your balance");
  // This range needs no more money, so the unknown balance doesn't matter and the form leads
  // straight to the question.
  await fillIn(page, { bottom: '54000', top: '67000', count: '13' });
  await next(page);
  await confirm(page);
  await expect(cardOf(page, id)).toContainText('67,000');
});

test('a grid with more prices than its owner could choose keeps them in another range @grid-life', async ({
  page,
  sandbox,
}) => {
  const { id } = await startGrid(sandbox, { bottom: '46000', top: '76000', row: 255 });
  await openRunning(page, id);
  await openOperation(page, id, 'adjustParam');
  // Only the top is filled in. The count stays as the bot has it, 255, though the form takes no
  // more than 250 from its user. The card's 254 is the number of steps between 255 prices.
  await fillIn(page, { top: '77000' });
  await next(page);
  await confirm(page);
  await expect(cardOf(page, id)).toContainText('77,000');
  await expect(cardOf(page, id)).toContainText('254');
});

test('who would sell at a loss gets an advice, and may follow it @grid-life', async ({ page, sandbox, shot }) => {
  const { id, balanceOf } = await startGrid(sandbox);
  await openRunning(page, id);
  const before = await balanceOf('USD');
  await setPrice(sandbox, 55_000);
  // Waits until the page knows the new price, as the advice in the sheet depends on it.
  await expect(cardOf(page, id)).toContainText('55,000');
  await openOperation(page, id, 'adjustParam');
  await fillIn(page, { bottom: '50000', top: '56000' });
  await next(page);
  await expect(page.getByTestId(adjustIds.option('own'))).toContainText(/Loses about [\d,.]+ USD/);
  await expect(page.getByTestId(adjustIds.option('advised'))).toContainText('49,200 – 66,000 USD, 15 prices');
  await shot('grid-adjust-advice');
  // The suggested prices cost money, so they aren't chosen at first: nobody takes them by pressing on.
  await expect(page.getByTestId(adjustIds.option('own'))).toHaveAttribute('aria-checked', 'true');
  await next(page);
  await expect(page.getByTestId(overlayIds.warnings)).toContainText('lost about');
  await expect(page.getByTestId(adjustIds.trade)).toHaveText(/^Sells about 0\.0\d+ BTC at once$/);
  await shot('grid-adjust-loss');
  await confirm(page);
  await expect(cardOf(page, id)).toContainText('56,000');
  // Exactly the same, not just close: what the sale brings in stays with the bot and doesn't go to
  // the owner's balance.
  expect(await balanceOf('USD')).toBe(before);
});

test('prices far from the market are agreed to before they count @grid-life', async ({ page, sandbox, shot }) => {
  const { id } = await startGrid(sandbox);
  await openRunning(page, id);
  await openOperation(page, id, 'adjustParam');
  await fillIn(page, { bottom: '600' });
  await next(page);
  // Either the question comes at once or the choice between two ranges comes first. This line
  // waits for one of them; `isVisible` below doesn't wait, and would answer too soon without it.
  await expect(question(page).or(page.getByTestId(adjustIds.option('own')))).toBeVisible();
  if (!(await question(page).isVisible())) await next(page);
  const button = question(page).getByTestId(overlayIds.action(1));
  // The button stays locked until the box is ticked, so pressing on isn't enough to agree to such
  // prices.
  await expect(button).toBeDisabled();
  await shot('grid-adjust-far');
  await page.getByTestId(overlayIds.tick).click();
  await button.click();
  await expect(cardOf(page, id)).toContainText('600');
});

test('a change without an answer is made once, and can only be looked at @grid-life', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  const { id, balanceOf } = await startGrid(sandbox, { quote_total_investment: '500' });
  await openRunning(page, id);
  const before = await balanceOf('USD');
  const path = `${GRIDS}/${id}/adjust_params/`;
  // The exchange makes the change, but the page never hears of it. The fault has to be set before
  // the question is confirmed.
  await sandbox.command('faults', { method: 'POST', path, kind: 'lose', times: 1 });
  await openOperation(page, id, 'adjustParam');
  await fillIn(page, WIDE);
  await next(page);
  const addition = await additionOf(page);
  await next(page);
  await confirm(page);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('this may have worked or not');
  // Leaves by the dialog's other button. The sheet must be gone after it, so that the same change
  // can't be sent from there again.
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
  await expect(cardOf(page, id)).toContainText('75,000');
  // The card shows that the change was made, and the single call that it wasn't sent again. A
  // second one could have cost the addition twice, which the balance below would show.
  expect(await callsOf(sandbox, path)).toBe(1);
  expect(await balanceOf('USD')).toBeCloseTo(before - addition, 2);
});
