import { filter, merge, type Observable, throttleTime } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { now } from '@/lib/common/serverTime';
import { isBotRunning } from '@/lib/trade/orderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';

const AT_MOST_EVERY = 1000;
/** A running bot that is younger than this when it is first heard of has just been opened. */
const YOUNG = 60_000;

/**
 * Only the bots that open or close. A hundred bots trade every second, and a balance is a large answer: what they trade
 * waits for the next one that comes anyway.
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

/** Balances that somebody watches are asked for soon after the user's own order, a new bot, a deposit or a withdrawal. */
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
