/*
 * Takes grid bots from the catalogue to a running card, and checks that a bot is created once or
 * not at all. Helpers open the form and fill it with known figures; pressing submit opens a
 * question, and the request goes out with the answer to it. The tests then disturb that path by a
 * double press, a refusal, a lost answer or a cut connection, and count the calls that reached the
 * service. Others look at the catalogue, the messages beside fields and the choice of a pair.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { strategyIds } from '@/features/grid/strategies/testIds';
import { gridIds } from '@/features/grid/testIds';
import { pickerIds } from '@/features/markets/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';
import { cardsOf } from './grids';

/**
 * Used both to make this request fail and to count how often it was sent, so the two can't drift
 * apart.
 */
const CREATE = `${servicePath('tradeServiceHost')}/orders/grid_v4/`;
const LIST = `${servicePath('tradeServiceHost')}/orders/v2/`;

async function openForm(page: Page, line = 'GridTradingBot'): Promise<void> {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  // This element stands for a list without bots. Seeing it first makes the single card found later
  // proof of a new bot.
  await expect(page.getByTestId(botIds.first)).toBeVisible();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line(line)).click();
  // The form is ready once its proposal is there. Tests that type only an amount take the other
  // values from it.
  await expect(page.getByTestId(gridIds.proposal)).toBeVisible();
}

/**
 * Fields that aren't given keep what they have, so a test can spoil or mend a few of them. The
 * names are part of the fields' test ids and have to match them.
 */
async function fillIn(page: Page, fields: Partial<Record<'bottom' | 'top' | 'count' | 'invest', string>>) {
  for (const [name, text] of Object.entries(fields)) await page.getByTestId(`grid-form-${name}`).fill(text);
}

/** Fills in a grid around the price of BTC/USD. */
async function fillByHand(page: Page, sandbox: TestSandbox): Promise<void> {
  // The price is fixed before the form is filled, and lies in the middle between 50000 and 70000.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
  await page.getByRole('tab', { name: 'Set up by hand' }).click();
  await fillIn(page, { bottom: '50000', top: '70000', count: '21', invest: '2000' });
}

/**
 * Sends nothing by itself: the bot is requested when the question that opens is answered with its
 * second action.
 */
const submit = (page: Page) => page.getByTestId(createBotIds.submit).click();

test('the catalogue shows all groups at once, and where people learn about bots', { tag: '@grid-bot' }, async ({
  page,
}) => {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.menu).click();
  await page.getByTestId(botIds.operation('join_group')).click();
  await expect(page.getByText('Join the Discord group')).toBeVisible();
  // Choosing an entry closed the menu along with the page, so it has to be opened again after each
  // way back.
  await page.goBack();
  await page.getByTestId(createBotIds.menu).click();
  await page.getByTestId(botIds.operation('suggested')).click();
  await expect(page.getByTestId(strategyIds.row('BTC/USDT')).first()).toContainText(/BTC\/USDT[\d,.]+[+-][\d,.]+%/);
  await expect(page.getByText('Large coins')).toBeVisible();
  await page.getByTestId(strategyIds.tab('tutorial')).click();
  await expect(page.getByTestId(strategyIds.category('all'))).toBeVisible();
  await page.goBack();
  await page.getByTestId(createBotIds.menu).click();
  await page.getByTestId(botIds.operation('InfinityGridBot')).click();
  await expect(page.getByTestId(gridIds.proposal)).toBeVisible();
});

