import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, type Observable } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { measureServerTime } from '@/lib/common/serverTime';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { calcGridOrderProfit } from '@/lib/trade/profit/calcGridOrderProfit';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Sandbox } from '../sandbox/server';
import { bearer, call, command, send } from '../sandbox/testClient';
import { endFutures, enterTrader, startFutures } from './futuresApp';
import type { SandboxUser } from './sandboxApp';

/** The API of the user who owns the bots. */
export const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let user: SandboxUser;
let sums: string;

export const answer = <T>(request: Observable<T>): Promise<T> => firstValueFrom(request);
/** Sends a command to the sandbox exchange, about the user unless `body` names another account. */
export const tellExchange = (name: string, body: object) => command(sandbox, name, { account: user.email, ...body });
/** Sets a price, which then stays as it is. */
export const hold = (symbol: string, price: string) => command(sandbox, 'prices', { symbol, price });
export async function wait(ms = 10_000): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: ms });
  await answer(measureServerTime());
}

/** The user's available balance of a coin. */
export async function balanceOf(coin: string): Promise<SafeDecimal> {
  const headers = bearer(user.accessToken);
  const { data } = await call(sandbox, '/apis/wapi/v1/full_balance/', { method: 'GET', headers });
  return new SafeDecimal(data.trade.currencies[coin]?.free);
}

/**
 * How much the user's available balance of a coin grows while something is done; below 0 where that has cost something.
 */
export async function paidBy(run: () => Promise<unknown>, coin = 'USDT'): Promise<number> {
  const before = await balanceOf(coin);
  await run();
  return (await balanceOf(coin)).sub(before).toNumber();
}

/** Expects the sum of all coins to be the same: whatever a bot does, coins come from somebody and go to somebody. */
export async function expectSameTotals(): Promise<void> {
  expect(await send(sandbox, '/sandbox/totals', { method: 'GET' })).toBe(sums);
}

/** Gives each test a user with money, with Bitcoin at 60000 and Ether at 3000. */
export function withContractBots(): void {
  beforeAll(async () => {
    sandbox = await startFutures();
    SymbolDataProvider.spot.start();
  });
  beforeEach(async () => {
    await hold('BTC/USDT', '60000');
    await hold('ETH/USDT', '3000');
    user = await enterTrader(sandbox, {});
    await command(sandbox, 'deposits', { account: user.email, balances: { USDT: '20000' } });
    await answer(acquireKeyResolver().tradingTokenManager.updateToken());
    sums = await send(sandbox, '/sandbox/totals', { method: 'GET' });
  });
  afterEach(expectSameTotals);
  afterAll(() => endFutures(sandbox));
}

/** Runs the hook of a sheet as a screen would, until `isReady` accepts its result. */
export async function sheet<O>(hook: () => O, isReady: (shown: O) => boolean): Promise<O> {
  const { result, unmount } = renderHook(hook);
  try {
    await waitFor(() => expect(isReady(result.current)).toBe(true));
    return result.current;
  } finally {
    unmount();
  }
}

/** A bot as its page has it, with the profit at a price. */
export async function readBot<K extends 'gridV4Futures' | 'gridV4FuturesHedgeGrid'>(
  id: string,
  type: ExchangeOrderType,
  price: string,
): Promise<OrderOf<K>> {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(id, type));
  if (gridOrder?.orderType !== type) throw new Error('The bot is gone');
  return calcGridOrderProfit(gridOrder, Number(price)) as OrderOf<K>;
}
