import { createContext, useContext, useMemo } from 'react';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { toSymbol } from '@/lib/trade/symbolNames';
import { type Loading, useOfFuturesUser } from '../useOfFuturesUser';
import { BaseCoinType } from '../wireFutures';
import { reloadAccount, sharedAccountOf } from './futuresAccount';
import { type FuturesPosition, processPositionWithPrice } from './positions';
import { type FuturesAccount, type FuturesBalance, isLiquidatingMode } from './toAccount';

/*
 * The hooks of this file are for the account that the user trades contracts with, for `Loaded`: data is absent until it
 * is known. All of them share the same requests. A screen that isn't in front passes `enabled` as false and keeps its
 * last data.
 */

/** Account that all hooks below it show in place of the user's own, for screens about another account. */
export const CustomAsset = createContext<FuturesAccount | undefined>(undefined);

export function useCustomAssets(enabled = true): Loading<FuturesAccount> {
  const given = useContext(CustomAsset);
  const own = useOfFuturesUser('account', (user) => user.part(sharedAccountOf).live, enabled && !given);
  return useMemo(
    () => ({ isReloading: false, ...(given ? { data: given } : own), reload: reloadAccount }),
    [given, own],
  );
}

/** A part of the account, worked out again when `name` changes: `read` may be another function at each draw. */
function usePartOfAccount<T>(name: string, enabled: boolean, read: (account: FuturesAccount) => T): Loading<T> {
  const account = useCustomAssets(enabled);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the name tells when something else is wanted
  return useMemo(() => ({ ...account, data: account.data && read(account.data) }), [account, name]);
}

export const usePositionWithId = (id: string, enabled = true): FuturesPosition | undefined =>
  useCustomAssets(enabled).data?.positionIdMap.get(id);

const newestFirst = (one: FuturesPosition, other: FuturesPosition) =>
  (other.updated_time ?? 0) - (one.updated_time ?? 0);
const byName = (one: FuturesPosition, other: FuturesPosition) => (one.symbol < other.symbol ? -1 : 1);

/** Positions in the order of the list: the contract on screen, Bitcoin, Ether, the others, and play money last. */
export function inOrder(account: FuturesAccount, currentSymbol = '', withDemo = true): readonly FuturesPosition[] {
  const { positions, virtualPositions } = account;
  const demo = withDemo ? virtualPositions : [];
  const isCurrent = ({ symbol }: FuturesPosition) => symbol === currentSymbol;
  const others = positions.filter((position) => !isCurrent(position));
  const isOf = (base: string) => (position: FuturesPosition) => position.symbol.startsWith(`${base}/`);
  const [isBitcoin, isEther] = [isOf(BaseCoinType.BTC), isOf(BaseCoinType.ETH)];
  return [
    ...[...positions, ...demo].filter(isCurrent),
    ...others.filter(isBitcoin),
    ...others.filter(isEther),
    ...others.filter((position) => !isBitcoin(position) && !isEther(position)).sort(newestFirst),
    ...demo.filter((position) => !isCurrent(position)).sort(byName),
  ];
}

interface PositionsList {
  positions: readonly FuturesPosition[];
  positionMap: FuturesAccount['positionMap'];
  /** Number of positions, without those in play money. */
  totalCount: number;
}

interface ListOptions {
  currentSymbol?: string;
  enabled?: boolean;
  /** Must stay the same function between draws, as long as it keeps the same positions. */
  filter?: (position: FuturesPosition) => boolean;
  withDemo?: boolean;
}

export function usePositionsList(options: ListOptions = {}): Loading<PositionsList> {
  const { currentSymbol, enabled = true, filter, withDemo = true } = options;
  const list = usePartOfAccount(`${currentSymbol} ${withDemo}`, enabled, (account) => ({
    positions: inOrder(account, currentSymbol, withDemo),
    positionMap: account.positionMap,
    totalCount: account.positions.length,
  }));
  return useMemo(() => {
    const { data } = list;
    return data && filter ? { ...list, data: { ...data, positions: data.positions.filter(filter) } } : list;
  }, [list, filter]);
}

const sum = (amounts: DecimalInput[]): string => SafeDecimal.sum(amounts.map(SafeDecimal.abs)).toString();

/** The account's balances in the two coins of a contract, and its positions in that contract. */
export function useFPBalanceInfo(base: string, quote: string, enabled = true) {
  return usePartOfAccount(toSymbol(base, quote), enabled, (account) => {
    const position = account.positionMap.get(toSymbol(base, quote)) ?? [];
    return {
      baseBalance: account.balanceMap.get(base),
      quoteBalance: account.balanceMap.get(quote),
      position,
      riskState: account.riskState,
      positionValue: sum(position.map(({ positionValue }) => positionValue)),
      initMargin: sum(position.map(({ initialMargin }) => initialMargin)),
    };
  });
}

const nothingOf = (coin: string): FuturesBalance => ({
  coin,
  free: '0',
  debts: '0',
  unrealized_pnl: '0',
  total_initial_margin: '0',
  assets: '0',
  transferable: '0',
  availableMargin: '0',
});

/** Balance of a coin; 0 for a coin that the exchange doesn't list. */
export const useCustomBalance = (coin: string, enabled = true): Loading<FuturesBalance> =>
  usePartOfAccount(coin, enabled, ({ balanceMap }) => balanceMap.get(coin) ?? nothingOf(coin));

export const useAccountRiskState = (enabled = true) =>
  usePartOfAccount('risk', enabled, ({ riskState, quoteRisks, quoteRiskMap }) => ({
    riskState,
    isLiquidating: isLiquidatingMode(riskState),
    quoteRisks,
    quoteRiskMap,
  }));

export const useCurrencyRiskState = (coin: string, enabled = true) =>
  useCustomAssets(enabled).data?.quoteRiskMap.get(coin);

/** A position valued at the latest price in place of the mark price. */
export const usePositionPnlByLatestPrice = (position: FuturesPosition, price?: DecimalInput, enabled = true) =>
  useMemo(() => (enabled && price ? processPositionWithPrice(position, price) : position), [position, price, enabled]);
