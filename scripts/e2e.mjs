// Browser tests against a new export of the test build. Options go on to Playwright: `npm run e2e -- --grep @start`.
import { mkdir, readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { prepareBrowser } from './lib/browser.mjs';
import { TEST_BUILD } from './lib/expo.mjs';
import { exportApp } from './lib/exportApp.mjs';
import { runScript } from './lib/fail.mjs';
import { endTogether, ROOT, runNode, tool } from './lib/processes.mjs';

runScript(async () => {
  endTogether();
  const app = join(ROOT, 'dist', `e2e-${process.pid}`);
  const results = join(ROOT, 'test-results', `e2e-${process.pid}`);
  try {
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
    process.exitCode = code === 0 ? 0 : 1;
  } finally {
    await rm(app, { recursive: true, force: true });
  }
});
