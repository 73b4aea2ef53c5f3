import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { martingaleIds as ids } from '@/features/martingale/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const CREATE = `${servicePath('tradeServiceHost')}/orders/martingale/`;
const card = (page: Page) => page.getByTestId(/^bot-card-(?!mode)/);
const submit = (page: Page) => page.getByTestId(createBotIds.submit).click();
const fact = (page: Page, name: string) => page.getByTestId(ids.confirmRow(name));
const fill = (page: Page, name: string, text: string) => page.getByTestId(ids.field(name)).fill(text);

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
    await page.getByRole('radio', { name: 'Aggressive' }).or(page.getByText('Aggressive')).first().click();
    await expect(page.getByTestId(ids.proposal)).toContainText('Aggressive');
    await fill(page, 'invest', '3000');
    await submit(page);
    await expect(fact(page, 'invest')).toContainText('3,000 USD');
    await expect(fact(page, 'range')).toContainText('0 - 120,000 USD');
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(card(page)).toHaveCount(1);
    await expect(card(page)).toContainText('3,000');
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });
});
