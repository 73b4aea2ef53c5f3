import { map, type Observable } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { FuturesApi } from '../api/futuresApi';
import type { WireMarketIndex } from '../wireFuturesRecords';

/** The mark price of a contract now, for what is done once. Screens follow `useFuturesIndex`. */
export const queryFuturesIndexOnce = (symbol: string): Observable<WireMarketIndex & PairName> =>
  FuturesApi.getFutureMarketIndexes([symbol]).pipe(
    map(([index]) => {
      if (!index) throw ErrorGenerate.generateError(-1, 'no indexs');
      return { ...index, ...TransferToSymbol(index.symbol) };
    }),
  );
