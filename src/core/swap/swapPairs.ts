import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';

export interface SwapCoin {
  coin: string;
  coinDisplay: string;
}

/** A coin that another one can be converted into, and the market that trades the two. */
export interface SwapTarget extends SwapCoin {
  targetSymbol: SymbolRecord;
}

/** The coins that each coin can be converted into. */
export type SwapMap = ReadonlyMap<string, readonly SwapTarget[]>;

/** The coin that the user gives, and the one that they get. */
export interface SwapPair {
  from?: string;
  to?: string;
}

/**
 * Sorts coins by their first letter only. Within a letter they keep the exchange's order, which puts important coins
 * first.
 */
const byFirstLetter = <T extends SwapCoin>(coins: Iterable<T>): T[] =>
  [...coins].sort((one, other) => {
    const [a = '', b = ''] = [one.coinDisplay.charAt(0), other.coinDisplay.charAt(0)];
    return a === b ? 0 : a < b ? -1 : 1;
  });

/**
 * Finds the coins that each coin can be converted into. Leveraged tokens can be given but not received here: a user who
 * buys them must have passed a quiz.
 */
export function swapMapOf(symbols: readonly SymbolRecord[]): SwapMap {
  const map = new Map<string, Map<string, SwapTarget>>();
  const add = (coin: string, target: string, targetSymbol: SymbolRecord) => {
    const targets = map.get(coin) ?? new Map<string, SwapTarget>();
    map.set(coin, targets);
    if (!targets.has(target))
      targets.set(target, { coin: target, coinDisplay: parseBaseDisplay(target), targetSymbol });
  };
  for (const symbol of symbols) {
    if (!symbol.isLeverage) add(symbol.quote, symbol.base, symbol);
    add(symbol.base, symbol.quote, symbol);
  }
  return new Map([...map].map(([coin, targets]) => [coin, byFirstLetter(targets.values())]));
}

export const swapFromCoins = (map: SwapMap): SwapCoin[] =>
  byFirstLetter([...map.keys()].map((coin) => ({ coin, coinDisplay: parseBaseDisplay(coin) })));

const targetOf = (map: SwapMap, { from, to }: SwapPair): SwapTarget | undefined =>
  from && to ? map.get(from)?.find(({ coin }) => coin === to) : undefined;

/** Changes the coin that the user gives. The other coin stays if the new one can be converted into it. */
export function withFrom(map: SwapMap, pair: SwapPair, from: string | undefined): SwapPair {
  if (!from) return {};
  if (from === pair.from || !map.has(from)) return pair;
  const next = { from, to: pair.to };
  return targetOf(map, next) ? next : { from };
}

/** Changes the coin that the user gets. Nothing changes if the first coin can't be converted into it. */
export function withTo(map: SwapMap, pair: SwapPair, to: string | undefined): SwapPair {
  if (!pair.from) return pair;
  if (!to) return { from: pair.from };
  return targetOf(map, { ...pair, to }) ? { ...pair, to } : pair;
}

/**
 * Changes both coins. The second coin is dropped if the first can't be converted into it. Without a new first coin the
 * present one stays, unless it can't be converted into the wanted coin.
 */
export function withCoins(map: SwapMap, pair: SwapPair, { from: asked, to }: SwapPair): SwapPair {
  const canCome = (from?: string) => targetOf(map, { from, to }) !== undefined;
  const from = asked || [pair.from, pair.to, ...sourcesOf(map, to ?? '').map(({ coin }) => coin)].find(canCome);
  if (!from || !map.has(from)) return pair;
  return withTo(map, { from }, to);
}

/** Exchanges the two coins, if a conversion that way is possible. */
export function exchanged(map: SwapMap, pair: SwapPair): SwapPair {
  const turned = { from: pair.to, to: pair.from };
  return targetOf(map, turned) ? turned : pair;
}

/** Coins that can be converted into a coin. */
export const sourcesOf = (map: SwapMap, coin: string): SwapTarget[] =>
  byFirstLetter(
    [...map].flatMap(([from, targets]) => {
      const target = targets.find((each) => each.coin === coin);
      return target ? { ...target, coin: from, coinDisplay: parseBaseDisplay(from) } : [];
    }),
  );

/** The market of two coins, and whether it is bought or sold there; nothing until both coins are chosen. */
export function swapMarketOf(map: SwapMap, pair: SwapPair): { symbol?: SymbolRecord; side?: ExchangeOrderSide } {
  const symbol = targetOf(map, pair)?.targetSymbol;
  if (!symbol) return {};
  return { symbol, side: pair.from === symbol.quote ? ExchangeOrderSide.buy : ExchangeOrderSide.sell };
}
