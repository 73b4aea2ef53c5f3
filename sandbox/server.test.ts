/*
 * Tests the sandbox server over real HTTP and WebSocket connections: its clock, planned faults,
 * command errors, app files, cross-origin answers, packing and port errors. Most tests share one
 * sandbox, started once and reset before each test, so none may count on what another left behind.
 * Those that need an app folder start a second sandbox and close it themselves.
 */
import { once } from 'node:events';
import { mkdtempSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliDecompressSync, gunzipSync } from 'node:zlib';
import { WebSocket } from 'ws';
import { type Sandbox, startSandbox } from './server';
import { bearer, call, command, send, withCommonQuery } from './testClient';

const TIME = '/apis/papi/v1/timestamp/';
const ADD_FAVOURITE = '/apis/collect-api/v1/favorites/add';
const FAVOURITES = '/apis/collect-api/v1/favorites/list';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

/**
 * Reads the sandbox's clock through an ordinary service call, so it shows what the app would see.
 */
const serverTime = async () => (await call(sandbox, TIME, { method: 'GET' })).data.timestamp;

test('the clock moves ahead and back to the present at a reset', async () => {
  const before = await serverTime();
  await command(sandbox, 'clock', { advanceMs: 86_400_000 });
  // A lower bound, because real time passes between the two readings as well. 86,400,000 ms are
  // one day.
  expect(await serverTime()).toBeGreaterThanOrEqual(before + 86_400_000);
  await command(sandbox, 'reset');
  // A minute leaves room for a slow machine, yet is far below the day that was added, so a clock
  // that kept its advance would fail here.
  expect(await serverTime()).toBeLessThan(before + 60_000);
});

