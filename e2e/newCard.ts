import type { Page } from '@playwright/test';
import { cardIds } from '@/features/cards/testIds';

/** Entries for the form of a new card. */
export const CARD = { name: 'Alex Sample', number: '4242424242424242', expiry: '1230', cvv: '123' };

/** Goes from the page for deposits by card to the form for a new card. */
export async function startNewCard(page: Page): Promise<void> {
  await page.getByTestId(cardIds.guideAction).click();
  await page.getByTestId(cardIds.agree).click();
  await page.getByTestId(cardIds.authorize).click();
}

export async function fill(page: Page, texts: Record<string, string>): Promise<void> {
  for (const [name, text] of Object.entries(texts)) {
    await page.getByTestId(cardIds.field(name)).pressSequentially(text);
  }
}

export async function fillAddress(page: Page): Promise<void> {
  await page.getByTestId(cardIds.field('state')).click();
  await page.getByText('California', { exact: true }).click();
  await fill(page, { street: '1 Sandbox Street', city: 'San Francisco', zip: '94105' });
}
