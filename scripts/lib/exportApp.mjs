import { EXPO, EXPO_ENV } from './expo.mjs';
import { Trouble } from './fail.mjs';
import { runNode } from './processes.mjs';
import { splitCommonScript } from './sharedScripts.mjs';
import { splitStartScript } from './startScript.mjs';

/** Makes the bundles of the named platforms. The bundler's output is printed only when it fails. */
export async function exportApp(folder, platforms, env, options = []) {
  const args = [
    EXPO,
    'export',
    ...platforms.flatMap((platform) => ['-p', platform]),
    '--output-dir',
    folder,
    ...options,
  ];
  const { code, output } = await runNode(args, { env: { ...EXPO_ENV, ...env }, quiet: true });
  if (code !== 0) throw new Trouble(`${output.trim()}\n\nThe app could not be bundled for ${platforms.join(', ')}.`);
  if (!platforms.includes('web')) return;
  await splitStartScript(folder, await splitCommonScript(folder));
}
