import { merge, throttleTime } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';

const AT_MOST_EVERY = 1000;

/** Balances that somebody watches are asked for soon after an order or a bot has changed them. */
export function refreshBalancesAfterTrades(): void {
  const { accountWebSocket } = ExchangeDataProvider;
  merge(accountWebSocket.getExchangeOrderObservable(), accountWebSocket.getBotOrderObservable())
    .pipe(throttleTime(AT_MOST_EVERY, undefined, { leading: false, trailing: true }))
    .subscribe(() => BalanceProvider.instance.notifyRefreshBalance());
}
