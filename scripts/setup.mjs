// First step of `npm start` and `npm test`, in plain JavaScript for whatever Node.js the machine has. Installs missing
// packages, then goes on with `npm run NAME`, where the project's own Node.js runs.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { runScript, Trouble } from './lib/fail.mjs';
import { endTogether, ROOT, runNode, startNode } from './lib/processes.mjs';

const OLDEST_NODE = 20;
const NO_NETWORK =
  /ENOTCACHED|ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ENETUNREACH|EHOSTUNREACH|ETIMEDOUT|ERR_SOCKET_TIMEOUT/;
const NO_SPACE = /ENOSPC/;
const NO_RIGHTS = /EACCES|EPERM/;

const readPackages = (file) => JSON.parse(readFileSync(join(ROOT, file), 'utf8')).packages;

/** Whether node_modules holds what package-lock.json lists. npm writes its own list there when an install is done. */
function isInstalled() {
  try {
    const installed = readPackages('node_modules/.package-lock.json');
    return Object.entries(readPackages('package-lock.json')).every(([path, { version, optional }]) => {
      if (!path) return true;
      if (!installed[path]) return optional;
      return installed[path].version === version && existsSync(join(ROOT, path, 'package.json'));
    });
  } catch {
    return false;
  }
}

/**
 * Whether the project's own Node.js and the compiler run: npm may have left these programs out, or another system
 * installed them.
 */
function doProgramsRun() {
  const node = join(ROOT, 'node_modules/node/bin', process.platform === 'win32' ? 'node.exe' : 'node');
  const script = "require('esbuild').transformSync('')";
  return spawnSync(node, ['--import', 'tsx', '-e', script], { cwd: ROOT }).status === 0;
}

async function install(npm) {
  console.log('Installing the packages. The first time this takes a minute or two.');
  // Without a network `npm ci` would try each package by itself, for minutes; with `--offline` it looks in its cache
  // alone.
  const oneTry = ['--fetch-retries=1', '--fetch-retry-mintimeout=1000', '--fetch-timeout=10000'];
  const ping = await runNode([npm, 'ping', ...oneTry], { quiet: true });
  const offline = ping.code !== 0 && NO_NETWORK.test(ping.output) ? ['--offline'] : [];
  const { code, output } = await runNode([npm, 'ci', '--loglevel=error', ...offline], { quiet: true });
  if (code === 0) return;
  if (NO_NETWORK.test(output)) {
    throw new Trouble('The packages can not be downloaded: check the connection to the network, then try again.');
  }
  if (NO_SPACE.test(output)) throw new Trouble('The packages can not be installed: the disk is full.');
  if (NO_RIGHTS.test(output)) throw new Trouble(`The packages can not be installed: no right to write in ${ROOT}`);
  const log = output.match(/complete log of this run can be found in: (.*)/)?.[1];
  throw new Trouble(`The packages can not be installed${log ? `: ${log} says why` : `:\n${output}`}`);
}

runScript(async () => {
  const npm = process.env.npm_execpath;
  if (!npm) throw new Trouble('Start this with npm: `npm start` or `npm test`.');
  if (Number.parseInt(process.versions.node, 10) < OLDEST_NODE) {
    throw new Trouble(`Node.js ${OLDEST_NODE} or newer is needed; this is ${process.versions.node}.`);
  }
  // The started script needs time to end the processes that it has started itself.
  endTogether({ mercyMs: 10_000 });
  if (!isInstalled() || !doProgramsRun()) {
    await install(npm);
    if (!doProgramsRun()) {
      throw new Trouble(
        'The packages are there, but their programs do not run. If npm is set to run no install scripts, allow them: `npm config delete ignore-scripts`.',
      );
    }
  }
  const [name, ...args] = process.argv.slice(2);
  const code = await startNode([npm, 'run', '--silent', name, '--', ...args]).ended;
  process.exitCode = typeof code === 'number' ? code : 1;
});
