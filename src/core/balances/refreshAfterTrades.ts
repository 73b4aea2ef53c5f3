import { filter, merge, type Observable, throttleTime } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { now } from '@/lib/common/serverTime';
import { isBotRunning } from '@/lib/trade/orderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';

const AT_MOST_EVERY = 1000;
/** Age up to which a running bot counts as new when the app first hears of it (ms). */
const YOUNG = 60_000;

/**
 * Filters the bots that start or stop. A hundred bots trade every second, and the answer with all balances is large:
 * their trades show with the next regular answer.
 */
function opensAndCloses(bots: Observable<Partial<WireBotRecord>>): Observable<unknown> {
  const known = new Map<string, string>();
  return bots.pipe(
    filter(({ qv_order_id: id, status, create_time: openedAt }) => {
      if (!id || !status) return false;
      const before = known.get(id);
      known.set(id, status);
      return before ? before !== status : !isBotRunning(status) || now() - Number(openedAt) < YOUNG;
    }),
  );
}

/** Reads the balances soon after the user's own order, a new bot, a deposit or a withdrawal, if a screen shows them. */
export function refreshBalancesAfterTrades(): void {
  const { accountWebSocket } = ExchangeDataProvider;
  merge(
    accountWebSocket.getExchangeOrderObservable(),
    accountWebSocket.getDWObservable(),
    opensAndCloses(accountWebSocket.getBotOrderObservable()),
  )
    .pipe(throttleTime(AT_MOST_EVERY, undefined, { leading: false, trailing: true }))
    .subscribe(() => BalanceProvider.instance.notifyRefreshBalance());
}
