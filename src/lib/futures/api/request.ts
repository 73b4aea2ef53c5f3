import { EMPTY, expand, type Observable, toArray } from 'rxjs';
import { AccountTradeType, hosts } from '@/lib/common/dependency';
import type { SignedMethod } from '@/lib/common/Signer';
import { TradeTokenType } from '@/lib/common/tradingTokens';
import { signed } from '@/lib/trade/api/calls';
import type { WireCursorPage } from '../wireFuturesRecords';
import type { OfAccount } from '../wireFuturesRequests';

interface FuturesRequest {
  /** Path after the address of the service, such as "/trade/account_detail". */
  api: string;
  method: SignedMethod;
  query?: object;
  data?: object;
  /** Account that the call is about: the one for trading by hand, or the one of the bots. */
  accountType?: AccountTradeType;
}

/** A signed call of the futures service. Changes go out once. */
export const requestWithSignV2 = <T>({ api, method, query, data, accountType }: FuturesRequest): Observable<T> =>
  signed<T>(method, hosts().futureApiHostV2 + api, {
    query,
    body: data,
    token: accountType === AccountTradeType.bot ? TradeTokenType.spot : TradeTokenType.trader,
  });

/** Posts a request that names its account. The name is sent with the other data. */
export const postOfAccount = <T>(api: string, data: OfAccount): Observable<T> =>
  requestWithSignV2({
    api,
    method: 'POST',
    data: { accountType: AccountTradeType.trader, ...data },
    accountType: data.accountType,
  });

/** Cursor of the next page; none after the last page, where the service says "0". */
export const nextCursor = ({ next_page_cursor: cursor }: WireCursorPage): string | undefined =>
  cursor && cursor !== '0' ? cursor : undefined;

/** Reads a list whole, page by page. */
export const allPages = <P extends WireCursorPage>(read: (page_cursor?: string) => Observable<P>): Observable<P[]> =>
  read().pipe(
    expand((page) => {
      const cursor = nextCursor(page);
      return cursor ? read(cursor) : EMPTY;
    }),
    toArray(),
  );
