import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { BehaviorSubject, firstValueFrom, of } from 'rxjs';
import { httpClient } from '@/lib/common/httpClient';
import { measureServerTime } from '@/lib/common/serverTime';
import { readFuturesAccount } from '@/lib/futures/account/futuresAccount';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import type { FuturesForm } from '@/lib/futures/entry/tradeParamsOf';
import { useFutureTradeParams } from '@/lib/futures/entry/useFutureTradeParams';
import type { FutureMarginType, OrderPositionMode } from '@/lib/futures/wireFutures';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, passFunding } from '../sandbox/testClient';
import { useSandbox as enterSandbox, type SandboxUser } from './sandboxApp';

const userIds = new BehaviorSubject<string | undefined>(undefined);
const socket = new AccountWebSocket();

/** Starts a sandbox for people who trade perpetual contracts. */
export async function startFutures(): Promise<Sandbox> {
  // What the hooks show changes by itself, whenever the exchange tells something. React needn't warn of changes outside
  // `act`.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const sandbox = await startSandbox({ port: 0, quiet: true });
  await passFunding(sandbox);
  await enterSandbox(sandbox);
  await firstValueFrom(measureServerTime());
  SymbolDataProvider.init();
  await waitFor(() => expect(SymbolDataProvider.getSymbol('BTC.PERP/USDT')).toBeDefined());
  return sandbox;
}

export async function endFutures(sandbox: Sandbox): Promise<void> {
  userIds.next(undefined);
  socket.close();
  SymbolDataProvider.stop();
  getGlobalQuotationSocketMgr().onAppStateChanged(true);
  await sandbox.close();
  // Requests that are still open must not keep the test alive.
  httpClient.defaults.adapter = () => new Promise(() => {});
}

/** Signs in a new user, with money to trade contracts with. */
export async function enterTrader(
  sandbox: Sandbox,
  balances: Record<string, string> = { USDT: '1000' },
): Promise<SandboxUser> {
  userIds.next(undefined);
  const user = await enterSandbox(
    sandbox,
    {},
    {
      registerUserId: () => userIds,
      getAccountWebSocket: () => of(socket),
      getSymbolInfo: (pair) => SymbolDataProvider.getSymbol(pair),
    },
  );
  await command(sandbox, 'deposits', { account: user.email, balances, pocket: 'futures' });
  socket.open();
  userIds.next(user.userId);
  return user;
}

export const contract = (symbol = 'BTC.PERP/USDT'): SymbolRecord => {
  const record = SymbolDataProvider.getSymbol(symbol);
  if (!record) throw new Error(`There is no ${symbol}`);
  return record;
};

/** The positions of a contract as the exchange has them now. */
export const positionsOf = async (symbol = 'BTC.PERP/USDT') =>
  (await firstValueFrom(readFuturesAccount())).positionMap.get(symbol) ?? [];

export const PRICE = '60000';

/** Signs in a new user who trades Bitcoin at 60,000, with these settings. */
export async function beginWith(
  sandbox: Sandbox,
  mode: OrderPositionMode,
  margin: FutureMarginType,
  balances?: { USDT: string },
): Promise<void> {
  await enterTrader(sandbox, balances);
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: PRICE });
  await command(sandbox, 'prices', { symbol: 'BTC.PERP/USDT', price: PRICE });
  await firstValueFrom(FuturesApi.setPositionModeApi(mode));
  await firstValueFrom(FuturesApi.updateMarginType('BTC.PERP/USDT', margin));
}

/** Order form for a purchase of 0.01 BTC at the market price, changed by what is `entered`. */
export const orderForm = (entered: Partial<FuturesForm>): FuturesForm => ({
  symbolInfo: contract(),
  orderSide: 'buy',
  orderTypeUI: 'market',
  reduceOnly: false,
  postOnly: false,
  investSide: 'base',
  price: '',
  qty: '0.01',
  curPrice: PRICE,
  ...entered,
});

/** Result of the order form after these entries. */
export async function form(entered: Partial<FuturesForm>) {
  const values = orderForm(entered);
  const { result, unmount } = renderHook(() => useFutureTradeParams(values));
  await waitFor(() => expect(result.current.canBuyDisplay).not.toBe(''));
  unmount();
  return result.current;
}

export const place = async (entered: Partial<FuturesForm>) => firstValueFrom((await form(entered)).createOrder());
