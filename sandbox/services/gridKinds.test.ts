/** @jest-environment node */
import { type Sandbox, startSandbox } from '../server';
import { call, command, send } from '../testClient';

interface MoonStrategy {
  base: string;
  quote: string;
  bottom: string;
  top: string;
  count: string;
  grid_type: string;
  use_mcoin_limit?: string;
}

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

test('moon grids fit the prices: small sums buy thousandths, from the limit on the coin itself is bought', async () => {
  const { moon } = JSON.parse(await send(sandbox, '/zorvik_strategy_param.json', { method: 'GET' }));
  const least = async ({ bottom, top, count, ...rest }: MoonStrategy, parts = 1) => {
    const base = parts === 1 ? rest.base : `M${rest.base}`;
    const range = { bottom: Number(bottom) / parts, top: Number(top) / parts, row: Number(count) };
    const body = { ...rest, ...range, base, earn_coin: rest.quote };
    const { data } = await call(sandbox, '/strategy/v1.8/order/grid_pro/verify_order', { body });
    return data.result ? Number(data.min_quote_investment) : data.reason;
  };
  const strategies = Object.values<MoonStrategy>(moon).filter(({ quote }) => quote !== 'BTC');
  expect(strategies).toHaveLength(4);
  for (const strategy of strategies) {
    expect(await least(strategy, 1000)).toBeLessThan(250);
    if (strategy.use_mcoin_limit) expect(await least(strategy)).toBeLessThan(Number(strategy.use_mcoin_limit) / 1.05);
  }
});
