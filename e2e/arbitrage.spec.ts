/*
 * Opens new arbitrage bots from the form and checks the figures and limits shown before one is
 * created. Both tests enter through signInToForm with a coin and end at the cards of the running
 * bots. The first also counts the calls that create a bot, to prove that a refused form sends none
 * and a double press sends one.
 */
import type { Page } from '@playwright/test';
import { arbitrageIds as ids } from '@/features/arbitrage/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf } from './account';
import { signInToForm } from './arbitrages';
import { expect, test } from './fixtures';
import { cardsOf } from './grids';

const createCall = (type: string) => `${servicePath('tradeServiceHost')}/orders/${type}/`;
/** Another list of rates may wait below this one. */
const choice = (page: Page, coin: string) => page.getByTestId(ids.funding(coin)).filter({ visible: true });
const submit = (page: Page) => page.getByTestId(createBotIds.submit);

test.describe('a new arbitrage bot', { tag: '@arbitrage' }, () => {
  test('is opened from the funding rates, with its terms in sight, once however often it is pressed', async ({
    page,
    sandbox,
  }) => {
    await signInToForm(page, sandbox, 'BTC');
    // A rate with four decimals, then the time left, which must be under ten hours.
    await expect(page.getByTestId(ids.nextFunding)).toHaveText(/^-?\d\.\d{4}% \/ 0\d:\d\d:\d\d$/);
    await expect(page.getByTestId(ids.liquidation)).toHaveText(/^8\d,\d{3}(\.\d+)? USDT$/);
    await expect(page.getByTestId(ids.yearly(30))).toHaveText(/^[+-]\d+\.\d\d%$/);

    // The contract brings half a percent more than the coin costs.
    const now = page.getByTestId(ids.gapNow);
    await expect(now).toHaveText(/0\.(4|5)\d\d% · the bot would buy now$/);
    await page.getByTestId(ids.gapLimit).fill('2');
    // A gap of about 0.5% is under the limit of 2%, so the same form now says that the bot would
    // wait.
    await expect(now).toHaveText(/the bot would wait$/);

    await page.getByTestId(ids.invest).fill('299');
    await expect(page.getByText('The amount is too low. Minimum: 300 USDT')).toBeVisible();
    await page.getByTestId(ids.invest).fill('3000');
    // An empty limit is not taken as 0: the form asks for a number, and no call goes out.
    await page.getByTestId(ids.gapLimit).fill('');
    await submit(page).click();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('such as -0.1');
    expect(await callsOf(sandbox, createCall('fsa'))).toBe(0);

    await page.getByTestId(ids.gapLimit).fill('0');
    await submit(page).dblclick();
    await expect(cardsOf(page)).toHaveCount(1);
    await expect(cardsOf(page)).toContainText('3,000');
    // The count is read once and not retried, so it has to come after the card has appeared.
    expect(await callsOf(sandbox, createCall('fsa'))).toBe(1);
  });

  test('is margined in its coin, and paid with another stable coin', async ({ page, sandbox }) => {
    await signInToForm(page, sandbox, 'ETH');
    await page.getByRole('tab', { name: 'Coin-margined' }).click();
    // A form that was opened for one coin keeps it.
    await expect(page.getByTestId(ids.coin)).toHaveText('ETH');
    // The contract size follows the coin: $10 for ETH and $100 for BTC, so switching there and
    // back shows that the text is kept up to date.
    await expect(page.getByText('whole contracts of $10 each')).toBeVisible();
    await page.getByTestId(ids.coin).click();
    await choice(page, 'BTC').click();
    await expect(page.getByText('whole contracts of $100 each')).toBeVisible();
    await page.getByTestId(ids.coin).click();
    await choice(page, 'ETH').click();
    await page.getByTestId(ids.investCoin).click();
    await page.getByTestId(ids.stableCoin('USDC')).click();
    await expect(page.getByTestId(ids.investCoin)).toHaveText('USDC');
    // The minimum of 300 USDT in the test above does not hold here, and 150 is accepted.
    await page.getByTestId(ids.invest).fill('150');
    await submit(page).click();
    await expect(cardsOf(page)).toContainText('ETH/USDC');
    await expect(cardsOf(page)).toContainText('150');
  });
});
