import { setTimeout } from 'node:timers/promises';
import { test as base, expect, type Locator, type Page, type Request, type Route } from '@playwright/test';
import { startSandbox } from '../sandbox/server';
import { watchForHang } from './hungPage';

export { expect };

const SHOTS = 'test-results/shots';
/** Not every coin has an icon, and a browser reports each missing one. */
const MISSING_ICON = /404 .*\/res\/coin\//;

/** How far ahead a page's time is stopped, in milliseconds: that is only possible in a moment to come. */
const AHEAD = 5000;

/** Pause between two looks for an answer, in milliseconds, and the most looks. */
const WAIT = 20;
const MOST_WAITS = 100;

/** The exchange that this test has for itself, with its commands. */
export interface TestSandbox {
  readonly url: string;
  /** Sends a command: POST /sandbox/NAME. */
  // biome-ignore lint/suspicious/noExplicitAny: each command answers something of its own
  command(name: string, body?: object): Promise<any>;
  /** The calls since the test began. */
  requests(): Promise<{ method: string; path: string; time: number; code: number }[]>;
  /** Sum of each coin over all its owners: whatever moves, these sums stay. */
  totals(): Promise<Record<string, string>>;
}

interface Fixtures {
  theme: 'light' | 'dark';
  /** Whether people may be asked for a rating: the question would stand in the way of whatever comes after a good bot. */
  asksForRating: boolean;
  /** Moves the time of the exchange and of the page. Each timer of the page fires once at most, as after a sleep. */
  advance(ms: number): Promise<void>;
  /** Errors in the page's console fail a test, but for those that it names here. */
  expectError(text: RegExp): void;
  /** Leaves a picture in test-results/shots, to look at. */
  shot(name: string): Promise<void>;
}

async function answerOf(response: Response) {
  const answer = await response.json();
  if (!response.ok) throw new Error(`${response.url}: ${answer.message}`);
  return answer;
}

function watchErrors(page: Page, note: (text: string) => void): void {
  page.on('pageerror', (error) => note(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') note(`${message.text()} (${message.location().url})`);
  });
}

/**
 * Sets two clicks of a test apart. A test clicks sooner than people can: what comes into the place of a button would
 * take its click for the second one of a double tap. A key between them tells these apart; `dblclick` stays a double
 * tap.
 */
function separateClicks(): void {
  const touchKey = ({ detail, target }: MouseEvent) => {
    if (detail < 2) target?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Shift', bubbles: true }));
  };
  window.addEventListener('mousedown', touchKey, true);
}

/** Does something while the page's time stands still: whatever comes of it needs no time. */
export async function atOnce(page: Page, work: () => Promise<void>): Promise<void> {
  await page.clock.pauseAt(await page.evaluate((ahead) => Date.now() + ahead, AHEAD));
  await work();
  await page.clock.resume();
}

/** Path at which the page reads the user's balances. */
export const BALANCES = '/apis/wapi/v1/full_balance/';

/**
 * Keeps a service's answers from the page until the answered function is called: what a test does meanwhile may take
 * any time.
 */
export async function holdAnswers(page: Page, path: string): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(
    ({ pathname }) => pathname.startsWith(path),
    async (route) => {
      const response = await route.fetch();
      await promise;
      await route.fulfill({ response });
    },
  );
  return resolve;
}

type FalseAnswer = Parameters<Route['fulfill']>[0];

/**
 * Gives a service a false answer until the test presses the button that asks again. Answers wait during the press: the
 * app, which goes on asking by itself, could else be sooner.
 */
export async function failUntilPressed(
  page: Page,
  path: string,
  answer: FalseAnswer,
): Promise<(again: Locator) => Promise<void>> {
  const press = Promise.withResolvers<void>();
  let isWell = false;
  await page.route(
    ({ pathname }) => pathname.startsWith(path),
    async (route) => {
      if (!isWell) return route.fulfill(answer);
      await press.promise;
      await route.continue();
    },
  );
  return async (again) => {
    await expect(again).toBeVisible();
    isWell = true;
    await again.click();
    press.resolve();
  };
}

/** Holds an element until what it opens is there, however long the page needs to notice. */
export async function hold(page: Page, held: Locator, opened: Locator): Promise<void> {
  await held.hover();
  await page.mouse.down();
  await expect(opened).toBeVisible();
  await page.mouse.up();
}

