import type { BehaviorSubject } from 'rxjs';
import { atMostEvery } from '@/lib/quotation/atMostEvery';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';

/**
 * Asks a question about a running grid. While the question is open, `now` gets the current price, so that the figures
 * follow it.
 */
export async function confirmAtPrice<Now extends { latest?: number }>(
  { base, quote }: PairName,
  question: (now: Now) => MoneyQuestion,
  now: BehaviorSubject<Now>,
): Promise<boolean> {
  const prices = getGlobalQuotationSocketMgr()
    .getTickerWebSocket()
    .getTickerObservableByPair(ExchangeID.VURUDUZ2, base, quote)
    .pipe(atMostEvery(1000))
    .subscribe(({ latest }) => now.next({ ...now.value, latest }));
  try {
    return await confirmMoney(question, now);
  } finally {
    prices.unsubscribe();
  }
}
