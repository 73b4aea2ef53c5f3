import { map, type Observable, of, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { type AIStrategy, requireAIStrategyWithSymbol } from '@/lib/trade/api/aiStrategy';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';

export const PROPOSED_DAYS = 7;
const DOLLARS = ['USD', 'USDT'];

type BackTest = NonNullable<AIStrategy['options']>[number];

export interface ProposedGrid {
  pair: PairName;
  backTest: BackTest;
}

/** Best backtest of a grid over the last days. Undefined if the grid wouldn't have earned: then it isn't suggested. */
function gainOf(strategy: AIStrategy | undefined): BackTest | undefined {
  const tests = strategy?.options?.filter(({ period }) => period === PROPOSED_DAYS) ?? [];
  const [best] = tests.sort((one, other) => new SafeDecimal(other.annualized).comparedTo(one.annualized ?? 0));
  return best && new SafeDecimal(best.annualized).gt(0) ? best : undefined;
}

/** Suggests a grid for a coin that the user has just got: against dollars if there is one, or else against USDT. */
export function proposeGrid(coin: string): Observable<ProposedGrid | undefined> {
  const ask = (pair: PairName) =>
    requireAIStrategyWithSymbol(ExchangeID.VURUDUZ2, pair.base, pair.quote).pipe(
      map((strategy): ProposedGrid | undefined => {
        const backTest = gainOf(strategy);
        return backTest && { pair, backTest };
      }),
    );
  const base = DOLLARS.includes(coin) ? 'BTC' : coin;
  if (coin === 'USDT') return ask({ base, quote: coin });
  return ask({ base, quote: 'USD' }).pipe(switchMap((found) => (found ? of(found) : ask({ base, quote: 'USDT' }))));
}
