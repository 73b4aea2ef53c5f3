import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { twapIds as ids } from '@/features/twap/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';
import { cardsOf } from './grids';

const submit = (page: Page) => page.getByTestId(createBotIds.submit);

test('a large order is filled in pieces, each at its own time', { tag: '@twap' }, async ({ page, advance }) => {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('TWAP')).click();
  await page.getByTestId(createBotIds.period(300)).click();
  await page.getByTestId(ids.field('amount')).fill('2');
  await page.getByTestId(ids.field('times')).fill('4');
  await expect(page.getByRole('alert')).toHaveText('Each buy needs at least 5 USD: 20 USD in total.');
  await expect(submit(page)).toBeDisabled();
  await page.getByTestId(ids.field('amount')).fill('6250.01');
  await expect(page.getByRole('alert')).toHaveText(/^Your balance is too low/);

  // The other side keeps to itself, and so does what was entered here.
  await page.getByRole('tab', { name: 'Sell' }).click();
  await expect(page.getByTestId(ids.field('amount'))).toHaveValue('');
  await page.getByRole('tab', { name: 'Buy' }).click();
  // To the last digit: that is what leaves the balance.
  await page.getByTestId(ids.field('amount')).fill('33.3377');
  await expect(page.getByTestId(ids.plan)).toContainText('133.3508 USD in total');
  await page.getByTestId(ids.field('amount')).fill('250');
  await expect(page.getByTestId(ids.plan)).toContainText('1,000 USD in total');
  await expect(page.getByTestId(ids.plan)).toContainText('00:15:00 after the first');
  await submit(page).click();

  await expect(page.getByTestId(ids.pieces)).toHaveText('1/4');
  await expect(page.getByTestId(ids.next)).toHaveText(/^00:04:\d\d$/);
  await advance(5 * 60_000);
  await expect(page.getByTestId(ids.pieces)).toHaveText('2/4');
  await expect(page.getByTestId(botIds.invested)).toHaveText(/^499\.\d+ \(50%\)$|^500 \(50%\)$/);

  // Whoever watches sees each piece come.
  await page.getByTestId(botIds.detail).click();
  await expect(page.getByTestId(botIds.order)).toHaveCount(2);
  await advance(5 * 60_000);
  await expect(page.getByTestId(botIds.order)).toHaveCount(3);
  await expect(page.getByText('3/4 (75%)')).toBeVisible();
  await page.getByTestId(headerIds.back).click();
  await advance(5 * 60_000);
  await expect(cardsOf(page)).toHaveCount(0);
  await page.getByTestId(botIds.history).click();
  await expect(page.getByTestId(ids.pieces)).toHaveText('4/4');
  await expect(page.getByTestId(botIds.ended)).toBeVisible();
});
