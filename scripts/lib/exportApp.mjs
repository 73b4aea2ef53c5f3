import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { EXPO, EXPO_ENV } from './expo.mjs';
import { Trouble } from './fail.mjs';
import { runNode } from './processes.mjs';

const COMMON_SCRIPT = /<script src="([^"]*\/__common-[^"]*)" defer><\/script>/;

/** Makes the bundles of the named platforms; shows what the bundler says only when it fails. */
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
  if (platforms.includes('web')) await moveCommonScript(folder);
}

/**
 * The bundler puts all that two lazy screens share into one script, and lets the page load it at start. Here the page
 * only names it: the app loads it before its first lazy screen.
 */
async function moveCommonScript(folder) {
  const file = join(folder, 'index.html');
  const page = await readFile(file, 'utf8');
  const [tag, url] = page.match(COMMON_SCRIPT) ?? [];
  if (!tag) return;
  await writeFile(
    file,
    page.replace(tag, '').replace('</head>', `  <meta name="common-script" content="${url}" />\n  </head>`),
  );
}
