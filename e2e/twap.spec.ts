/*
 * Runs orders that are split into equal pieces, bought or sold at a fixed distance in time. The
 * first test goes through the whole life of a purchase, from the limits of the form to the
 * finished card in the history; the second stops a sale halfway. Both move the time on by five
 * minutes for each further piece, matching the period chosen in the form, and read the progress in
 * between.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { pickerIds } from '@/features/markets/testIds';
import { twapIds as ids } from '@/features/twap/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';
import { ANN, cardsOf } from './grids';

const submit = (page: Page) => page.getByTestId(createBotIds.submit);

test('a large order is filled in pieces, each at its own time', { tag: '@twap' }, async ({ page, advance }) => {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('TWAP')).click();
  // The period is in seconds: 300 puts five minutes between two pieces, which the steps of advance
  // below rely on.
  await page.getByTestId(createBotIds.period(300)).click();
  // The amount is that of one piece, not of the whole order: 2 USD is below the 5 that a buy
  // needs, and 4 times 5 gives the 20 of the message.
  await page.getByTestId(ids.field('amount')).fill('2');
  await page.getByTestId(ids.field('times')).fill('4');
  await expect(page.getByRole('alert')).toHaveText('Each buy needs at least 5 USD: 20 USD in total.');
  await expect(submit(page)).toBeDisabled();
  // Four pieces of 6250.01 come to 25,000.04 USD, which is more than the account holds.
  await page.getByTestId(ids.field('amount')).fill('6250.01');
  await expect(page.getByRole('alert')).toHaveText(/^Your balance is too low/);

  // Each side of the form keeps its own entries.
  await page.getByRole('tab', { name: 'Sell' }).click();
  await expect(page.getByTestId(ids.field('amount'))).toHaveValue('');
  await page.getByRole('tab', { name: 'Buy' }).click();
  // The sum is told to the last digit: that is what leaves the balance.
  await page.getByTestId(ids.field('amount')).fill('33.3377');
  await expect(page.getByTestId(ids.plan)).toContainText('133.3508 USD in total');
  await page.getByTestId(ids.field('amount')).fill('250');
  await expect(page.getByTestId(ids.plan)).toContainText('1,000 USD in total');
  // Four pieces have three gaps: 3 times five minutes. The first is bought at once, so it adds no
  // wait.
  await expect(page.getByTestId(ids.plan)).toContainText('00:15:00 after the first');
  await submit(page).click();
  await expect(page.getByTestId(overlayIds.fact('pair'))).toHaveText(/^BuyBTC/);
  await page.getByTestId(overlayIds.action(1)).click();

  await expect(page.getByTestId(ids.pieces)).toHaveText('1/4');
  await expect(page.getByTestId(ids.next)).toHaveText(/^00:04:\d\d$/);
  await advance(5 * 60_000);
  await expect(page.getByTestId(ids.pieces)).toHaveText('2/4');
  // Two pieces of 250 are half of the 1,000; the pattern also takes a sum just under 500.
  await expect(page.getByTestId(botIds.invested)).toHaveText(/^499\.\d+ \(50%\)$|^500 \(50%\)$/);

  // A user who watches sees each piece come.
  await page.getByTestId(botIds.detail).click();
  await expect(page.getByTestId(botIds.order)).toHaveCount(2);
  // The page stays open while the time passes, so the third order has to appear without a new
  // visit.
  await advance(5 * 60_000);
  await expect(page.getByTestId(botIds.order)).toHaveCount(3);
  await expect(page.getByText('3/4 (75%)')).toBeVisible();
  await page.getByTestId(headerIds.back).click();
  await advance(5 * 60_000);
  // The fourth piece ends the bot, which then leaves the running cards and is found in the
  // history.
  await expect(cardsOf(page)).toHaveCount(0);
  await page.getByTestId(botIds.history).click();
  await expect(page.getByTestId(ids.pieces)).toHaveText('4/4');
  await expect(page.getByTestId(botIds.ended)).toBeVisible();
});

test('a sale stays one whichever pair is chosen, and tells each of its trades after its end', { tag: '@twap' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  await sandbox.command('accounts', { ...ANN, balances: { XRP: '4000' } });
  await sandbox.command('prices', { symbol: 'XRP/USDT', price: '2.5' });
  await signIn(page, ANN);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).first().click();
  await page.getByTestId(createBotIds.line('TWAP')).click();
  await page.getByRole('tab', { name: 'Sell' }).click();
  // This entry is made only to be lost: another pair empties the amount but leaves the side on
  // Sell.
  await page.getByTestId(ids.field('amount')).fill('1');
  await page.getByTestId(createBotIds.pair).click();
  await page.getByRole('tab', { name: 'USDT' }).click();
  await page.getByTestId(pickerIds.row('XRP/USDT')).click();
  await expect(page.getByRole('tab', { name: 'Sell' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByTestId(ids.field('amount'))).toHaveValue('');

  await page.getByTestId(createBotIds.period(300)).click();
  // 100 is in XRP, the coin that is sold; four pieces take 400 of the 4000 in the account.
  await page.getByTestId(ids.field('amount')).fill('100');
  await page.getByTestId(ids.field('times')).fill('4');
  await expect(page.getByTestId(ids.plan)).toContainText('The USDT from its orders comes to your balance');
  await submit(page).click();
  await expect(page.getByTestId(overlayIds.fact('pair'))).toHaveText('SellXRP/USDT');
  await shot('twap-question');
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(ids.pieces)).toHaveText('1/4');
  await advance(5 * 60_000);
  await expect(page.getByTestId(ids.pieces)).toHaveText('2/4');
  await shot('twap-card');
  await page.getByTestId(botIds.stop).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(cardsOf(page)).toHaveCount(0);
  await page.getByTestId(botIds.history).click();
  await expect(cardsOf(page)).toContainText('Each saleXRP100');
  await shot('twap-stopped-card');
  await page.getByTestId(botIds.detail).click();
  // Of the four pieces only the two sold before the stop are listed.
  await expect(page.getByTestId(botIds.order)).toHaveCount(2);
  await expect(page.getByText(/^0\.2\d+ USDT$/)).toBeVisible();
  await shot('twap-stopped');
});
