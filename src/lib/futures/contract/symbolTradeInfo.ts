import { filter, map, merge, type Observable, of, Subject, timer } from 'rxjs';
import { AccountTradeType } from '@/lib/common/dependency';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { getAccountOpens, getIsolatedModeChangeWsObservable, getLeverageChangeWsObservable } from '../api/changes';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesUser, futuresUsers, ofFuturesUser, sharedOf } from '../FuturesUser';
import { useOfFuturesUser } from '../useOfFuturesUser';
import type { FutureMarginType } from '../wireFutures';
import type { WireSymbolMode } from '../wireFuturesRecords';

/** Leverage and type of margin that the user has set for a contract. */
export interface SymbolTradeInfo {
  leverage: number;
  marginType: FutureMarginType;
}

export const toTradeInfo = ({ leverage, isolated_mode }: WireSymbolMode): SymbolTradeInfo => ({
  leverage: Number(leverage),
  marginType: isolated_mode,
});

type Change = { symbol: string } & Partial<SymbolTradeInfo>;

const READ_EVERY = 3_600_000;

/** Changes that the app itself has just made. The exchange tells them as well, perhaps later. */
const ownChangesOf = (_user: FuturesUser) => new Subject<Change>();

export const refreshSymbolTradeInfo = (change: Change): void => futuresUsers().value?.part(ownChangesOf).next(change);

const changesFor = (user: FuturesUser): Observable<Change> =>
  merge(
    user.part(ownChangesOf),
    getLeverageChangeWsObservable(),
    getIsolatedModeChangeWsObservable().pipe(
      map(({ symbol, isolated_mode }) => ({ symbol, marginType: isolated_mode })),
    ),
  );

function infosOf(user: FuturesUser) {
  const infos = new Map<string, Observable<Live<SymbolTradeInfo>>>();
  const followed = (symbol: string) =>
    follow<SymbolTradeInfo, Change>({
      name: `querySymbolFuturesTradeInfo ${symbol}`,
      read: () => FuturesApi.querySymbolFuturesTradeInfo(AccountTradeType.trader, symbol).pipe(map(toTradeInfo)),
      changes: changesFor(user).pipe(filter((change) => change.symbol === symbol)),
      apply(info, { leverage = info.leverage, marginType = info.marginType }) {
        const isSame = leverage === info.leverage && marginType === info.marginType;
        return [isSame ? info : { leverage, marginType }, true];
      },
      gaps: merge(timer(READ_EVERY, READ_EVERY), getAccountOpens(), outcomeLost),
    }).pipe(sharedOf(user));
  return (symbol: string) => {
    const info = infos.get(symbol) ?? followed(symbol);
    infos.set(symbol, info);
    return info;
  };
}

/**
 * Leverage and type of margin that the user has set for a contract. Until they are known there is no data, never the
 * usual values.
 */
export const symbolTradeInfo = (symbol: string): Observable<Live<SymbolTradeInfo>> =>
  ofFuturesUser<Live<SymbolTradeInfo>>((user) => user.part(infosOf)(symbol), of({ isReloading: false }));

/**
 * Leverage and type of margin that the user has set for a contract, for screens. All screens about one contract share
 * what is read.
 */
export function useFuturesSymbolTradeInfo(symbol: string): Partial<SymbolTradeInfo> & Pick<Live<unknown>, 'failure'> {
  const live = useOfFuturesUser(`trade info of ${symbol}`, (user) => user.part(infosOf)(symbol));
  return { ...live?.data, failure: live?.failure };
}
