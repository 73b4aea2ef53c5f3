import type { Page } from '@playwright/test';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { cardIds } from '@/features/cards/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const CHARGES = servicePath('walletApiHost') + DOLLAR_PATHS.cardDeposits;

const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last();

async function openCards(page: Page): Promise<void> {
  await signIn(page);
  await page.goto('/?page=AddCashDebitCard');
}

async function startNewCard(page: Page): Promise<void> {
  await openCards(page);
  await page.getByTestId(cardIds.guideAction).click();
  await page.getByTestId(cardIds.agree).click();
  await page.getByTestId(cardIds.authorize).click();
}

const fill = async (page: Page, texts: Record<string, string>) => {
  for (const [name, text] of Object.entries(texts)) {
    await page.getByTestId(cardIds.field(name)).pressSequentially(text);
  }
};

async function fillAddress(page: Page): Promise<void> {
  await page.getByTestId(cardIds.field('state')).click();
  await page.getByText('California', { exact: true }).click();
  await fill(page, { street: '1 Sandbox Street', city: 'San Francisco', zip: '94105' });
}

/** Up to the question, which has the CVV. */
async function typePayment(page: Page, dollars: string, cvv = '123'): Promise<void> {
  for (const key of dollars) await page.getByTestId(bankPaymentIds.key(key)).click();
  await page.getByTestId(cardIds.continue).click();
  await page.getByTestId(cardIds.cvv).fill(cvv);
}

const charges = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).filter(({ method, path }) => method === 'POST' && path === CHARGES).length;

test('a card is added, verified by its photos, and pays once', { tag: '@card' }, async ({ page, sandbox, shot }) => {
  await sandbox.command('cards', { review: 'verify' });
  await startNewCard(page);
  await fill(page, { name: 'Alex Sample', number: '4242424242424242', expiry: '1230', cvv: '123' });
  await shot('card-form');
  await page.getByTestId(cardIds.submit).click();
  await fillAddress(page);
  await shot('card-address');
  await page.getByTestId(cardIds.submit).click();
  await page.frameLocator('iframe').getByText('Hand in').click();
  await page.frameLocator('iframe').getByText('Handed in').waitFor();
  await page.goBack();
  await shot('card-pending');
  await sandbox.command('clock', { advanceMs: 10_000 });
  await expect(page.getByTestId(cardIds.continue)).toBeInViewport();
  await typePayment(page, '25');
  await shot('card-question');
  await confirm(page).click();
  await expect(page.getByTestId(cardIds.processing)).toBeInViewport();
  await shot('card-processing');
  // 25 dollars less the fee of 2.5 %.
  await expect(page.getByTestId(cardIds.result)).toContainText('24.37 USD');
  await shot('card-result');
  expect(await charges(sandbox)).toBe(1);
});
