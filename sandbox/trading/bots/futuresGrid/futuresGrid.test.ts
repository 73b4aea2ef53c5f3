import { FUNDS, GRID, ownerOfGrids } from '../contractGrid/testGrids';
import { ANN } from '../ownerOfBots';

const { ask, balance, begin, countCoins, get, moveTo, refusalOf, running, tell } = ownerOfGrids('future_grid_v4');

const check = (more: object = {}) =>
  ask({
    ...GRID,
    open_price: '60000',
    quote_investment: '1000',
    extra_margin: false,
    extra_margin_amount: '0',
    ...more,
  });
const request = (more: object = {}) => ({ ...GRID, quote_total_investment: '1000', extra_margin: '0', ...more });

/** Money that the bot pays out when it closes at this price, after the fee of the market order. */
function settlement(data: Record<string, string>, price: number): number {
  const [margin, position, open] = [data.margin_balance, data.position, data.position_open_price].map(Number) as [
    number,
    number,
    number,
  ];
  return margin + (price - open) * position - Math.abs(position) * price * 0.0006;
}

test.each([
  // An investment of 1000 with leverage 5 gives 12 orders of 0.00711 each. Half of that is bought at 60000, the rest at
  // the lines down to 54000:
  // (4969.89 - 1000 + 1.54 + 0.48) / (0.08532 × 0.995)
  ['long', { position: '0.04266', down: 46_787.01, up: 0 }, [54_000, 47_000]],
  // 12 orders of 0.006707 each. Half of that is sold at 60000, the rest at the lines up to 66000: (4969.89 + 1000 -
  // 1.45 - 0.51) / (0.080484 × 1.005)
  ['short', { position: '-0.040242', down: 0, up: 73_781.57 }, [66_000, 73_000]],
  // Six orders of 0.013045 each, at 61000 to 66000: (4970.15 + 1000 - 0.99) / (0.07827 × 1.005)
  ['no_trend', { position: '0', down: 43_954.79, up: 75_884.16 }, [66_000, 75_000]],
])('a grid (%s) is liquidated at the price that its form was told', async (trend, { position, down, up }, way) => {
  const told = await check({ trend });
  const bot = await begin(request({ trend }));
  const prices = { estimate_liquidation_price_down: String(down), estimate_liquidation_price_up: String(up) };
  expect(told).toMatchObject(prices);
  expect(await bot.data()).toMatchObject({ status: 'running', position, ...prices });

  const end = up || down;
  for (const price of [...way, end + (up ? -0.01 : 0.01)]) await moveTo(price);
  expect((await bot.data()).status).toBe('running');
  await moveTo(end);
  expect(await bot.record()).toMatchObject({
    status: 'canceled',
    qv_order_data: { reason_by: 'force_liquidation', liquidation_price: String(end), position: '0' },
  });
  // 0.5 % of the position had to stay as margin. The exchange takes 0.4 % of it, so a little is left.
  const left = (await balance()) - (FUNDS - 1000);
  expect(left).toBeGreaterThan(0);
  expect(left).toBeLessThan(10);
});

test.each([
  // The grid sells at 61000, buys at 60000, 59000 and 58000, and sells at 59000, 60000 and 61000. In a grid whose pairs
  // end with a buy, the last sale has no pair yet.
  ['long', 4],
  ['short', 3],
  ['no_trend', 3],
])('a grid (%s) earns each time its prices are crossed, and pays out what was promised', async (trend, pairs) => {
  const bot = await begin(request({ trend, leverage: '3' }));
  for (const price of [61_100, 57_900, 61_100, 60_400]) await moveTo(price);
  const data = await bot.data();
  expect(data.exchange_order_pair_count).toBe(pairs);
  // Each pair earns 1000 per coin, less fees of 0.02 %. Coins that the grid had from the start were bought at another
  // fee.
  const each = Number(data.grid_profit) / pairs / Number(data.per_volume);
  expect(each).toBeGreaterThan(970);
  expect(each).toBeLessThan(990);

  await bot.close();
  const closed = await bot.data();
  const paid = (await balance()) - (FUNDS - 1000);
  expect(paid).toBeCloseTo(settlement(data, 60_400), 6);
  expect(Number(closed.unlock_quote_amount)).toBeCloseTo(paid, 6);
});

test('the exchange divides an investment into what trades and a reserve', async () => {
  const told = await check({ extra_margin: true });
  const parts = [told.estimate_position_occupy_margin, told.estimate_order_occupy_margin, told.estimate_fee];
  const traded = Math.ceil(parts.reduce((sum, part) => sum + Number(part) * 100, 0)) / 100;
  expect(traded).toBeCloseTo(800, 0);
  const sums = { quote_total_investment: traded.toFixed(2), extra_margin: (1000 - traded).toFixed(2) };
  // The price may move a little between the check and the request.
  await moveTo(60_001);
  const { estimate_liquidation_price_down: price, per_volume } = await (await begin(request(sums))).data();
  expect(per_volume).toBe('0.005688');
  expect(Number(price)).toBeCloseTo(Number(told.estimate_liquidation_price_down), -1);
});

test('an account can have some with a past', async () => {
  const wish = { account: ANN.email, type: 'future_grid_v4', running: 2, closed: 1, failed: 1, days: 3 };
  await tell('bots', { ...wish, symbols: ['SOL/USDT', 'ETH/BTC'] });
  await countCoins();
  const [one, other] = await running();
  expect([one.base, other.base].sort()).toEqual(['ETH.PERP', 'SOL.PERP']);
  for (const { qv_order_data: data } of [one, other]) {
    expect(data).toMatchObject({ status: 'running', trend: 'long' });
    expect(Number(data.grid_profit)).toBeGreaterThan(0);
    expect(Number(data.swap_fee_total)).not.toBe(0);
  }
});

test('a form is told the limits, and keeps to them', async () => {
  const { min_investment, max_investment } = await check({ quote_investment: '0' });
  const withInvestment = (amount: number) => request({ quote_total_investment: amount.toFixed(2) });
  expect(Number(max_investment)).toBe(100_000);
  expect(await refusalOf(withInvestment(Number(min_investment) * 0.95))).toBe(-99_003);
  expect(await refusalOf(withInvestment(100_001))).toBe(-99_003);
  expect(await balance()).toBe(FUNDS);
  expect((await (await begin(withInvestment(Number(min_investment) + 0.01))).data()).status).toBe('running');
});

test('a strategy that is recommended can be taken as it is', async () => {
  const path = '/trading_bot_api/v1/future_grid_v4/ai_strategy/?base=BTC.PERP&quote=USDT&trend=short';
  const [strategy] = await get(path);
  const bot = await begin({ ...strategy, quote_total_investment: '1000', extra_margin: '0' });
  expect(await bot.data()).toMatchObject({ status: 'running', trend: 'short', leverage: strategy.leverage });
});
