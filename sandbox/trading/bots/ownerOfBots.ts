import { type Sandbox, startSandbox } from '../../server';
import { bearer, call, command, passFunding, send } from '../../testClient';

export const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { USDT: '20000' } };

/**
 * Prepares the tests of a type of bot. Each test starts with an exchange at these prices in USDT, and with a user who
 * has 20,000 USDT. After each test, the exchange must have as many coins as before.
 */
export function ownerOfBots(prices: Readonly<Record<string, string>>) {
  let sandbox: Sandbox;
  let headers: Record<string, string>;
  let sums: object;
  const tell = (name: string, body?: object) => command(sandbox, name, body);
  const wait = (seconds = 3) => tell('clock', { advanceMs: seconds * 1000 });
  const hold = async (coin: string, price: string) => {
    await tell('prices', { symbol: `${coin}/USDT`, price });
    await wait();
  };
  const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
  const countCoins = async () => {
    sums = await totals();
  };
  beforeAll(async () => {
    sandbox = await startSandbox({ quiet: true });
  });
  beforeEach(async () => {
    await tell('reset');
    await passFunding(sandbox);
    headers = bearer((await tell('accounts', ANN)).accessToken);
    for (const [coin, price] of Object.entries(prices)) await hold(coin, price);
    await countCoins();
  });
  afterEach(async () => expect(await totals()).toEqual(sums));
  afterAll(() => sandbox.close());
  return {
    get: async (path: string) => (await call(sandbox, path, { method: 'GET', headers })).data,
    post: (path: string, body: unknown = {}) => call(sandbox, path, { body, headers }),
    /** Sends a command to the exchange. */
    tell,
    wait,
    hold,
    /** To be called after a command that has created coins. */
    countCoins,
  };
}
