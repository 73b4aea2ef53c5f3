/*
 * Checks that the app gets from its start view to its tabs under good and bad conditions. Most of
 * the bad ones are made by answering the requests of the page in place of the server: files are
 * missing, answers make no sense, or nothing comes back. Others spoil what the browser has stored.
 * `expectTabs` is the common measure of success, while further tests look at the size of the
 * scripts, the zoom of the page and screens whose scripts come late.
 */
import type { Page, Route } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { marketIds } from '@/features/markets/testIds';
import { listIds } from '@/ui/lists/testIds';
import { expect, test } from './fixtures';

const TABS = ['ZORVIK', 'MARKET', 'TRADE', 'BUY_SELL', 'ACCOUNT'];

const isConfiguration = ({ pathname }: URL) => pathname.endsWith('.json');
/**
 * The page itself and the files under /_expo/ and /assets/ are left out, since the app could not
 * even start without them. Whatever else is asked for counts as a call, configuration files
 * included.
 */
const isCall = ({ pathname }: URL) => pathname !== '/' && !/^\/(_expo|assets)\//.test(pathname);

/** Scripts that a screen needs beside its own. Its own may come alone: it must not run before the others are there. */
const LATE = { 'the market data': /\/first-/, 'what it shares with others': /\/shared-/ };

async function expectTabs(page: Page): Promise<void> {
  await expect(page.getByTestId(navigationIds.tab('ZORVIK'))).toBeVisible();
  await expect(page.getByTestId(navigationIds.start)).toHaveCount(0);
}

test.describe('start', { tag: '@start' }, () => {
  for (const theme of ['light', 'dark'] as const) {
    // The group is there for `test.use`, which holds for a whole group: without it both themes
    // would be set for the same tests.
    test.describe(() => {
      test.use({ theme });
      test(`the start view gives way to five tabs, ${theme}`, async ({ page, shot }) => {
        await page.goto('/');
        await expectTabs(page);
        for (const name of TABS) {
          const tab = page.getByTestId(navigationIds.tab(name));
          await tab.click();
          await expect(tab).toHaveAttribute('aria-selected', 'true');
          await shot(`tab-${name}-${theme}`);
        }
      });
    });
  }

  test('after a restart the app opens the tab on which the user signed in', async ({ page }) => {
    // This runs before the scripts of the page, so the name is stored when the app first looks for
    // it.
    await page.addInitScript(() => localStorage.setItem('BACK_ROUTER_NAME', 'MARKET'));
    await page.goto('/');
    await expect(page.getByTestId(navigationIds.tab('MARKET'))).toHaveAttribute('aria-selected', 'true');
  });

  test('the start script stays small', async ({ request }) => {
    const page = await (await request.get('/')).text();
    const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path = '']) => path);
    // Sizes are in bytes, and only scripts named in the page itself count, not those that a screen
    // loads later.
    const sizes = await Promise.all(scripts.map(async (path) => (await (await request.get(path)).body()).length));
    expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(1_350_000);
  });

  test('fields enlarge the page on no iPhone or iPad, and fingers can everywhere', async ({ page }) => {
    // An iPad can give the platform of a Mac, so only the touch points tell 'MacIntel' with 5 from
    // 'MacIntel' with 0.
    const devices: [name: string, platform: string, touchPoints: number, isKept: boolean][] = [
      ['iPhone', 'iPhone', 5, true],
      ['iPad', 'MacIntel', 5, true],
      ['Mac', 'MacIntel', 0, false],
      ['Android', 'Linux armv81', 5, false],
      ['Windows with a touch screen', 'Win32', 10, false],
    ];
    for (const [name, platform, maxTouchPoints, isKept] of devices) {
      await page.addInitScript(
        (device) => {
          // Scripts added in earlier rounds run again on each visit. The property must stay
          // configurable, or defining it a second time would throw.
          for (const [key, value] of Object.entries(device))
            Object.defineProperty(navigator, key, { value, configurable: true });
        },
        { platform, maxTouchPoints },
      );
      await page.goto('/');
      await expectTabs(page);
      const tag = await page.locator('meta[name="viewport"]').getAttribute('content');
      // The name stands on both sides so that a failure tells which device it was.
      expect([name, /, maximum-scale=1$/.test(tag ?? '')]).toEqual([name, isKept]);
    }
  });

  for (const [what, scripts] of Object.entries(LATE)) {
    test(`a screen waits for ${what}, and tries again what could not be loaded`, async ({ page, expectError }) => {
      expectError(/Failed to load resource/);
      // The route looks this variable up for each request, so a new function put here later
      // changes the answers without a new route.
      let answer = (route: Route) => route.abort('connectionrefused');
      await page.route(scripts, (route) => answer(route));
      await page.goto('/');
      await page.getByTestId(navigationIds.tab('MARKET')).click();
      // The home page waits for the same scripts, and has such a button, too.
      const retry = page.getByTestId(listIds.retry).last();
      await expect(retry).toBeVisible();
      // The resolver is brought out of the promise so that the test decides when scripts arrive.
      // Until `open` is called the requests hang, which leaves time to see the progress bar.
      let open = () => {};
      const held = new Promise<void>((resolve) => {
        open = resolve;
      });
      answer = async (route) => {
        await held;
        await route.continue();
      };
      await retry.click();
      await expect(page.getByRole('progressbar')).toBeVisible();
      open();
      await expect(page.getByTestId(marketIds.row('BTC/USD')).first()).toBeVisible();
    });
  }

  // Each row holds the end of the test's title, the requests it applies to and what they get. The
  // last handler does nothing, so its requests stay open and the app must not wait for them.
  const answers: [string, (url: URL) => boolean, (route: Route) => unknown][] = [
    ['no configuration files', isConfiguration, (route) => route.fulfill({ status: 404 })],
    ['empty configuration files', isConfiguration, (route) => route.fulfill({ body: '' })],
    ['answers that are no envelopes', isCall, (route) => route.fulfill({ json: {} })],
    ['pages in place of answers', isCall, (route) => route.fulfill({ body: '<html></html>' })],
    ['no server', isCall, (route) => route.abort('connectionrefused')],
    ['a server that is silent', isCall, () => {}],
  ];
  for (const [what, urls, answer] of answers) {
    test(`the app opens with ${what}`, async ({ page, expectError }) => {
      expectError(/Failed to load resource/);
      await page.route(urls, answer);
      await page.goto('/');
      await expectTabs(page);
    });
  }

  test('the app opens when nothing that it stored can be read', async ({ page }) => {
    await page.goto('/');
    await expectTabs(page);
    const broken = await page.evaluate(() => {
      const stores = [localStorage, sessionStorage];
      // The text is cut off within a string, so parsing it as JSON fails.
      for (const store of stores) for (const key of Object.keys(store)) store.setItem(key, '{"broken');
      return localStorage.length;
    });
    // With nothing stored there would be nothing broken, and the reload would prove little.
    expect(broken).toBeGreaterThan(0);
    await page.reload();
    await expectTabs(page);
  });
});
