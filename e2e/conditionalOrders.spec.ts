/*
 * Places stop limits, smart trades and trailing orders through their forms, then moves the price
 * of the sandbox exchange and checks what the orders do. Most tests begin with start, which gives
 * Ann known balances and returns the means to move the price and read her coins. Since the prices
 * are chosen, the expected balances can be worked out, with some room for fees. Many tests end by
 * comparing the totals of the exchange with those at the start, so a coin that is lost or made up
 * anywhere shows.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { conditionalIds as ids } from '@/features/conditional-orders/testIds';
import { searchIds } from '@/features/markets/testIds';
import { twapIds } from '@/features/twap/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';
import { ANN, balancesOf, cardsOf, openBots } from './grids';

const SAVINGS = { USD: '10000', BTC: '1' };
/** Time in which the exchange acts on a new price, as a user who waits on the page sees it (ms). */
const A_WHILE = 3000;

const submit = (page: Page) => page.getByTestId(createBotIds.submit);

/** Signs Ann in, at a price of 60,000 USD. */
async function start(page: Page, sandbox: TestSandbox, advance: (ms: number) => Promise<void>) {
  // Returns only after the exchange has had time to act, so a balance read next already reflects
  // the new price.
  const hold = async (price: number) => {
    await sandbox.command('prices', { symbol: 'BTC/USD', price: String(price) });
    await advance(A_WHILE);
  };
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: SAVINGS });
  // Taken after Ann's account exists, or her own balances would count as coins from nowhere.
  const sums = await sandbox.totals();
  await signIn(page, ANN);
  await openBots(page);
  return {
    hold,
    has: balancesOf(sandbox, accessToken),
    /** Expects that no coin came from nowhere, and that none was lost. */
    addsUp: async () => expect(await sandbox.totals()).toEqual(sums),
  };
}

async function openForm(page: Page, line: string): Promise<void> {
  await page.getByTestId(botIds.create).first().click();
  await page.getByTestId(createBotIds.line(line)).first().click();
}

async function fill(page: Page, fields: Readonly<Record<string, string>>): Promise<void> {
  // Fills the named fields and leaves the others alone, so a later call can correct one value of a
  // form.
  for (const [name, value] of Object.entries(fields)) await page.getByTestId(ids.field(name)).fill(value);
}

async function openHistory(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.history).click();
}

test('a stop limit fires once, when the price falls to its trigger', { tag: '@conditional-orders' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const { hold, has, addsUp } = await start(page, sandbox, advance);
  await openForm(page, 'StopLimit');
  await page.getByRole('tab', { name: 'Sell' }).click();
  // The sale asks for more than the trigger price: when BTC falls to 57,000, nobody pays 57,100,
  // and the order would wait for a rise.
  await fill(page, { trigger: '57000', price: '57100', amount: '0.5' });
  await expect(page.getByTestId(ids.plan)).toContainText(
    "At 57,000 USD that can't happen yet: the order waits until BTC is at 57,100 USD. It may never be filled.",
  );
  await shot('stop-limit-waits');
  await fill(page, { price: '56900' });
  await expect(page.getByTestId(ids.plan)).toContainText('Starts when BTC falls to 57,000 USD');
  await expect(page.getByTestId(ids.plan)).toContainText('If BTC has dropped below 56,900 USD by then');
  await shot('stop-limit-form');

  // The price has passed the trigger before the press: nothing is sent, and the form says why.
  await hold(56_000);
  await expect(page.getByRole('alert')).toHaveText(/^BTC has already fallen to 57,000 USD/);
  await submit(page).click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText('already fallen');
  // The form itself must hold the order back: no request may have reached the exchange.
  expect((await sandbox.requests()).filter(({ path }) => path.includes('stop_limit_pro'))).toEqual([]);
  await hold(60_000);
  await expect(page.getByRole('alert')).toHaveCount(0);
  await submit(page).click();

  await expect(page.getByTestId(ids.status)).toHaveText('Not reached');
  await shot('stop-limit-card');
  // Half of the one BTC is set aside as soon as the order is placed, long before it is sold.
  expect(await has('BTC')).toBe(0.5);
  // Between the limit of 56,900 and the trigger of 57,000, so the order starts and can be filled
  // at once: 0.5 * 56,950 = 28,475 USD before the fee.
  await hold(56_950);
  await expect(cardsOf(page)).toHaveCount(0);
  await openHistory(page);
  await expect(page.getByTestId(ids.filled)).toHaveText('0.5 (100%)');
  await expect(page.getByTestId(ids.average)).toContainText(/56,9\d\d\.\d\d/);
  await expect(page.getByTestId(ids.total)).toContainText(/28,4\d\d/);
  await expect(page.getByText('Total before the fee')).toBeVisible();
  await shot('stop-limit-finished');
  await expect(page.getByTestId(botIds.ended)).toHaveText('Completed');
  const sold = await has('USD');
  expect(sold).toBeGreaterThan(38_000);
  // Rises above the trigger and falls through it again. An order that was still alive would sell
  // the other half.
  for (const price of [61_000, 56_950]) await hold(price);
  expect([await has('USD'), await has('BTC')]).toEqual([sold, 0.5]);
  await addsUp();
});

