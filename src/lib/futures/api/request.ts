import { EMPTY, expand, type Observable, toArray } from 'rxjs';
import { AccountTradeType, hosts } from '@/lib/common/dependency';
import type { SignedMethod } from '@/lib/common/Signer';
import { TradeTokenType } from '@/lib/common/tradingTokens';
import { signed } from '@/lib/trade/api/calls';
import type { WireCursorPage } from '../wireFuturesRecords';
import type { OfAccount } from '../wireFuturesRequests';

interface FuturesRequest {
  /** After the address of the service: "/trade/account_detail". */
  api: string;
  method: SignedMethod;
  query?: object;
  data?: object;
  /** Bots have an account of their own, beside the one that people trade with. */
  accountType?: AccountTradeType;
}

/** A signed call of the futures service. Changes go out once. */
export const requestWithSignV2 = <T>({ api, method, query, data, accountType }: FuturesRequest): Observable<T> =>
  signed<T>(method, hosts().futureApiHostV2 + api, {
    query,
    body: data,
    token: accountType === AccountTradeType.bot ? TradeTokenType.spot : TradeTokenType.trader,
  });

/** A call whose request names the account. It is part of what is sent. */
export const postOfAccount = <T>(api: string, data: OfAccount): Observable<T> =>
  requestWithSignV2({
    api,
    method: 'POST',
    data: { accountType: AccountTradeType.trader, ...data },
    accountType: data.accountType,
  });

/** The service says "0" after the last page. */
export const nextCursor = ({ next_page_cursor: cursor }: WireCursorPage): string | undefined =>
  cursor && cursor !== '0' ? cursor : undefined;

/** A list that is needed whole, page by page. */
export const allPages = <P extends WireCursorPage>(read: (page_cursor?: string) => Observable<P>): Observable<P[]> =>
  read().pipe(
    expand((page) => {
      const cursor = nextCursor(page);
      return cursor ? read(cursor) : EMPTY;
    }),
    toArray(),
  );
