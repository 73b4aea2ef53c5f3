import { REBALANCE_INDEX_TITLES } from '@/core/settings';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';

/** Parts of the titles of published portfolios that users may take over. */
const TITLES = ['Public Chain All-Star', REBALANCE_INDEX_TITLES.all];
/** Parts of further titles, for accounts of the first edition only. */
const FIRST_EDITION_TITLES = ['Top10 coins', REBALANCE_INDEX_TITLES.firstEdition];

/** The published portfolios that an account may take over. */
export function listedIndices(list: readonly WireRebalanceIndex[], isV1: boolean): readonly WireRebalanceIndex[] {
  const titles = [...TITLES, ...(isV1 ? FIRST_EDITION_TITLES : [])].filter((title) => title !== '');
  return list.filter((index) => titles.some((title) => index.title.includes(title)));
}
