import { type Sandbox, startSandbox } from '../../server';
import { bearer, call, command, passFunding, send } from '../../testClient';

export const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { USDT: '20000' } };

/**
 * For tests of a kind of bot: each begins with an exchange at these prices in USDT, and with Ann, who has 20,000 of
 * them. Whatever her bots do, no coin may come from nowhere.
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
    /** A command to the exchange. */
    tell,
    wait,
    hold,
    /** Once a command has brought new coins. */
    countCoins,
  };
}
