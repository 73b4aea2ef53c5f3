import { configure } from '@testing-library/react-native/pure';
import { BehaviorSubject, firstValueFrom, of } from 'rxjs';
import { httpClient } from '@/lib/common/httpClient';
import { readFuturesAccount } from '@/lib/futures/account/futuresAccount';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox as enterSandbox, type SandboxUser } from './sandboxApp';

const userIds = new BehaviorSubject<string | undefined>(undefined);
const socket = new AccountWebSocket();

/** Starts a sandbox for people who trade perpetual contracts. */
export async function startFutures(): Promise<Sandbox> {
  // What is shown changes by itself, whenever the exchange tells something; on a busy machine that takes a while.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  configure({ asyncUtilTimeout: 20_000 });
  const sandbox = await startSandbox({ port: 0, quiet: true });
  await enterSandbox(sandbox);
  SymbolDataProvider.init();
  return sandbox;
}

export async function endFutures(sandbox: Sandbox): Promise<void> {
  userIds.next(undefined);
  socket.close();
  SymbolDataProvider.stop();
  getGlobalQuotationSocketMgr().onAppStateChanged(true);
  await sandbox.close();
  // What is still asked for must not keep the test alive.
  httpClient.defaults.adapter = () => new Promise(() => {});
}

/** A new user comes, with money to trade contracts with. */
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
