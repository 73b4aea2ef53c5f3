import { useMemo } from 'react';
import { filter, map } from 'rxjs';
import { useLatest } from '@/lib/common/streamHooks';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';

/** Mark price of a contract, by which its margin is worked out; nothing until it is known. */
export function useMarkPrice({ base, quote }: PairName, isActive: boolean): string | undefined {
  const prices = useMemo(() => {
    if (!isActive || !base || !quote) return undefined;
    return getGlobalQuotationSocketMgr()
      .getMarkPriceWebSocket()
      .getMarkPriceObservable(ExchangeID.ZORVIK_SWAP, base, quote)
      .pipe(
        // A message can leave out this contract. Its last mark price is then kept.
        filter((record) => record !== undefined),
        map(({ price }) => price),
      );
  }, [base, quote, isActive]);
  return useLatest(prices, `${base}/${quote}`);
}
