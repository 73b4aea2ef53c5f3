/** @jest-environment node */
import { firstValueFrom, type Observable } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { measureServerTime } from '@/lib/common/serverTime';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { bearer, call, command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const HOUR = 3_600_000;
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let user: SandboxUser;
let sums: unknown;

const answer = <T>(request: Observable<T>): Promise<T> => firstValueFrom(request);
const hold = (symbol: string, price: string) => command(sandbox, 'prices', { symbol, price });
async function wait(ms = 10_000): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: ms });
  await answer(measureServerTime());
}
const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
/** Everything of a coin: what is free, and what works. */
async function balanceOf(coin: string): Promise<string> {
  const { data } = await call(sandbox, '/apis/wapi/v1/full_balance/', {
    method: 'GET',
    headers: bearer(user.accessToken),
  });
  return data.trade.currencies[coin]?.free ?? '0';
}

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  await command(sandbox, 'reset');
  user = await useSandbox(sandbox, { USDT: '20000', USDC: '20000' });
  await answer(acquireKeyResolver().tradingTokenManager.updateToken());
  for (const [symbol, price] of Object.entries({
    'BTC/USDT': '60000',
    'BTC.SWAP/USDT': '60030',
    'BTC.CMSWAP/USD': '60030',
  })) {
    await hold(symbol, price);
  }
  sums = await totals();
});
// Whatever a bot did, no coin came from nowhere.
afterEach(async () => expect(await totals()).toEqual(sums));
afterAll(() => sandbox.close());

const SWAP = { spotExchange: ExchangeID.VURUDUZ2, swapExchange: ExchangeID.ZORVIK_SWAP } as const;
const fsa = (more: object = {}): CreateOrderRequest => ({
  fsaParam: {
    type: 'fsa',
    spotBase: 'BTC',
    spotQuote: 'USDT',
    swapBase: 'BTC.SWAP',
    swapQuote: 'USDT',
    ...SWAP,
    investment: '6000',
    leverage: 2,
    direction: 'long',
    price_diff_limit: '-0.001',
    price_ratio: '1',
    ...more,
  },
});
const cmFsa = (more: object = {}): CreateOrderRequest => ({
  fsaParam: {
    type: 'cm_fsa',
    base: 'BTC',
    quote: 'USDC',
    swap_base: 'BTC.CMSWAP',
    swap_quote: 'USD',
    swap_exchange: ExchangeID.ZORVIK_SWAP,
    investment: '6000',
    open_price_diff_limit: '-0.005',
    ...more,
  },
});

async function start(request: CreateOrderRequest) {
  const { orderId, orderType } = await answer(api.createOrderObservable(request));
  const type = orderType as ArbitrageOrderType;
  const order = async (spot = 60_000, swap = 60_030) => {
    const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
    if (gridOrder?.orderType !== 'fsa' && gridOrder?.orderType !== 'cm_fsa') throw new Error('The bot is gone');
    return TradeUtils.calcGridOrderProfit(gridOrder, spot, swap, []) as typeof gridOrder;
  };
  return {
    id: orderId,
    type,
    order,
    bot: async (spot?: number, swap?: number) => {
      const found = await order(spot, swap);
      return found.orderType === 'fsa' ? found.exchangeFSAOrder : found.exchangeCMFSAOrder;
    },
    step: async () => (await order()).innerStatus,
    transfer: (transfer: Omit<WireBotTransfer, 'coin'> & { coin?: string }) =>
      answer(api.transferProfit(type, orderId, { coin: 'USDT', ...transfer })),
    close: async () => {
      await answer(api.cancelStrategyOrder(orderId, type, { convert_into_earn_coin: true }));
      await wait();
    },
  };
}

/** One that has opened. */
async function running(request: CreateOrderRequest) {
  const bot = await start(request);
  await wait();
  expect(await bot.step()).toBe('running');
  return bot;
}

const COINS = { fsa: 'USDT', cm_fsa: 'USDC' } as const;

it.each([
  ['fsa', fsa()],
  ['cm_fsa', cmFsa()],
] as const)(
  'a bot of the type %s gives back to the last digit what the app says, whatever it went through',
  async (type, request) => {
    const coin = COINS[type];
    const bot = await running(request);
    await wait(16 * HOUR);
    expect((await bot.bot()).fundingFeeTimes).toBe(2);

    // The price has risen by a tenth, and with it both sides.
    for (const [symbol, price] of [
      ['BTC/USDT', '66000'],
      ['BTC.SWAP/USDT', '66030'],
      ['BTC.CMSWAP/USD', '66030'],
    ] as const) {
      await hold(symbol, price);
    }
    await bot.transfer({ type: 'investment', direction: 'in', amount: '1500', coin });
    await wait();
    expect(await bot.bot()).toMatchObject({ investment: 7500 });
    const out = type === 'fsa' ? { amount: '0.02', coin: 'BTC' } : { amount: '2000', coin };
    await bot.transfer({ type: 'investment', direction: 'out', ...out });
    await wait(8 * HOUR);

    const { investment, totalProfit } = await bot.bot(66_000, 66_030);
    expect(investment).toBeLessThan(6000);
    // Fees and the gap, but not the price.
    expect(Math.abs(totalProfit)).toBeLessThan(40);
    const free = new SafeDecimal(await balanceOf(coin));
    expect(free.add(investment).toNumber()).toBeCloseTo(20_000, 7);

    await bot.close();
    const closed = await bot.bot(0, 0);
    const coins = new SafeDecimal(await balanceOf('BTC')).mul(66_000);
    expect(coins.lt(0.1)).toBe(true);
    const got = new SafeDecimal(await balanceOf(coin)).add(coins).sub(20_000);
    expect(closed.totalProfit).toBeCloseTo(got.toNumber(), 7);
  },
);
