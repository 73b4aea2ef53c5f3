// Starts the sandbox exchange and the app's development server, and ends both together.
import { createSocket } from 'node:dgram';
import { watch } from 'node:fs';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { parseArgs } from 'node:util';
import { READY_ACCOUNT } from '../sandbox/readyAccount.ts';
import { EXPO, SANDBOX_PORT, TEST_BUILD } from './lib/expo.mjs';
import { runScript, Trouble } from './lib/fail.mjs';
import { needFreePort, readPort } from './lib/ports.mjs';
import { endTogether, ROOT, startNode, stop, stopAll } from './lib/processes.mjs';

const SANDBOX_SOURCES = ['sandbox', 'src/lib'];
const SETTLE_MS = 100;
const NOISE = [
  /^\s*$/,
  /^(Starting project at|Starting Metro Bundler|Waiting on http|Logs for your project|Using src\/app as the root)/,
  /React (Native )?DevTools/,
  /Running application "main"|^ \{"hydrate"|^Development-level warnings|^Performance optimizations/,
  /^Web Bundled \d+ms/,
  /^(The sandbox exchange listens|Ready account)/,
];

const pause = (ms) => new Promise((resolve) => setTimeout(resolve, ms));

function startQuietly(args, env) {
  const child = startNode(args, { env, stdio: ['ignore', 'pipe', 'pipe'] });
  for (const stream of [child.stdout, child.stderr]) {
    createInterface({ input: stream }).on('line', (line) => {
      if (!NOISE.some((noise) => noise.test(line))) console.log(line);
    });
  }
  return child;
}

/**
 * Runs the sandbox exchange and restarts it after each change of its code. Settles when the exchange ends for another
 * reason.
 */
async function runSandbox(args) {
  let changed = () => {};
  for (const folder of SANDBOX_SOURCES) {
    watch(join(ROOT, folder), { recursive: true }, (_event, file) => {
      if (/(?<!\.test)\.ts$/.test(file ?? '')) changed();
    });
  }
  for (;;) {
    const child = startQuietly(['--import', 'tsx', 'sandbox/main.ts', ...args]);
    const change = new Promise((resolve) => {
      changed = resolve;
    });
    const code = await Promise.race([child.ended, change]);
    // An error in the sandbox's code has been printed: the exchange starts again once the code is mended.
    if (typeof code === 'number' && code > 0) {
      console.log('The sandbox exchange stopped. It starts again when its code changes.');
      await change;
    } else if (code !== undefined) {
      return;
    }
    await pause(SETTLE_MS);
    await stop(child);
  }
}

async function waitFor(url) {
  for (;;) {
    try {
      return await fetch(url, { headers: { accept: 'text/html' } });
    } catch {
      await pause(SETTLE_MS);
    }
  }
}

/**
 * Loads the page and its script once, as a browser does: the first person to open the app needn't wait for the bundler.
 */
async function prepareApp(url) {
  const page = await (await waitFor(url)).text();
  const script = page.match(/<script src="([^"]+)"/)?.[1].replaceAll('&amp;', '&');
  if (script) await (await fetch(new URL(script, url))).text();
}

/** This machine's address in the local network. No packet is sent to find it. */
function networkAddress() {
  return new Promise((resolve, reject) => {
    const socket = createSocket('udp4').once('error', reject);
    socket.connect(9, '192.0.2.1', () => {
      resolve(socket.address().address);
      socket.close();
    });
  }).catch(() => {
    throw new Trouble('This machine is in no network: connect it, or start without --lan.');
  });
}

runScript(async () => {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '8081' },
      'sandbox-port': { type: 'string', default: SANDBOX_PORT },
      lan: { type: 'boolean', default: false },
    },
  });
  const port = readPort('port', values.port);
  const sandboxPort = readPort('sandbox-port', values['sandbox-port']);
  await needFreePort('port', port);
  await needFreePort('sandbox-port', sandboxPort);
  const phoneUrl = values.lan && `http://${await networkAddress()}:${port}`;
  const url = `http://localhost:${port}`;

  endTogether({ exitCode: 0 });
  console.log('Starting the sandbox exchange and the app. The first time this takes a minute.');
  const sandbox = runSandbox([
    '--port',
    String(sandboxPort),
    '--app-port',
    String(port),
    ...(values.lan ? ['--lan'] : []),
  ]);
  // With CI set, the bundler would not look for changes.
  const app = startQuietly([EXPO, 'start', '--port', String(port), values.lan ? '--lan' : '--localhost'], {
    ...TEST_BUILD,
    EXPO_PUBLIC_SANDBOX_PORT: String(sandboxPort),
    CI: undefined,
  });
  const death = Promise.race([
    sandbox.then(() => 'The sandbox exchange has ended'),
    app.ended.then(() => 'The development server has ended'),
  ]).then(async (what) => {
    await stopAll();
    throw new Trouble(`${what}, so everything stops.`);
  });

  await Promise.race([
    death,
    Promise.all([waitFor(`http://127.0.0.1:${sandboxPort}/sandbox/requests`), prepareApp(url)]),
  ]);
  console.log(`
  Open       ${url}${phoneUrl ? `\n  On a phone ${phoneUrl}` : ''}
  Sign in    ${READY_ACCOUNT.email}, password ${READY_ACCOUNT.password}

  The page follows your changes. Ctrl-C ends everything.
`);
  await death;
});
