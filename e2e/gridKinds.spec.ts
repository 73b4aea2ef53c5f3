/*
 * Each entry of a table describes a kind of bot, and one shared test takes it through its whole
 * life: start in the app, a dip in the price, stop, and a comparison of the money. What the bot
 * takes and gives back is read from the sandbox's balance service, not from the page. A last test
 * changes the strategy settings that the app loads and checks which coin the bot then begins with.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { gridIds } from '@/features/grid/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { inputIds } from '@/ui/inputs/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { cardsOf } from './grids';

const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1' };
/**
 * The price at the start and again at the stop. The final sum values bitcoins at it, so the price
 * has to be back here before the bot is stopped.
 */
const PRICE = 60_000;
const SAVINGS = { USD: 10_000, BTC: 1 };
type Coin = keyof typeof SAVINGS;

const setPrice = (sandbox: TestSandbox, price: number) =>
  sandbox.command('prices', { symbol: 'BTC/USD', price: String(price) });

const submit = (page: Page) => page.getByTestId(createBotIds.submit).click();
/**
 * The keys become part of the test ids, so they must match the names of the form's fields. They
 * are filled in the order in which they are written.
 */
const fillIn = async (page: Page, fields: Partial<Record<'bottom' | 'top' | 'count' | 'invest', string>>) => {
  for (const [name, text] of Object.entries(fields)) await page.getByTestId(`grid-form-${name}`).fill(text);
};

interface Kind {
  name: string;
  line: string;
  /** Amounts that go from the available balance into the bot. */
  takes: Record<Coin, number>;
  /**
   * Runs on the opened form and leaves it ready to send; the shared test presses submit itself.
   */
  setUp: (page: Page) => Promise<void>;
  /** Whether the bot's first trade is announced. */
  buysFirst?: boolean;
  /** Text on the bot's card. */
  card: string;
}

const KINDS: Kind[] = [
  {
    name: 'an infinity grid',
    line: 'InfinityGridBot',
    takes: { USD: 2000, BTC: 0 },
    async setUp(page) {
      await page.getByTestId(gridIds.copyToManual).click();
      await expect(page.getByTestId(gridIds.profit)).toHaveValue('0.6');
      // A share of the dollars stays the same sum when the bitcoins pay, too.
      await page.getByTestId(inputIds.slider).press('End');
      // The second choice is taken and then the first again, so the form ends as it began and the
      // bot takes dollars only. The sum must be 10,000 both times.
      for (const side of [1, 0]) {
        await page.getByTestId(gridIds.side).click();
        await page.getByRole('radio').nth(side).click();
        await page.getByTestId(overlayIds.action(1)).click();
        // The choice has to be closed before the amount is read, or the old value could pass the
        // check.
        await expect(page.getByRole('radio')).toHaveCount(0);
        await expect(page.getByTestId(gridIds.invest)).toHaveValue('10000');
      }
      // An amount of 100 is too small and must raise the alert; 2,000 must clear it again before
      // submit.
      await fillIn(page, { bottom: '50000', invest: '100' });
      await expect(page.getByRole('alert')).toHaveText(/^Invest at least/);
      await fillIn(page, { invest: '2000' });
      await expect(page.getByRole('alert')).toHaveCount(0);
    },
    buysFirst: true,
    card: 'Lower price',
  },
  {
    name: 'a reverse grid',
    line: 'ReverseGridBot',
    takes: { USD: 0, BTC: 0.2 },
    // Both test prices, 60,000 and 58,000, lie within 50,000 to 62,000, so the dip moves inside
    // the grid's range.
    setUp: (page) => fillIn(page, { bottom: '50000', top: '62000', count: '13', invest: '0.2' }),
    card: '0.2',
  },
  {
    name: 'a moon bot',
    line: 'top-BitcoinMoon',
    takes: { USD: 3000, BTC: 0 },
    setUp: (page) => fillIn(page, { invest: '3000' }),
    card: 'mBTC/USD',
  },
];