test('while its time moves on by a month, connections stay alive and calls wait', async () => {
  // Gives the month some work to do: two bots that go on running while the time passes.
  await command(sandbox, 'bots', { account: 'demo@zorvik.test', running: 2, days: 1 });
  const before = await serverTime();
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/stream/v2`);
  await once(socket, 'open');
  const events: string[] = [];
  // Not awaited, because the steps below must happen while the clock is still on its way. The
  // order of entries in `events` later shows which ended first.
  const journey = command(sandbox, 'clock', { advanceMs: 30 * 86_400_000 }).then(() => events.push('arrival'));
  // A round trip that gives the clock command time to reach the sandbox before the next call asks
  // for the time.
  await send(sandbox, '/sandbox/requests', { method: 'GET' });
  // Asked during the journey but awaited only after it. The answer must show the full 30 days,
  // which proves that the call waited for the clock to arrive.
  const passed = serverTime().then((time) => time - before);
  socket.send(JSON.stringify({ action: 'heartbeat', channel: 'ping', data: {} }));
  await once(socket, 'message').then(() => events.push('heartbeat'));
  await journey;
  // The heartbeat was answered before the month was over, so the connection was served in between.
  expect(events).toEqual(['heartbeat', 'arrival']);
  expect(await passed).toBeGreaterThanOrEqual(30 * 86_400_000);
  socket.close();
});

test('a call without the common query parameters is refused', async () => {
  // Uses `send` with the bare path, since the refusal depends on the query parameters being
  // absent.
  expect(JSON.parse(await send(sandbox, TIME, { method: 'GET' }))).toMatchObject({ code: -1 });
});

describe('faults', () => {
  test('a lost answer: the call is carried out, then the connection breaks', async () => {
    const { accessToken } = await command(sandbox, 'accounts', { email: 'ann@zorvik.test', password: 'abcdefg1' });
    const headers = bearer(accessToken);
    const body = { list: [{ exchange: 'zorvik.v2', base: 'BTC', quote: 'USDT' }] };
    await command(sandbox, 'faults', { method: 'POST', path: ADD_FAVOURITE, times: 1, kind: 'lose' });
    await expect(call(sandbox, ADD_FAVOURITE, { body, headers })).rejects.toThrow();
    // The caller got no answer, but the favourite is in the list: the handler ran before the
    // connection broke.
    expect((await call(sandbox, FAVOURITES, { method: 'GET', headers })).data.list).toHaveLength(1);
    // The fault was good for one call, so the repeat gets through, and adding the same favourite
    // again is no error.
    expect(await call(sandbox, ADD_FAVOURITE, { body, headers })).toMatchObject({ code: 0 });
  });

  test('each is used up by the calls that it fits, and the calls are on record', async () => {
    const refusal = { code: -7, message: 'closed', data: { until: 5 } };
    // `/apis/papi` is only the beginning of the path called below, so a fault fits by prefix.
    await command(sandbox, 'faults', { method: 'GET', path: '/apis/papi', times: 2, kind: 'refuse', ...refusal });
    await command(sandbox, 'faults', { method: 'GET', path: '/apis/papi', times: 1, kind: 'status', status: 503 });
    const codes = [];
    for (let count = 0; count < 4; count++) codes.push((await call(sandbox, TIME, { method: 'GET' })).code);
    // Faults are used in the order they were set: two refusals, then one 503, then the fourth call
    // finds none left and succeeds.
    expect(codes).toEqual([-7, -7, 503, 0]);
    const requests = JSON.parse(await send(sandbox, '/sandbox/requests', { method: 'GET' }));
    // An exact match: four entries, so neither the fault commands nor calls from before the reset
    // are on record.
    expect(requests).toEqual(codes.map((code) => ({ method: 'GET', path: TIME, time: expect.any(Number), code })));
  });
});

// Each row holds a command, a faulty body and a part of the expected message. The amount `1` is
// refused as a number; amounts are sent as strings, as in `'10'`.
test.each([
  ['accounts', { email: 'no address', password: 'abcdefg1' }, '"email" must be'],
  ['accounts', { email: 'demo@zorvik.test', password: 'abcdefg1' }, 'There is an account'],
  ['accounts', { email: 'a@b.co', password: 'abcdefg1', balances: { BTC: 1 } }, '"balances.BTC" must be'],
  ['clock', { advanceMs: -1 }, '"advanceMs" must be'],
  ['faults', { method: 'GET', path: '/', times: 1, kind: 'explode' }, '"kind" must be'],
  ['price', {}, 'prices, '],
])('the command %s %j tells what is wrong', async (name, body, message) => {
  expect((await command(sandbox, name, body)).message).toContain(message);
});

test('an exported app stands beside the pages of the web site, and not in place of a missing call', async () => {
  const appDir = mkdtempSync(join(tmpdir(), 'app-'));
  writeFileSync(join(appDir, 'index.html'), '<title>The app</title>');
  const withApp = await startSandbox({ appDir, quiet: true });
  const get = (path: string, accept: string) => send(withApp, path, { method: 'GET', headers: { accept } });
  expect(await get('/', '*/*')).toContain('The app');
  // The app has its own page at `/`, but this path still gets the web site's page.
  expect(await get('/blog/grid-bot/', 'text/html,*/*')).toContain('<title>Zorvik</title>');
  // An unknown call must answer with a JSON 404. The app's page in its place would hide the
  // missing call from the caller.
  expect(await get('/strategy/none', 'application/json')).toContain('"code":404');
  // With escaped slashes, URL parsing doesn't fold the `..` pieces, so the path stays as written
  // and has to end in a 404.
  expect(await get('/..%2f..%2fetc/hosts', '*/*')).toContain('"code":404');
  await withApp.close();
});

test('the app may ask for prices elsewhere from a port of its own', async () => {
  // The port differs from the sandbox's, which makes this another origin to a browser, though on
  // the same machine.
  const asking = request(sandbox.url, { method: 'OPTIONS', headers: { origin: 'http://localhost:8081' } }).end();
  const [answer] = await once(asking, 'response');
  // Node holds a response open until its body is consumed, even when nobody needs it.
  answer.resume();
  // Header names have no fixed case, hence the `i` flag.
  expect(answer.headers['access-control-allow-headers']).toMatch(/\bbcc-authorization\b/i);
});

const UNPACK: Record<string, (body: Buffer) => Buffer> = { br: brotliDecompressSync, gzip: gunzipSync };

test('what is worth it travels packed, in a way that the caller knows', async () => {
  const appDir = mkdtempSync(join(tmpdir(), 'app-'));
  // 17 bytes a line make 17,000 bytes, enough to be worth packing; the 8 bytes of `short.js`
  // aren't.
  const script = '// A long script\n'.repeat(1000);
  writeFileSync(join(appDir, 'long.js'), script);
  writeFileSync(join(appDir, 'short.js'), '// Short');
  const withApp = await startSandbox({ appDir, quiet: true });
  // Uses Node's plain `request`, which doesn't unpack by itself, so the test sees the encoding
  // that really travelled.
  const get = async (path: string, accepted: string) => {
    const asked = request(withApp.url + path, { headers: { 'accept-encoding': accepted } }).end();
    const [answer] = await once(asked, 'response');
    const body = Buffer.concat(await answer.toArray());
    const way = answer.headers['content-encoding'];
    // Without a `content-encoding` header `way` is undefined, no unpacker is found, and the body
    // is taken as it came.
    return { way, text: (UNPACK[way]?.(body) ?? body).toString() };
  };
  expect(await get('/long.js', 'gzip, deflate, br, zstd')).toEqual({ way: 'br', text: script });
  expect(await get('/long.js', 'gzip, deflate')).toEqual({ way: 'gzip', text: script });
  // `toEqual` ignores undefined properties, so leaving out `way` here means that the answer wasn't
  // packed.
  expect(await get('/long.js', 'identity')).toEqual({ text: script });
  expect(await get('/short.js', 'gzip, deflate, br')).toEqual({ text: '// Short' });
  // Answers of services are packed too, not just files. This `get` adds no common query, so the
  // path has to bring it.
  const markets = await get(withCommonQuery('/apis/papi/v1/spot_markets_us/'), 'gzip');
  expect(markets).toMatchObject({ way: 'gzip', text: expect.stringContaining('"BTC/USD"') });
  await withApp.close();
});

test('a taken port is told in one sentence', async () => {
  // The shared sandbox holds this port, so listening fails and the start rejects. `toThrow` with a
  // string looks for a part of the message.
  await expect(startSandbox({ port: sandbox.port })).rejects.toThrow(`Port ${sandbox.port} is taken`);
});
