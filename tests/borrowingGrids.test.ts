/*
 * Checks the app's arithmetic for grids that borrow against what a simulated exchange really does.
 * A bot is started, given extra margin and brought to a price. Then the app's functions compute
 * from its record, its debt and its orders either what a stop will return or how much margin can
 * be spared. The stop or the withdrawal is carried out, and balances or the bot's state show
 * whether the figure was right. All tests share one sandbox, while the user and the price are set
 * anew before each.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { coinsAfterDebt } from '@/features/bots/stop/coinsAfterDebt';
import { loanDebt } from '@/features/grid/loanDebt';
import { liquidationPriceOf, loanCover, spareMargin } from '@/features/grid/margin/loanCover';
import { coinsOf, type MarginGrid } from '@/features/grid/pairGrid';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { bearer, call, command } from '../sandbox/testClient';
import { MAKER_FEE } from '../sandbox/trading/orders';
import { type SandboxUser, useSandbox } from './sandboxApp';

const RANGE = { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13 };
const IN_QUOTE = { quote_total_investment: '2000', base_total_investment: '0' };
/**
 * The bots that start with coins put in 0.05 BTC, worth 3000 at 60000, and they also earn and take
 * margin in BTC.
 */
const IN_BASE = { quote_total_investment: '0', base_total_investment: '0.05', earn_coin: 'BTC' };
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });

type Type = 'leverage_grid' | 'short_leverage_grid' | 'loan_grid';

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  // Port 0 lets the system choose a free port, so test files can run side by side.
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USDT: '100000', BTC: '2' });
  // The exchange outlives a single test, and so does the price that the last one has left. Bots
  // must open at 60000 for the expected figures to hold.
  await hold(60_000);
});
afterAll(() => sandbox.close());

const answer = <T>(asked: Observable<T>): Promise<T> => firstValueFrom(asked);
const hold = (price: number) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price: String(price) });
/**
 * Moves the exchange's clock by 5 seconds, without waiting in real time. Orders and transfers get
 * done in that span.
 */
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

async function start(type: Type, leverage: string): Promise<string> {
  const bot = { ...RANGE, ...(type === 'leverage_grid' ? IN_QUOTE : IN_BASE), leverage, type };
  const { orderId } = await answer(api.createOrderObservable({ orderType: type, bot }));
  await wait();
  return orderId;
}

const read = async (type: Type, id: string) =>
  (await answer(api.getQueryGridBasicInfoObservable(id, type))).gridOrder as MarginGrid;

/**
 * Margin goes in and out in the coin that the bot was started with. The caller has to wait
 * afterwards before the transfer shows in the record.
 */
const move = (type: Type, id: string, direction: 'in' | 'out', amount: string) =>
  answer(
    api.transferProfit(type, id, {
      type: TransferType.margin,
      direction,
      amount,
      coin: type === 'leverage_grid' ? 'USDT' : 'BTC',
    }),
  );

/**
 * Asks the exchange directly instead of going through the app's code, so the promise is measured
 * by an independent figure. Just the free amounts count, not what is locked in orders.
 */
async function balances() {
  const options = { method: 'GET', headers: bearer(user.accessToken) };
  const { BTC, USDT } = (await call(sandbox, '/apis/wapi/v1/full_balance/', options)).data.trade.currencies;
  return { base: new SafeDecimal(BTC.free), quote: new SafeDecimal(USDT.free) };
}

/**
 * Eighteen cases: three types at a price below the range, inside it and above it, each with and
 * without conversion. Outside the range the bot holds a single kind of coin besides its debt.
 */
const STOPS = (['leverage_grid', 'short_leverage_grid', 'loan_grid'] as const).flatMap((type) =>
  [50_000, 60_000, 70_000].flatMap((price) => [true, false].map((converts) => [type, price, converts] as const)),
);

