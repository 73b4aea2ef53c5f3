/*
 * Starts the sandbox exchange from the command line. The options are read first, then the server
 * starts, and the first bots are made through its own HTTP commands, so it must listen before they
 * are sent. The address is printed last, when these requests have been answered. An error on the
 * way ends the process with code 1.
 */
import { parseArgs } from 'node:util';
import { READY_ACCOUNT } from './readyAccount';
import { startSandbox } from './server';

const DEFAULT_PORT = 4010;
const USAGE = 'npm run sandbox -- [--port N] [--lan] [--pairs N] [--app DIR] [--app-port N]';

/** Older versions can't decrypt what the app has encrypted for the exchange: every trading token would be refused. */
const OLDEST_NODE = 24;

async function main(): Promise<void> {
  if (Number.parseInt(process.versions.node, 10) < OLDEST_NODE) {
    throw new Error(
      `The sandbox exchange needs Node.js ${OLDEST_NODE} or newer; this is ${process.versions.node}. \`npm run sandbox\` brings its own.`,
    );
  }
  // An unknown option makes `parseArgs` throw, which leads to the usage text below.
  const { port, pairs, lan, app, ...more } = parseArgs({
    options: {
      port: { type: 'string', default: String(DEFAULT_PORT) },
      pairs: { type: 'string' },
      lan: { type: 'boolean', default: false },
      app: { type: 'string' },
      'app-port': { type: 'string' },
    },
  }).values;
  const appPort = more['app-port'];
  const sandbox = await startSandbox({
    port: readNumber('--port', port, 65_535),
    pairs: pairs === undefined ? undefined : readNumber('--pairs', pairs),
    lan,
    appDir: app,
    appPort: appPort === undefined ? undefined : readNumber('--app-port', appPort, 65_535),
  });
  // Waits for the older bot before the copies are asked for; if it can't be made, the start fails.
  await startOlderBot(sandbox.url);
  await fetch(`${sandbox.url}/sandbox/copyBots`, { method: 'POST' });
  console.log(`The sandbox exchange listens on ${sandbox.url}${lan ? ' and to the whole network' : ''}`);
  console.log(`Ready account: ${READY_ACCOUNT.email}, password ${READY_ACCOUNT.password}`);
}

/** Gives the ready account a recurring buy of the first generation, which no form of the app can make. */
async function startOlderBot(url: string): Promise<void> {
  const wish = { account: READY_ACCOUNT.email, type: 'aip', running: 1, symbols: ['BTC/USDT'] };
  const answer = await fetch(`${url}/sandbox/bots`, { method: 'POST', body: JSON.stringify(wish) });
  // `fetch` doesn't reject on a status such as 400, so a refused command has to be noticed here.
  if (!answer.ok) throw new Error(`The older bot wasn't made: ${await answer.text()}`);
}

function readNumber(option: string, text: string, most = Number.MAX_SAFE_INTEGER): number {
  const number = Number(text);
  // "abc" becomes NaN and fails the first test, as does "80.5"; "70000" is above the limit for a
  // port.
  if (!Number.isInteger(number) || number < 0 || number > most) throw new Error(`${option} ${text} is no good number.`);
  return number;
}

main().catch((error: Error) => {
  console.error(error.message);
  if ('code' in error && String(error.code).startsWith('ERR_PARSE_ARGS')) console.error(`Usage: ${USAGE}`);
  // A server that already listens would otherwise keep the process alive after the error.
  process.exit(1);
});
