import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import type { WireStrategyBalance } from '../wireBotAnswers';
import type { WireAmount } from '../wireRecords';
import { signed } from './calls';

export const STRATEGIES_PER_PAGE = 20;

/** Balances of one bot in the spot account. */
export interface StrategyBalance {
  strategyId: string;
  strategyTag: number;
  balances: { coin: string; free: WireAmount; frozen: WireAmount }[];
}

type WireAnswer = { strategies?: WireStrategyBalance[] } | undefined;

export const strategyBalances = {
  /** A page of bots' balances. For the next page, pass the last id of this page. */
  fetchZorvikStrategyBalance: (strategyId?: string): Observable<StrategyBalance[]> =>
    signed<WireAnswer>('GET', `${hosts().zorvikSpotApiHost}/strategy_balance/`, {
      query: { limit: STRATEGIES_PER_PAGE, strategy_id: strategyId },
    }).pipe(
      map((answer) =>
        (answer?.strategies ?? []).map(({ strategy_id, strategy_tag, balances = [] }) => ({
          strategyId: strategy_id,
          strategyTag: strategy_tag,
          balances,
        })),
      ),
    ),
};
