// Browser tests against a new export of the test build. Options go on to Playwright: `npm run e2e -- --grep @start`.
import { readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { prepareBrowser } from './lib/browser.mjs';
import { TEST_BUILD } from './lib/expo.mjs';
import { exportApp } from './lib/exportApp.mjs';
import { runScript } from './lib/fail.mjs';
import { endTogether, passingFolder, ROOT, runNode, tool } from './lib/processes.mjs';

const RESULTS = join(ROOT, 'test-results');
const KEEP_MS = 3_600_000;

/** Clears away the results of older runs. Each run has a folder of its own, so that several can run at once. */
async function clearOldResults() {
  for (const name of await readdir(RESULTS).catch(() => [])) {
    const folder = join(RESULTS, name);
    if (!name.startsWith('e2e-') || Date.now() - (await stat(folder)).mtimeMs < KEEP_MS) continue;
    await rm(folder, { recursive: true, force: true });
  }
}

runScript(async () => {
  endTogether();
  const app = passingFolder('e2e');
  const results = join(RESULTS, `e2e-${process.pid}`);
  await clearOldResults();
  console.log('Building the app. The first time this takes a minute.');
  const [browser] = await Promise.all([prepareBrowser(), exportApp(app, ['web'], TEST_BUILD)]);
  const args = [
    tool('@playwright/test', 'playwright'),
    'test',
    '-c',
    'e2e',
    '--output',
    results,
    ...process.argv.slice(2),
  ];
  const { code } = await runNode(args, { env: { ...browser, E2E_APP: app } });
  if (code === 0) await rm(results, { recursive: true, force: true });
  process.exitCode = code === 0 ? 0 : 1;
});
