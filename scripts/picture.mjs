// Makes the picture at the top of the README anew, from the app as it is.
import { join } from 'node:path';
import { prepareBrowser } from './lib/browser.mjs';
import { TEST_BUILD } from './lib/expo.mjs';
import { exportApp } from './lib/exportApp.mjs';
import { runScript } from './lib/fail.mjs';
import { endTogether, passingFolder, ROOT, runNode } from './lib/processes.mjs';

const PICTURE = join(ROOT, 'docs/app.jpg');

runScript(async () => {
  endTogether();
  const app = passingFolder('picture');
  const [browser] = await Promise.all([prepareBrowser(), exportApp(app, ['web'], TEST_BUILD)]);
  const { code } = await runNode(['--import', 'tsx', 'e2e/picture.ts', PICTURE], {
    env: { ...browser, E2E_APP: app },
  });
  process.exitCode = code === 0 ? 0 : 1;
});