test.describe('a new grid', { tag: '@grid-bot' }, () => {
  test('goes from the catalogue to a running card, once however often it is pressed', async ({ page, sandbox }) => {
    await openForm(page);
    // The range and the count come from the proposal, so the checks below test their form and not
    // their values.
    await fillIn(page, { invest: '1000' });
    await submit(page);
    await expect(page.getByTestId(overlayIds.leaves)).toHaveText('1,000 USD');
    await expect(page.getByTestId(overlayIds.fact('range'))).toHaveText(/[\d,.]+ – [\d,.]+$/);
    await expect(page.getByTestId(overlayIds.fact('count'))).toHaveText(/\d+ \(\d+ grids\)$/);
    await expect(page.getByTestId(gridIds.funds)).toHaveText(/^BTC [\d.]+%USD [\d.]+%$/);
    // The second press may come before the first has been answered. The count of calls shows
    // whether it did any harm, as one card might hide a second request.
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(cardsOf(page)).toHaveCount(1);
    await expect(cardsOf(page)).toContainText('1,000');
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('tells each mistake beside its field, and is mended there', async ({ page, sandbox }) => {
    await openForm(page);
    await fillByHand(page, sandbox);
    // Three mistakes at once: 80000 is above the upper price of 70000, 1000 is over the limit of
    // 250, and the amount is one cent more than the 25000 accepted further down.
    await fillIn(page, { bottom: '80000', count: '1000', invest: '25000.01' });
    await expect(page.getByText('The lower price must be below the upper one.')).toBeVisible();
    await expect(page.getByText('The bot can have 2 to 250 prices.')).toBeVisible();
    await expect(page.getByText('Your balance is too low.')).toBeVisible();
    // Pressing with mistakes left has to bring a message and no question; the count at the end
    // confirms that no request went out.
    await submit(page);
    await expect(page.getByTestId(overlayIds.toast)).toBeVisible();
    // Mends the first two fields and swaps one mistake for another: 1 USD is too little to share
    // among the orders of 21 prices.
    await fillIn(page, { bottom: '50000', count: '21', invest: '1' });
    await expect(page.getByText(/^The order value is too low. Minimum: [\d.,]+ USD$/)).toBeVisible();
    await fillIn(page, { invest: '25000' });
    await expect(page.getByRole('alert')).toHaveCount(0);
    expect(await callsOf(sandbox, CREATE)).toBe(0);
  });

  test('says what its stops would win and lose, and how far its backtest can be trusted', async ({
    page,
    sandbox,
    shot,
  }) => {
    await openForm(page);
    await expect(page.getByTestId(gridIds.proposal)).toContainText(/Annualized from \d+ days/);
    await shot('grid-suggested');
    await fillByHand(page, sandbox);
    await page.getByTestId(gridIds.advanced).click();
    await page.getByTestId(gridIds.stopLoss).fill('48000');
    await page.getByTestId(gridIds.takeProfit).fill('72000');
    // A rough check, with even steps of 1000 and the same amount of coin at each: 2000 USD buys
    // coins at 60000 for the upper half and at 50000 to 59000 for the lower. At 48000 that leaves
    // a loss of about 323 USD, or 16%.
    await expect(page.getByText(/the bot ends with a loss of about 3\d\d USD \(1\d\.?\d*%\)/)).toBeVisible();
    // Reckoned in the same way, the coins of the upper half are sold at 61000 to 70000 before
    // 72000 is reached, which gains about 96 USD, or 4.8%.
    await expect(page.getByText(/the bot ends with a gain of about \d\d(\.\d+)? USD \(4\.?\d*%\)/)).toBeVisible();
    await shot('grid-stops');
    await page.getByText('Both coins', { exact: true }).click();
    // With both coins the amount is counted in BTC, so the minimum has to be named in BTC as well.
    await fillIn(page, { invest: '0.000001' });
    await expect(page.getByText(/^The amount is too low. Minimum: 0.000\d+ BTC$/)).toBeVisible();
    await fillIn(page, { invest: '0.001' });
    await shot('grid-both-coins');
  });

  test('shows why the exchange refuses it, and can be sent again', async ({ page, sandbox }) => {
    await openForm(page);
    await fillByHand(page, sandbox);
    // Refuses a single request, so that the second try with the same form can succeed.
    await sandbox.command('faults', { method: 'POST', path: CREATE, kind: 'refuse', code: -33, times: 1 });
    await submit(page);
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(overlayIds.toast)).toHaveText(/still being created/);
    // The question has to be gone after a refusal. The form beneath keeps its values and can be
    // submitted again as it is.
    await expect(page.getByTestId(overlayIds.money)).toHaveCount(0);
    await submit(page);
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(cardsOf(page)).toHaveCount(1);
  });

  test('is there once after a lost answer, in the list that opens in place of the form', async ({
    page,
    sandbox,
    expectError,
    shot,
  }) => {
    expectError(/Failed to load resource/);
    await openForm(page);
    await fillByHand(page, sandbox);
    // The bot is created although the app hears nothing of it, so sending again would make a
    // second one.
    await sandbox.command('faults', { method: 'POST', path: CREATE, kind: 'lose', times: 1 });
    // The list isn't there for a while either: it must not look as if there were no bot.
    const showList = await holdAnswers(page, LIST);
    await submit(page);
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText("can't tell if your bot started");
    await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
    await expect(page.getByText('This list may be out of date')).toBeInViewport();
    // While the answers are held back, the list must warn that it may be out of date and not claim
    // that there are no bots.
    await expect(page.getByTestId(botIds.first)).toHaveCount(0);
    await shot('bots-outdated');
    // Lets the held answers through, and the bot that was created has to appear without another
    // press.
    showList();
    await expect(cardsOf(page)).toHaveCount(1);
    await expect(page.getByTestId(createBotIds.submit)).toHaveCount(0);
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('is not sent without a connection, and starts by the same button once there is one', async ({
    page,
    context,
    sandbox,
    expectError,
  }) => {
    expectError(/ERR_INTERNET_DISCONNECTED|Failed to load resource/);
    await openForm(page);
    await fillByHand(page, sandbox);
    await submit(page);
    const start = page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));
    // The connection is cut only once the button can be pressed, so the question is fully ready by
    // then.
    await expect(start).toBeEnabled();
    // Cuts off the browser alone. The sandbox can still be asked from the test.
    await context.setOffline(true);
    await start.click();
    await expect(page.getByTestId(overlayIds.toast).last()).toContainText('Check your connection');
    // After a lost answer a dialog says that the outcome is unknown. Here the request never left,
    // so a plain message has to do, and the question stays open for another try.
    await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
    await expect(page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(0))).toBeEnabled();
    await context.setOffline(false);
    await start.click();
    await expect(cardsOf(page)).toHaveCount(1);
    // The press made offline must not be sent later on its own, which would show here as a second
    // call.
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('grows bitcoins on ETH/BTC by the back-test of half a year, until another pair is chosen', async ({ page }) => {
    await openForm(page, 'ETH_BTCGridBot');
    await expect(page.getByTestId(createBotIds.pair)).toContainText('ETH/BTC');
    // This line of the catalogue brings its own pair and a period of 180 days; the step below
    // shows that they belong together.
    await expect(page.getByTestId(gridIds.period(180))).toHaveAttribute('aria-selected', 'true');
    await page.getByTestId(createBotIds.pair).click();
    await page.getByTestId(pickerIds.row('SOL/USD')).click();
    await expect(page.getByTestId(createBotIds.pair)).toContainText('SOL/USD');
    // Another pair ends the special case, and the period returns to 7 days.
    await expect(page.getByTestId(gridIds.period(7))).toHaveAttribute('aria-selected', 'true');
    // One step back has to lead to the catalogue. Choosing a pair must not leave an extra page in
    // between.
    await page.goBack();
    await expect(page.getByTestId(createBotIds.line('StopLimit'))).toBeInViewport();
  });
});
