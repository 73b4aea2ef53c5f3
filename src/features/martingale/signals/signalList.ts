import { useEffect, useMemo, useReducer } from 'react';
import { map, type Observable } from 'rxjs';
import { type Asked, askService } from '@/lib/bot-trading/martingale/serviceHooks';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useLatest } from '@/lib/common/streamHooks';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';

const { martingale } = ExchangeOrderType;
const NONE: readonly WireStartSignal[] = [];

/**
 * Signals that bots on a pair can wait for, and a function that asks for them again. A failure is shown to the user.
 */
export function useSignalList(tradeAPI: TradeAPI, base: string, quote: string) {
  const [attempt, refreshFunc] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks again
  const answers = useMemo(
    () =>
      askService<readonly WireStartSignal[]>(
        'querySignalList',
        () => tradeAPI.querySignalList(martingale, base, quote),
        NONE,
      ),
    [tradeAPI, base, quote, attempt],
  );
  const [data, loading, error]: Asked<readonly WireStartSignal[]> = useLatest(
    answers,
    `${base}/${quote} ${attempt}`,
  ) ?? [NONE, true, ''];
  useEffect(() => {
    if (error) toast(error);
  }, [error]);
  return { data, loading, refreshFunc };
}

/** The signal that a bot waits for, as the service describes it. It fails where the service doesn't know the signal. */
export const querySingleSignalItem = (
  tradeAPI: TradeAPI,
  base: string,
  quote: string,
  signalType: string,
): Observable<WireStartSignal> =>
  requestWithRetry(() => tradeAPI.querySignalList(martingale, base, quote, signalType), {
    name: 'querySingleSignalItem',
    maxRetryCount: 3,
  }).pipe(
    map(([signal]) => {
      if (!signal) throw new Error(`There is no signal "${signalType}"`);
      return signal;
    }),
  );
