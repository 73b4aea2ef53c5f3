import { map, type Observable } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { FuturesApi } from '../api/futuresApi';
import type { WireMarketIndex } from '../wireFuturesRecords';

/** Reads the mark price of a contract once, for an action now. Screens follow `useFuturesIndex`. */
export const queryFuturesIndexOnce = (symbol: string): Observable<WireMarketIndex & PairName> =>
  FuturesApi.getFutureMarketIndexes([symbol]).pipe(
    map(([index]) => {
      if (!index) throw ErrorGenerate.generateError(-1, 'no indexs');
      return { ...index, ...TransferToSymbol(index.symbol) };
    }),
  );
