/*
 * Takes the picture for the README: it starts a sandbox with a ready account, photographs four
 * screens of the app as a phone shows them, and joins them into one JPEG. `main` runs these steps
 * in order and writes the file only if the result is small enough. The path of the file is the
 * first argument of the command.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { startSandbox } from '../sandbox/server';
import { signIn } from './account';
import { launchOptions, phone } from './browser';

/** Screens of the picture in the README: four phones, small enough to load at once. */
const SCREEN = { width: 430, gap: 24 };
/**
 * `main` compares the finished picture with this before it writes, so one that is too large leaves
 * an existing file as it was.
 */
const MOST_BYTES = 300_000;
const QUALITY = 80;
/** Time for icons, banners and whatever else moves into its place. */
const SETTLED_MS = 3000;

async function takeScreens(page: Page): Promise<Buffer[]> {
  const screens: Buffer[] = [];
  const take = async () => {
    await page.waitForTimeout(SETTLED_MS);
    screens.push(await page.screenshot());
  };
  const openTab = (name: string) => page.getByTestId(navigationIds.tab(name)).click();
  await signIn(page);
  await openTab('ZORVIK');
  await take();
  await openTab('TRADE');
  // A percentage shows that the profit has been worked out; before that, the card would be
  // photographed half empty.
  await page.getByTestId(botIds.totalProfit).filter({ hasText: '%' }).first().waitFor();
  await take();
  await openTab('MARKET');
  await page.getByTestId(marketIds.row('BTC/USD')).first().click();
  // The wait is for the chart's loading sign to leave the page, because the pause in `take` alone
  // may be too short for it.
  await page.getByTestId(chartIds.loading).waitFor({ state: 'detached' });
  await take();
  await page.goBack();
  await openTab('ACCOUNT');
  await page.getByTestId(walletIds.total).waitFor();
  await take();
  return screens;
}

async function putSideBySide(browser: Browser, screens: readonly Buffer[]): Promise<Buffer> {
  const page = await browser.newPage();
  // The screens are embedded in the page as text, so it needs neither files nor a server.
  const pictures = screens.map((screen) => `<img src="data:image/png;base64,${screen.toString('base64')}">`);
  await page.setContent(`
    <style>
      body { margin: 0 }
      div { display: inline-flex; gap: ${SCREEN.gap}px; padding: ${SCREEN.gap}px; background: #e9ebf0 }
      img { width: ${SCREEN.width}px; border-radius: 28px }
    </style>
    <div>${pictures.join('')}</div>`);
  // Only the row of screens is taken, not the page around it. Four screens with five gaps make it
  // 4 x 430 + 5 x 24 = 1,840 pixels wide.
  return page.locator('div').screenshot({ type: 'jpeg', quality: QUALITY });
}

async function main(file: string) {
  const sandbox = await startSandbox({ appDir: process.env.E2E_APP, quiet: true });
  const browser = await chromium.launch(launchOptions);
  try {
    const command = async (name: string, body: object) => {
      const answer = await fetch(`${sandbox.url}/sandbox/${name}`, { method: 'POST', body: JSON.stringify(body) });
      // `fetch` doesn't fail on an error status, so a refused command has to be turned into an
      // error here, with the sandbox's own words.
      if (!answer.ok) throw new Error(await answer.text());
    };
    await command('copyBots', {});
    await command('bots', { account: READY_ACCOUNT.email, running: 1, days: 10, symbols: ['BTC/USDT'] });
    const page = await browser.newPage({ ...phone, baseURL: sandbox.url, reducedMotion: 'reduce' });
    const picture = await putSideBySide(browser, await takeScreens(page));
    if (picture.length > MOST_BYTES)
      throw new Error(`The picture has ${picture.length} bytes, more than ${MOST_BYTES}.`);
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, picture);
    console.log(`${file}: ${Math.round(picture.length / 1000)} KB`);
  } finally {
    // Runs after a failure too, as an open browser or sandbox could keep the process from ending.
    await browser.close();
    await sandbox.close();
  }
}

main(process.argv[2] ?? '').catch((error) => {
  console.error(error);
  // The exit code tells a calling script that no picture was made.
  process.exit(1);
});
