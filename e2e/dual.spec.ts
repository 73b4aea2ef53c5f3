import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { dualIds } from '@/features/dual/testIds';
import { homeIds } from '@/features/home/testIds';
import { DualCoinType } from '@/lib/earn/wireDual';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

test.use({ timezoneId: 'America/New_York' });

const DAY = 86_400_000;
const setPrice = (sandbox: TestSandbox, price: number) =>
  sandbox.command('prices', { symbol: 'BTC/USDT', price: String(price) });
const totals = async ({ url }: TestSandbox) => (await fetch(`${url}/sandbox/totals`)).json();

async function openProducts(page: Page, side: DualCoinType): Promise<void> {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Earn')).click();
  await page.getByTestId(dualIds.entry('dual')).click();
  await page.getByTestId(dualIds.group('BTC', side)).click();
}

/** Up to the last press. Answers what it shows for both ends. */
async function fillIn(page: Page, position: number, amount: string): Promise<Record<'above' | 'below', string>> {
  const row = page.getByTestId(dualIds.productAt(position)).first();
  await row.getByRole('button').click();
  await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
  await page.getByTestId(botIds.amount).fill(amount);
  await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
  return outcomes(page);
}

async function outcomes(page: Page): Promise<Record<'above' | 'below', string>> {
  const question = page.getByTestId(overlayIds.money);
  const sumOf = async (side: 'above' | 'below') => {
    const text = await question.getByTestId(dualIds[side]).innerText();
    return text.split('\n').find((line) => /^[\d,.]+ (BTC|USDT)$/.test(line)) ?? text;
  };
  return { above: await sumOf('above'), below: await sumOf('below') };
}

const confirm = (page: Page) => page.getByTestId(overlayIds.money).getByText('Invest', { exact: true }).click();

test.describe('dual investment', { tag: '@dual' }, () => {
  for (const [end, side, amount] of [
    ['above', DualCoinType.base, '0.1'],
    ['below', DualCoinType.currency, '500'],
  ] as const) {
    test(`an investment that ends ${end} its strike brings what was shown`, async ({
      page,
      sandbox,
      advance,
      shot,
    }) => {
      await setPrice(sandbox, 90_000);
      const before = await totals(sandbox);
      await openProducts(page, side);
      await expect(page.getByTestId(dualIds.chart).first()).toBeInViewport();
      await shot(`dual-products-${end}`);
      const told = await fillIn(page, 1, amount);
      await shot(`dual-confirm-${end}`);
      await confirm(page);
      await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
      await shot(`dual-running-${end}`);

      await setPrice(sandbox, end === 'above' ? 120_000 : 60_000);
      await advance(DAY);
      await expect(page.getByTestId(dualIds.brought)).toHaveText(told[end]);
      await shot(`dual-settled-${end}`);
      await page.getByTestId(dualIds.collect).click();
      await expect(page.getByTestId(overlayIds.toast)).toContainText(told[end]);
      await expect(page.getByTestId(dualIds.collect)).toHaveCount(0);
      expect(await totals(sandbox)).toEqual(before);
    });
  }
});
