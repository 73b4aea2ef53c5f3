/*
 * Reads how much of the user's balances is held by bots. The list of bots comes in pages, each
 * asked for with the id of the last bot on the page before, and is joined with a read of the
 * balances into one value. `useStrategyBalance` repeats that joint read while it is followed. The
 * worth by type of bot takes another path: a single request to the provider of the given key.
 */
import { useMemo } from 'react';
import { EMPTY, expand, forkJoin, interval, map, merge, type Observable, scan, takeLast } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { FullBalance } from '@/lib/balances/balanceRecords';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useLatest } from '@/lib/common/streamHooks';
import type { BotTypeBalance } from '@/lib/trade/api/botOperations';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { STRATEGIES_PER_PAGE, type StrategyBalance, strategyBalances } from '@/lib/trade/api/strategyBalances';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { AccountApiKey } from '../account/accountInfo';
import { useApiKey } from '../account/useAccount';
import { useExchangeDataProvider } from '../market/providerHooks';
import { type LiveData, useOwnLive } from '../useLive';
import { apiKey2ExchangeApiKey } from './balanceKey';

/** Bot types, by the tag that the balance service uses for them. */
export const strategyTagMap: Partial<Record<number, ExchangeOrderType>> = {
  1: ExchangeOrderType.aip,
  2: ExchangeOrderType.ig,
  3: ExchangeOrderType.gridPro,
  4: ExchangeOrderType.gridClassic,
  5: ExchangeOrderType.gridLoan,
  6: ExchangeOrderType.gridShort,
  7: ExchangeOrderType.gridLeverage,
  8: ExchangeOrderType.gridLeverageShort,
  9: ExchangeOrderType.gridV3,
  10: ExchangeOrderType.gridV4,
  21: ExchangeOrderType.SL_Pro,
  30: ExchangeOrderType.smartTrade,
  31: ExchangeOrderType.fsa,
  41: ExchangeOrderType.SR,
  42: ExchangeOrderType.martingale,
  44: ExchangeOrderType.enhanced_aip,
};

/**
 * Only a page that isn't full ends the list. When the number of bots is an exact multiple of the
 * page size, one more request brings an empty page, which ends it.
 */
const isFull = (page: StrategyBalance[]): boolean => page.length >= STRATEGIES_PER_PAGE;

interface Progress {
  balances: StrategyBalance[];
  /**
   * False while the last page was a full one, as `balances` may then still lack bots.
   */
  isComplete: boolean;
}

/** Balances of all bots. The list grows with each page that arrives. */
export const allStrategyBalances = () =>
  strategyBalances.fetchZorvikStrategyBalance().pipe(
    expand((page) => (isFull(page) ? strategyBalances.fetchZorvikStrategyBalance(page.at(-1)?.strategyId) : EMPTY)),
    scan<StrategyBalance[], Progress>(
      ({ balances }, page) => ({ balances: [...balances, ...page], isComplete: !isFull(page) }),
      { balances: [], isComplete: false },
    ),
  );

/** The user's balances, and the part of them in each bot, both read at the same moment. */
export interface CoinsInBots {
  balance: FullBalance;
  strategies: readonly StrategyBalance[];
}

const ASK_EVERY = 5000;

/**
 * Emits once, when both sides have completed; if either fails, the whole read fails. Of the
 * growing list only the last state is taken, so a partial list never gets out.
 */
function readCoinsInBots(key: ExchangeApiKey): Observable<CoinsInBots> {
  return forkJoin({
    // The stored balances come first, so only the last value counts.
    balance: BalanceProvider.instance.getBalanceOnce(key).pipe(takeLast(1)),
    strategies: allStrategyBalances().pipe(
      takeLast(1),
      map(({ balances }) => balances),
    ),
  });
}

/**
 * Without a key there is nothing to follow. The key's id is part of the name, which tells the data
 * of different accounts apart.
 */
export function useStrategyBalance(): LiveData<CoinsInBots> {
  const key = apiKey2ExchangeApiKey(useApiKey());
  return useOwnLive(
    ['strategy balances', key?.cloudKeyId],
    key &&
      ((reloads) =>
        followByReading({
          name: 'strategy_balance',
          // Each turn reads both sides anew, so balances are not paired with the bots of an
          // earlier turn. Besides the tick every 5 seconds, `outcomeLost` also feeds `gaps`.
          read: () => readCoinsInBots(key),
          gaps: merge(interval(ASK_EVERY), outcomeLost),
          reloads,
        })),
  );
}

/** Worth of the user's bots in US dollars, by type of bot. */
export function useBotTypeBalanceByAPIKey(
  apiKey: AccountApiKey | undefined,
  isActive = true,
): BotTypeBalance | undefined {
  // No request is made without a provider or while inactive. The memo keeps the same stream
  // between draws; a new `api` or becoming active again makes a new one.
  const api = useExchangeDataProvider(apiKey)?.api;
  const stream = useMemo(
    () => (api && isActive ? requestWithRetry(api.getBotTypeBalance, { name: 'order_balance' }) : undefined),
    [api, isActive],
  );
  return useLatest(stream, `${apiKey?.key_id}`);
}
