import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { recurringIds as ids } from '@/features/recurring-buy/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, test } from './fixtures';

const CREATE = `${servicePath('tradeServiceHost')}/orders/enhanced_aip/`;
const DAY = 86_400;
const card = (page: Page) => page.getByTestId(/^bot-card-(?!mode)/);

test.describe('a recurring buy', { tag: '@recurring-buy' }, () => {
  test('is set up in a minute, says when it buys, and buys at once', async ({ page, sandbox }) => {
    await signIn(page);
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    await page.getByTestId(botIds.create).click();
    await page.getByTestId(createBotIds.line('top-RecurringBuy')).click();
    await page.getByTestId(createBotIds.period(DAY)).click();
    await page.getByTestId(ids.field('amount')).fill('25000.01');
    await expect(page.getByTestId(ids.help)).toContainText('Deposit');
    await expect(page.getByTestId(createBotIds.submit)).toBeDisabled();
    await page.getByTestId(ids.field('amount')).fill('50');

    await page.getByTestId(ids.start).click();
    await page.getByTestId(ids.startLater).click();
    await page.getByTestId(ids.minute('07')).click();
    await expect(page.getByTestId(ids.minute('07'))).toBeChecked();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(ids.start)).toContainText(':07 (UTC');
    await expect(page.getByTestId(ids.plan)).toHaveText(/^It comes on .*:07, the next one on .*:07\.$/);
    await page.getByTestId(ids.start).click();
    await page.getByTestId(ids.startNow).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(overlayIds.action(1))).toHaveCount(0);

    await page.getByTestId(createBotIds.submit).click();
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(card(page)).toHaveCount(1);
    await expect(page.getByTestId(ids.count)).toHaveText('1');
    await expect(page.getByTestId(ids.nextBuy)).toHaveText(/^In 23 h: BTC for 50 USD$/);
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });
});