for (const { name, line, takes, setUp, buysFirst, card: text } of KINDS) {
  test(`${name} starts, trades, and gives back what it took`, { tag: '@grid-kinds' }, async ({ page, sandbox }) => {
    await setPrice(sandbox, PRICE);
    const balances = Object.fromEntries(Object.entries(SAVINGS).map(([coin, amount]) => [coin, String(amount)]));
    const { accessToken } = await sandbox.command('accounts', { ...ANN, balances });
    // Reads what the account has outside its bots. A coin that isn't listed counts as 0.
    const free = async (coin: string): Promise<number> => {
      const path = `${servicePath('balanceApiHost')}/full_balance/`;
      const { data } = await call(sandbox, path, { method: 'GET', headers: bearer(accessToken) });
      return Number(data.asset_exclude_bot.currencies[coin]?.total ?? 0);
    };
    const before = await sandbox.totals();

    await signIn(page, ANN);
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    await page.getByTestId(botIds.create).click();
    await page.getByTestId(createBotIds.line(line)).click();
    await setUp(page);
    await submit(page);
    // At 60,000, 2,000 dollars buy at most about 0.033 BTC, so the amount has to begin with 0.0.
    if (buysFirst) await expect(page.getByTestId(overlayIds.money)).toContainText(/buys 0\.0\d+ BTC/);
    await page.getByTestId(overlayIds.action(1)).click();
    const card = cardsOf(page);
    await expect(card).toContainText(text);
    // Waits until this mark is gone from the card, so that the balances are read after the start
    // is through.
    await expect(card.getByTestId(botIds.work)).toHaveCount(0);
    // For the infinity grid this means 10,000 − 2,000 = 8,000 USD free, and still 1 BTC.
    for (const coin of ['USD', 'BTC'] as const) {
      expect(await free(coin)).toBeCloseTo(SAVINGS[coin] - takes[coin], 6);
    }

    await setPrice(sandbox, 58_000);
    await setPrice(sandbox, PRICE);
    await card.getByTestId(botIds.stop).click();
    await page.getByTestId(botIds.coins(true)).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(card).toHaveCount(0);
    // All money is back in the coin that the bot earns. The bot's trades have cost a little, or earned it.
    const worth = (await free('USD')) + PRICE * (await free('BTC'));
    const all = SAVINGS.USD + PRICE * SAVINGS.BTC;
    // The savings are worth 10,000 + 60,000 = 70,000 dollars, so up to 140 may be gained or lost.
    expect(Math.abs(worth / all - 1)).toBeLessThan(0.002);
    const change = async (coin: Coin) => Math.abs((await free(coin)) / SAVINGS[coin] - 1);
    // A bot that took dollars earns dollars and must leave the bitcoins alone; the reverse grid,
    // whose `takes.USD` is 0, goes the other way round. The coin left alone may differ by 0.01%,
    // the earned one by 2%.
    const [kept, earned] = takes.USD ? (['BTC', 'USD'] as const) : (['USD', 'BTC'] as const);
    expect(await change(kept)).toBeLessThan(0.0001);
    expect(await change(earned)).toBeLessThan(0.02);
    expect(await sandbox.totals()).toEqual(before);
  });
}

test('a moon bot begins with USDT where it has no strategy for USD', { tag: '@grid-kinds' }, async ({
  page,
  sandbox,
}) => {
  await sandbox.command('accounts', { ...ANN, balances: { USDT: '10000' } });
  // The answer has no moon strategy at all, and so none for USD. It has to be in place before the
  // app loads its settings.
  await page.route('**/zorvik_strategy_param.json*', (route) => route.fulfill({ json: { moon: {} } }));
  await signIn(page, ANN);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('top-BitcoinMoon')).click();
  await fillIn(page, { invest: '1000' });
  await expect(page.getByTestId(gridIds.side)).toHaveCount(0);
  await submit(page);
  await expect(page.getByTestId(overlayIds.money)).toContainText('USDT');
});
