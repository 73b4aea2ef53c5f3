/*
 * Sets up a sandbox exchange for the arbitrage tests and wraps its bots in short calls.
 * `withArbitrage` registers hooks that start the server, give each test a fresh user and fill the
 * variables below, so the other helpers work only once those hooks have run. A test builds a
 * request with `fsa` or `cmFsa`, passes it to `start` or `running`, and uses the returned handle
 * to read, change or close the bot. Time on the exchange is moved by `wait`.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { measureServerTime } from '@/lib/common/serverTime';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { bearer, call, command, passFunding, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

/** The API of the user who owns the bots. */
export const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let user: SandboxUser;
/**
 * Coin totals of the whole exchange, taken once the test's user has been funded.
 */
let sums: unknown;

export const answer = <T>(request: Observable<T>): Promise<T> => firstValueFrom(request);
export const tellExchange = (name: string, body: object) => command(sandbox, name, body);
export const hold = (symbol: string, price: string) => tellExchange('prices', { symbol, price });
/**
 * Moves the exchange's clock, not real time. The server time is measured again afterwards, so that
 * the client's idea of it follows the jump.
 */
export async function wait(ms = 10_000): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: ms });
  await answer(measureServerTime());
}
const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
/** The user's available balance of a coin. */
export async function balanceOf(coin: string): Promise<string> {
  const { data } = await call(sandbox, '/apis/wapi/v1/full_balance/', {
    method: 'GET',
    headers: bearer(user.accessToken),
  });
  // A coin the user has never held may be missing from the answer, and counts as zero.
  return data.trade.currencies[coin]?.free ?? '0';
}

/**
 * Gives each test a user with money, and BTC at 60000. After each, checks that no coin came from nowhere, whatever a
 * bot did.
 */
export function withArbitrage(): void {
  beforeAll(async () => {
    sandbox = await startSandbox({ port: 0, quiet: true });
  });
  beforeEach(async () => {
    await command(sandbox, 'reset');
    await passFunding(sandbox);
    user = await useSandbox(sandbox, { USDT: '20000', USDC: '20000', BUSD: '20000' });
    // The user is new in each test, so the trading token of the previous one must be replaced
    // before a bot is started.
    await answer(acquireKeyResolver().tradingTokenManager.updateToken());
    for (const [symbol, price] of Object.entries({
      'BTC/USDT': '60000',
      'BTC.SWAP/USDT': '60030',
      'BTC.CMSWAP/USD': '60030',
    })) {
      await hold(symbol, price);
    }
    // Must come after the funding, or the user's starting money would look like coins from
    // nowhere.
    sums = await totals();
  });
  afterEach(async () => expect(await totals()).toEqual(sums));
  afterAll(() => sandbox.close());
}

const SWAP = { spotExchange: ExchangeID.VURUDUZ2, swapExchange: ExchangeID.ZORVIK_SWAP } as const;
/**
 * `more` is spread last, so a test can replace a default such as the price limit. The contract
 * starts at 60030 against 60000, a gap of 0.05%, which is above -0.1% and lets the bot open at
 * once.
 */
export const fsa = (more: object = {}): CreateOrderRequest => ({
  bot: {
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
export const cmFsa = (more: object = {}): CreateOrderRequest => ({
  bot: {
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

export async function start(request: CreateOrderRequest) {
  const { orderId, orderType } = await answer(api.createOrderObservable(request));
  const type = orderType as ArbitrageOrderType;
  // Asks the service anew at each call, so a handle doesn't show old figures. The prices are used
  // for the profit calculation alone and don't follow `hold`; pass others where the profit
  // matters.
  const order = async (spot = 60_000, swap = 60_030) => {
    const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
    if (gridOrder?.orderType !== 'fsa' && gridOrder?.orderType !== 'cm_fsa') throw new Error('The bot is gone');
    return TradeUtils.calcGridOrderProfit(gridOrder, spot, swap, []) as typeof gridOrder;
  };
  return {
    id: orderId,
    type,
    order,
    // Each type of bot has its details in a field of its own.
    bot: async (spot?: number, swap?: number) => {
      const found = await order(spot, swap);
      return found.orderType === 'fsa' ? found.exchangeFSAOrder : found.exchangeCMFSAOrder;
    },
    step: async () => (await order()).innerStatus,
    // The coin is USDT unless the transfer names another, as the cm_fsa tests do with USDC.
    transfer: (transfer: Omit<WireBotTransfer, 'coin'> & { coin?: string }) =>
      answer(api.transferProfit(type, orderId, { coin: 'USDT', ...transfer })),
    // Cancels and then waits 10 s, since closing takes the bot through several steps on the
    // exchange's clock.
    close: async () => {
      await answer(api.cancelStrategyOrder(orderId, type, { convert_into_earn_coin: true }));
      await wait();
    },
  };
}

/** Starts a bot, and waits until it runs. */
export async function running(request: CreateOrderRequest) {
  const bot = await start(request);
  await wait();
  expect(await bot.step()).toBe('running');
  return bot;
}

/** The coin in which each type of bot is paid. */
export const COINS = { fsa: 'USDT', cm_fsa: 'USDC' } as const;
