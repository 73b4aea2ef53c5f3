import { existsSync, readFileSync } from 'node:fs';
import { mkdir, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { ROOT } from './processes.mjs';

const PACKAGE = join(ROOT, 'node_modules/@sparticuz/chromium/package.json');

/**
 * Unpacks the Chromium that comes as a package, with the libraries that small machines lack, and answers the
 * environment to run it in. The package exists for Linux only: elsewhere tests use the installed Chrome.
 */
export async function prepareBrowser() {
  if (process.platform !== 'linux' || process.arch !== 'x64') return {};
  // Each version of the browser has a folder of its own, so that an update is used at once.
  const home = join(ROOT, `node_modules/.cache/chromium-${JSON.parse(readFileSync(PACKAGE, 'utf8')).version}`);
  if (!existsSync(home)) await unpack(home);
  return { CHROMIUM: join(home, 'chromium'), LD_LIBRARY_PATH: join(home, 'al2023/lib') };
}

/**
 * Unpacks the browser into a folder of the project: by itself the package would use the shared folder for temporary
 * files.
 */
async function unpack(home) {
  const folder = `${home}-${process.pid}`;
  await mkdir(folder, { recursive: true });
  const { TMPDIR, AWS_EXECUTION_ENV } = process.env;
  Object.assign(process.env, { TMPDIR: folder, AWS_EXECUTION_ENV: 'nodejs24.x' });
  const { default: chromium } = await import('@sparticuz/chromium');
  await chromium.executablePath();
  for (const [name, value] of Object.entries({ TMPDIR, AWS_EXECUTION_ENV })) {
    if (value === undefined) delete process.env[name];
    else process.env[name] = value;
  }
  // Another run may have unpacked the browser first.
  await rename(folder, home).catch(() => rm(folder, { recursive: true }));
}