/** Lays a phone's keyboard over the page, from `top` down: browsers only tell the page that less of it is seen. */
export const openKeyboard = (page: Page, top: number): Promise<void> =>
  page.evaluate((height) => {
    Object.defineProperty(window.visualViewport, 'height', { value: height, configurable: true });
    window.visualViewport?.dispatchEvent(new Event('resize'));
  }, top);

/**
 * The text of an element as the user reads it. That of a page which is about to open is empty: the page is there before
 * it is seen.
 */
export async function textOf(shown: Locator): Promise<string> {
  await expect(shown).toBeVisible();
  return shown.innerText();
}

export const test = base.extend<Fixtures & { sandbox: TestSandbox }, { exchange: { url: string } }>({
  browser: [
    async ({ playwright }, use) => {
      // The browser may crash as it starts, on a machine that is short of memory: that is no test's failure.
      const launch = () => playwright.chromium.launch();
      const browser = await launch().catch(launch);
      await use(browser);
      await browser.close();
    },
    { scope: 'worker', timeout: 0 },
  ],

  exchange: [
    // biome-ignore lint/correctness/noEmptyPattern: how a fixture says that it needs no other
    async ({}, use) => {
      const exchange = await startSandbox({ appDir: process.env.E2E_APP, quiet: true });
      await use(exchange);
      await exchange.close();
    },
    { scope: 'worker' },
  ],

  sandbox: async ({ exchange: { url } }, use) => {
    const command = async (name: string, body = {}) =>
      answerOf(await fetch(`${url}/sandbox/${name}`, { method: 'POST', body: JSON.stringify(body) }));
    await command('reset');
    const report = async (name: string) => answerOf(await fetch(`${url}/sandbox/${name}`));
    await use({ url, command, requests: () => report('requests'), totals: () => report('totals') });
  },

  theme: ['light', { option: true }],

  asksForRating: [false, { option: true }],

  baseURL: ({ sandbox }, use) => use(sandbox.url),

  storageState: ({ sandbox, theme, asksForRating }, use) => {
    const asked = JSON.stringify({ lastTimestamp: Date.now(), time: 3 });
    const localStorage = [
      { name: 'key_setting_theme_name', value: theme },
      ...(asksForRating ? [] : [{ name: 'APPRAISE_ACTION_FLAG', value: asked }]),
    ];
    return use({ cookies: [], origins: [{ origin: sandbox.url, localStorage }] });
  },

  page: async ({ page, context }, use, info) => {
    await page.clock.install();
    await context.addInitScript(separateClicks);
    const placeOfHang = await watchForHang(page);
    await use(page);
    const place = info.status !== info.expectedStatus && (await placeOfHang());
    if (place) console.error(`The page has stopped answering:\n${place}`);
    // A request that is still on its way through a route would fail with the page, and the test with it.
    for (const routed of [page, context]) await routed.unrouteAll({ behavior: 'ignoreErrors' });
  },

  advance: async ({ page, sandbox }, use) => {
    const asked = new Set<Request>();
    page.on('request', (request) => asked.add(request));
    page.on('requestfinished', (request) => asked.delete(request));
    page.on('requestfailed', (request) => asked.delete(request));
    await use(async (ms) => {
      // By the page's clock an answer that is still on its way would come too late. Some tests hold one back for good.
      for (let waits = 0; asked.size > 0 && waits < MOST_WAITS; waits += 1) await setTimeout(WAIT);
      // Calls of the page wait until its own clock has moved, too: the exchange's time would otherwise be far ahead of
      // the page's.
      await sandbox.command('clock', { advanceMs: ms, callsWait: true });
      await page.clock.fastForward(ms);
      await sandbox.command('clock', { advanceMs: 0 });
    });
  },

  expectError: [
    async ({ context }, use) => {
      const errors: string[] = [];
      const expected = [MISSING_ICON];
      context.on('page', (page) => watchErrors(page, (text) => errors.push(text)));
      await use((text) => expected.push(text));
      expect(
        errors.filter((error) => !expected.some((text) => text.test(error))),
        'errors in the console',
      ).toEqual([]);
    },
    { auto: true },
  ],

  shot: ({ page }, use) =>
    use(async (name) => {
      await page.screenshot({ path: `${SHOTS}/${name}.png` });
    }),
});
