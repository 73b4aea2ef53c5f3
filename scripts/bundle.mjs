// Makes the phone bundles of the test build; with --production all three bundles of the production build.
import { mkdir, readdir, readFile, rename } from 'node:fs/promises';
import { basename, join, relative } from 'node:path';
import { parseArgs } from 'node:util';
import { SANDBOX_PORT, TEST_BUILD } from './lib/expo.mjs';
import { exportApp } from './lib/exportApp.mjs';
import { runScript, Trouble } from './lib/fail.mjs';
import { endTogether, ROOT } from './lib/processes.mjs';

/** Modules that only the test build may hold. */
const TEST_ONLY =
  /^\/?(sandbox|tests)\/|^\/?src\/features\/gallery\/|wireTestKeys|(Window|testCardFields|testPushes)\.web\./;

const sourceMaps = async (folder) =>
  (await readdir(folder, { recursive: true }))
    .filter((name) => name.endsWith('.map'))
    .map((name) => join(folder, name));

/** Each script's source map lists the modules in it. */
async function refuseTestModules(folder) {
  const found = new Set();
  for (const file of await sourceMaps(folder)) {
    const map = JSON.parse(await readFile(file, 'utf8'));
    const sources = map.sections?.flatMap((section) => section.map.sources) ?? map.sources;
    for (const source of sources) if (TEST_ONLY.test(source)) found.add(source);
  }
  if (found.size > 0) {
    const list = [...found].join('\n  ');
    throw new Trouble(
      `The production build holds modules of the test build. Import them under a literal \`if (process.env.EXPO_PUBLIC_USE_BETA === '1')\`:\n  ${list}`,
    );
  }
}

/**
 * Takes the source maps out of an export: they explain crash reports, but hold the app's whole source, which must not
 * go online.
 */
async function setSourceMapsAside(folder) {
  const maps = `${folder}-maps`;
  await mkdir(maps, { recursive: true });
  for (const file of await sourceMaps(folder)) await rename(file, join(maps, basename(file)));
}

runScript(async () => {
  const { values } = parseArgs({ options: { production: { type: 'boolean', default: false } } });
  endTogether();
  const folder = join(ROOT, 'dist', values.production ? 'production' : 'test');
  if (values.production) {
    const env = { EXPO_PUBLIC_USE_BETA: undefined, EXPO_PUBLIC_SANDBOX_PORT: undefined };
    await exportApp(folder, ['web', 'android', 'ios'], env, ['--source-maps', 'external']);
    await refuseTestModules(folder);
    await setSourceMapsAside(folder);
  } else {
    // A phone has no page whose address would tell where the exchange is.
    const { EXPO_PUBLIC_SANDBOX_PORT = SANDBOX_PORT } = process.env;
    await exportApp(folder, ['android', 'ios'], { ...TEST_BUILD, EXPO_PUBLIC_SANDBOX_PORT });
  }
  console.log(`The bundles are in ${relative(process.cwd(), folder)}`);
});
