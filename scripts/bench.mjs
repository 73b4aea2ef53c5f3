// Prints the project's figures; the last line is one JSON object {name: number}. `npm run bench -- start` measures one group.
import { join } from 'node:path';
import { prepareBrowser } from './lib/browser.mjs';
import { TEST_BUILD } from './lib/expo.mjs';
import { exportApp } from './lib/exportApp.mjs';
import { runScript } from './lib/fail.mjs';
import { endTogether, passingFolder, runNode } from './lib/processes.mjs';

runScript(async () => {
  endTogether();
  const folder = passingFolder('bench');
  const apps = { BENCH_APP: join(folder, 'app'), BENCH_EMPTY_APP: join(folder, 'empty') };
  const browser = await prepareBrowser();
  await exportApp(apps.BENCH_APP, ['web'], TEST_BUILD);
  await exportApp(apps.BENCH_EMPTY_APP, ['web'], {}, ['bench/emptyApp']);
  const { code } = await runNode(['--import', 'tsx', 'bench/main.ts', ...process.argv.slice(2)], {
    env: { ...browser, ...apps },
  });
  process.exitCode = code === 0 ? 0 : 1;
});
