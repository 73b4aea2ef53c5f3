import { REBALANCE_INDEX_TITLES } from '@/core/settings';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';

/** What the titles of the portfolios contain that people may take over. */
const TITLES = ['Public Chain All-Star', REBALANCE_INDEX_TITLES.all];
/** Only for accounts of the first edition. */
const FIRST_EDITION_TITLES = ['Top10 coins', REBALANCE_INDEX_TITLES.firstEdition];

/** The published portfolios that are meant for an account. */
export function listedIndices(list: readonly WireRebalanceIndex[], isV1: boolean): readonly WireRebalanceIndex[] {
  const titles = [...TITLES, ...(isV1 ? FIRST_EDITION_TITLES : [])].filter((title) => title !== '');
  return list.filter((index) => titles.some((title) => index.title.includes(title)));
}