test('a stop limit at the price of now is placed at once, as its form says', { tag: '@conditional-orders' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const { hold, has, addsUp } = await start(page, sandbox, advance);
  await openForm(page, 'StopLimit');
  await page.getByRole('tab', { name: 'Sell' }).click();
  await fill(page, { price: '59900', amount: '0.5' });
  await page.getByText('Current', { exact: true }).first().click();
  await expect(page.getByTestId(ids.field('trigger'))).toHaveValue('60000');
  await expect(page.getByTestId(ids.plan)).toContainText('The price is there already: the order is placed at once.');
  await expect(page.getByTestId(ids.plan)).toContainText('Then it sells 0.5 BTC at 59,900 USD or more per coin.');
  await shot('stop-limit-at-once');
  // The price moves on while the user reads: an order that couldn't be filled before may be filled now.
  await fill(page, { price: '60002' });
  await expect(page.getByTestId(ids.plan)).toContainText("At 60,000 USD that can't happen yet");
  // Above the limit of 60,002, so the sale can be filled now, and the warning must go without a
  // change to the form.
  await hold(60_010);
  await expect(page.getByTestId(ids.plan)).toContainText('placed at once');
  await expect(page.getByTestId(ids.plan)).not.toContainText("can't happen yet");
  await submit(page).click();
  await advance(A_WHILE);
  // At 60,002 or more, half a coin brings at least 30,001 USD, on top of the 10,000 there were.
  // The bound leaves ample room for the fee.
  await expect.poll(() => has('USD')).toBeGreaterThan(39_000);
  await addsUp();
});

test('a smart trade that is too large for the market can become many small orders', {
  tag: '@conditional-orders',
}, async ({ page, sandbox }) => {
  await sandbox.command('accounts', { ...ANN, balances: { USDT: '900000' } });
  await signIn(page, ANN);
  await openBots(page);
  await openForm(page, 'SmartTrade');
  await page.getByTestId(createBotIds.pair).click();
  await page.getByTestId(headerIds.search).click();
  await page.getByTestId(headerIds.searchField).fill('BAT');
  await page.getByTestId(searchIds.found('BAT/USDT')).click();
  await page.getByRole('tab', { name: 'Buy now' }).click();
  await fill(page, { invest: '600000', trailing: '10' });
  await submit(page).click();
  // The answer to the press is a question. This choice leads on to the form for many small orders,
  // with its number of orders filled in.
  await page.getByTestId(overlayIds.action(1)).last().click();
  await expect(page.getByTestId(twapIds.field('times'))).toHaveValue('20');
});

test('one smart trade takes its profit, another ends at its stop', { tag: '@conditional-orders' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const { hold, has, addsUp } = await start(page, sandbox, advance);
  const begin = async () => {
    await openForm(page, 'SmartTrade');
    // The take-profit trigger equals the buy price at first, which would earn nothing and must be
    // refused.
    await fill(page, { price: '59000', amount: '0.1', trigger: '59000', stopLoss: '55000' });
    await expect(page.getByRole('alert')).toHaveText('The take-profit price must be above the buy price.');
    await fill(page, { trigger: '65000' });
    await shot('smart-trade-form');
    await submit(page).click();
    await expect(page.getByTestId(ids.price('buy'))).toBeVisible();
    // The order sets aside 0.1 * 59,000 = 5,900 USD. That leaves 4,100 in the first round and,
    // with the profit of that round, about 4,700 in the second.
    expect(await has('USD')).toBeLessThan(4750);
    await hold(58_900);
    await expect(page.getByTestId(ids.bought)).toBeVisible();
    await shot('smart-trade-card');
  };
  await begin();
  await hold(65_100);
  await expect(cardsOf(page)).toHaveCount(0);
  // Bought at 59,000 or less and sold at about 65,000, 0.1 BTC earns around 600 USD, less the
  // fees.
  expect(await has('USD')).toBeGreaterThan(10_550);
  // Back above the buy price, so that the second trade has to wait for its buy as the first one
  // did.
  await hold(60_000);
  await begin();
  await hold(54_900);
  await expect(cardsOf(page)).toHaveCount(0);
  await openHistory(page);
  await expect(page.getByTestId(botIds.ended)).toHaveText(['Stop-loss reached', 'Take-profit reached']);
  await expect(page.getByTestId(ids.sold)).toHaveCount(2);
  await shot('smart-trade-history');
  // The stop costs about 0.1 * 4,000 = 400 USD of the earlier 10,600, which leaves some 10,200.
  // The history lists the later trade first.
  expect(await has('USD')).toBeLessThan(10_250);
  await addsUp();
});

