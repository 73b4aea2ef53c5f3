import { useMemo } from 'react';
import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useAnswer } from '../../common/streamHooks';
import { useSymbolAll } from '../../quotation/symbolHooks';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { WireRebalanceIndex } from '../../trade/wireAdvice';
import { SR_QUOTE, type SRSymbol, USDTSymbol } from './portfolio';

const TOP_COINS = ['BTC', 'ETH', 'MBTC', 'METH'];

export interface CoinSection {
  name: MessageKey;
  data: SRSymbol[];
}

/** Coins that a portfolio can hold, the best known first. A section without coins is left out. */
export function spotSections(
  symbols: readonly SymbolRecord[],
  searchText: string,
  except: readonly Pick<SRSymbol, 'base'>[] = [],
): CoinSection[] {
  // Until the markets are known there is nothing to choose from: the quote coin alone would look like the whole list.
  if (symbols.length === 0) return [];
  const wanted = searchText.trim().toUpperCase();
  const fits = ({ base, baseDisplay }: SRSymbol) =>
    baseDisplay.toUpperCase().includes(wanted) && except.every((other) => other.base !== base);
  const coins = symbols.filter(({ quote, isLeverage }) => quote === SR_QUOTE && !isLeverage);
  const isTop = ({ base }: SRSymbol) => TOP_COINS.includes(base);
  const sections: CoinSection[] = [
    { name: 'top_cap_coin', data: [...coins.filter(isTop), USDTSymbol].filter(fits) },
    { name: 'other_coins', data: coins.filter((coin) => !isTop(coin) && fits(coin)) },
  ];
  return sections.filter(({ data }) => data.length > 0);
}

export function useSpotSectionList(searchText: string, except?: readonly Pick<SRSymbol, 'base'>[]): CoinSection[] {
  const { symbols } = useSymbolAll().spotSymbolData;
  return useMemo(() => spotSections(symbols, searchText, except), [symbols, searchText, except]);
}

export const SRMIndexFilterType = {
  trending: 'trending',
  profit: 'profit',
  publishedTime: 'publishedTime',
} as const;
export type SRMIndexFilterType = (typeof SRMIndexFilterType)[keyof typeof SRMIndexFilterType];

const SORTED_BY = {
  trending: 'order_count',
  profit: 'change_180d',
  publishedTime: 'create_time',
} as const satisfies Record<SRMIndexFilterType, keyof WireRebalanceIndex>;

/** Sorts portfolios by the chosen figure, the largest first. */
export const sortIndices = (list: readonly WireRebalanceIndex[], filter: SRMIndexFilterType): WireRebalanceIndex[] =>
  [...list].sort((one, other) => new SafeDecimal(other[SORTED_BY[filter]]).comparedTo(one[SORTED_BY[filter]]));

/**
 * Portfolios that the exchange has published, sorted by the chosen figure. They are the first group in the service's
 * answer. Another sorting sends no new request.
 */
export function useSRMultiAdviceGroupIndexs(tradeAPI: TradeAPI, filter: SRMIndexFilterType) {
  const { data: groups, ...state } = useAnswer('published indices', () => tradeAPI.fetchSRMultiAdviceGroupIndexs());
  const list = useMemo(() => groups && sortIndices(groups[0]?.list ?? [], filter), [groups, filter]);
  return { ...state, data: list };
}