test.each(STOPS)('a %s bot with margin gives what is promised when it stops at %d (converted: %s)', async (...stop) => {
  const [type, price, converts] = stop;
  const id = await start(type, '2');
  await move(type, id, 'in', type === 'leverage_grid' ? '500' : '0.01');
  await hold(price);
  await wait();
  const bot = await read(type, id);
  const debt = loanDebt(await answer(api.requestLoanRecords(id, 1, 1)));
  const promised = coinsAfterDebt(coinsOf(bot), 'BTC', debt, price, MAKER_FEE);
  // The balance is taken after the margin has been paid in and right before the stop, so the
  // difference holds nothing but what the stop returns.
  const before = await balances();
  await answer(api.cancelOrderObservable(bot, { convert_into_earn_coin: converts }));
  await wait();
  const after = await balances();
  // Both errors are in dollars so that they can be added. A conversion moves value from one coin
  // to the other, which makes the two large with opposite signs while their sum stays small.
  const baseOff = after.base.sub(before.base).sub(promised?.base).mul(price).toNumber();
  const quoteOff = after.quote.sub(before.quote).sub(promised?.quote).toNumber();
  // The promise counts with the current price: the order book's is a little off, and a conversion costs a fee.
  expect(Math.abs(baseOff + quoteOff)).toBeLessThan(converts ? 5 : 1);
  // Without a conversion the coins must also match by themselves, or a surplus of one could hide a
  // lack of the other.
  if (!converts) expect(Math.abs(baseOff)).toBeLessThan(1);
});

// The columns are type, leverage, margin added, price and the most that can be taken out. Where
// the leverage is 4, the first two types can give back all of it. With 10 and a price near the
// edge of the range most of it has to stay: of 300 only 46.79621218 are spare.
test.each([
  ['leverage_grid', '10', '300', 54_900, '46.79621218'],
  ['leverage_grid', '4', '300', 48_000, '300'],
  ['short_leverage_grid', '10', '0.01', 65_900, '0.00183759'],
  ['short_leverage_grid', '4', '0.01', 72_000, '0.01'],
  ['loan_grid', '4', '0.01', 48_000, '0.00247093'],
] as const)('a %s bot with leverage %s lives on without the most of its margin', async (...example) => {
  const [type, leverage, margin, price, most] = example;
  const id = await start(type, leverage);
  await move(type, id, 'in', margin);
  await hold(price);
  await wait();
  const look = async () => {
    const bot = await read(type, id);
    const cover = loanCover(bot, {
      debt: loanDebt(await answer(api.requestLoanRecords(id, 1, 1))),
      terms: await answer(api.queryLeverageTradeInfo('BTC', 'USDT')),
      orders: await answer(api.getQueryGridOpenOrdersObservable(id, type)),
    });
    const { lockedMargin, liquidatedPrice } = getInnerOrder(bot);
    // The app works out the price of liquidation from debt, terms and orders. It must agree with
    // the exchange's own, since the spare margin is derived from the same cover.
    expect(liquidationPriceOf(cover)?.toNumber()).toBeCloseTo(liquidatedPrice, 6);
    const spare = spareMargin(cover, lockedMargin, type !== 'leverage_grid', price);
    // Rounded down to 8 digits, as rounding up could ask for a little more than can be spared.
    return { bot, liquidatedPrice, spare: spare.toDP(8, SafeDecimal.ROUND_DOWN).toString() };
  };
  expect((await look()).spare).toBe(most);
  await move(type, id, 'out', most);
  await wait();
  const { bot, liquidatedPrice } = await look();
  expect(bot.isRunning).toBe(true);
  // After the largest withdrawal the price of liquidation is still more than 0.9% away, which is
  // about 494 dollars at 54900.
  expect(Math.abs(liquidatedPrice / price - 1)).toBeGreaterThan(0.009);
  const rest = new SafeDecimal(margin).sub(most);
  // Where all the margin was spare there is nothing left to take, and the counterproof below
  // doesn't apply.
  if (rest.isZero()) return;
  // Taking out the rest of the margin, which the app doesn't offer, liquidates the bot.
  await move(type, id, 'out', rest.toString());
  await wait();
  expect((await read(type, id)).isRunning).toBe(false);
});