test('a trailing buy waits for the turn', { tag: '@conditional-orders' }, async ({ page, sandbox, advance, shot }) => {
  const { hold, has, addsUp } = await start(page, sandbox, advance);
  await openForm(page, 'TrailingBuy');
  await fill(page, { trigger: '61000', trailing: '5', invest: '6000' });
  await expect(page.getByTestId(ids.plan)).toContainText('The price is there already');
  await fill(page, { trigger: '58000' });
  await expect(page.getByTestId(ids.plan)).toContainText('When BTC falls to 58,000 USD');
  await shot('trailing-buy-form');
  await submit(page).click();
  await expect(page.getByTestId(ids.price('trigger'))).toBeVisible();
  await hold(57_000);
  await hold(50_000);
  // The lowest price was 50,000, and 5% above that is 52,500. At 52,000 the turn isn't large
  // enough yet.
  await hold(52_000);
  await expect(cardsOf(page)).toHaveCount(1);
  await shot('trailing-buy-card');
  expect(await has('BTC')).toBe(1);
  // Past 52,500, so it buys: 6,000 / 52,600 is about 0.114 BTC, on top of the one she has.
  await hold(52_600);
  await expect(cardsOf(page)).toHaveCount(0);
  expect(await has('BTC')).toBeGreaterThan(1.11);
  await addsUp();
});

test('a canceled order gives everything back, and a trailing sale offers to sell', {
  tag: '@conditional-orders',
}, async ({ page, sandbox, advance, shot }) => {
  const { hold, has, addsUp } = await start(page, sandbox, advance);
  await openForm(page, 'StopLimit');
  await fill(page, { trigger: '62000', price: '62100', amount: '0.1' });
  // Set up before the press: the exchange takes the order, but the page doesn't hear of it until
  // letGo is called.
  const letGo = await holdAnswers(page, `${servicePath('tradeServiceHost')}/orders/stop_limit_pro`);
  await submit(page).click();
  // 0.1 * 62,100 = 6,210 USD are set aside at the limit price, which leaves 3,790.
  await expect.poll(() => has('USD')).toBe(3790);
  await advance(A_WHILE);
  // Money that the order sets aside doesn't read as missing while the answer is on its way.
  await expect(page.getByRole('alert')).toHaveCount(0);
  letGo();
  await expect(cardsOf(page)).toHaveCount(1);
  await page.getByTestId(botIds.stop).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await advance(A_WHILE);
  await expect(cardsOf(page)).toHaveCount(0);
  // Between the trigger of 62,000 and the limit of 62,100: an order that had survived the
  // cancelling would buy here.
  await hold(62_050);
  expect([await has('USD'), await has('BTC')]).toEqual([10_000, 1]);

  await openForm(page, 'TrailingSell');
  // A user who groups thousands with a point would sell at once, without a question: the plan names the trigger in use.
  await fill(page, { trigger: '70.000', trailing: '5', invest: '1' });
  // The field reads 70.000 as 70. Against a price of 62,050 that is 99.88% lower, and the plan
  // cuts the figure off instead of rounding it up.
  await expect(page.getByTestId(ids.plan)).toContainText('the trigger is 70 USD, 99.8% below the price.');
  await fill(page, { trigger: '70000' });
  // A turn right at the trigger sells 5% below it: 70,000 * 0.95 = 66,500 USD for one coin.
  await expect(page.getByTestId(ids.plan)).toContainText('If the price turns at once, you get about 66,500 USD.');
  await submit(page).click();
  await expect(cardsOf(page)).toHaveCount(1);
  await page.getByTestId(botIds.more).click();
  await page.getByTestId(botIds.operation('about')).click();
  await expect(page.getByText('Trailing Sell', { exact: true }).last()).toBeVisible();
  await shot('trailing-sell-about');
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(botIds.stop).click();
  // Asks for the coin to be sold as the order stops, instead of given back: no BTC is left, and
  // about 62,000 USD come on top of the 10,000.
  await page.getByTestId(botIds.coins(true)).click();
  await shot('trailing-sell-stop');
  await page.getByTestId(overlayIds.action(1)).click();
  await advance(A_WHILE);
  await expect(cardsOf(page)).toHaveCount(0);
  expect(await has('BTC')).toBe(0);
  expect(await has('USD')).toBeGreaterThan(71_000);
  await addsUp();
});
