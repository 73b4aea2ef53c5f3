import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';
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

/** Asks for a record of lists. The service may answer nothing at all where there is none. */
export const requestLists = <T extends object>(request: FuturesRequest): Observable<Partial<T>> =>
  requestWithSignV2<Partial<T> | undefined>(request).pipe(map((lists = {}) => lists));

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

/**
 * Reads a list whole, page by page. The service may name a next page after the last one: an empty page ends the list, and
 * so does one that names itself.
 */
export function allPages<P extends WireCursorPage, T>(
  read: (page_cursor?: string) => Observable<P>,
  itemsOf: (page: P) => readonly T[] | undefined,
): Observable<readonly T[]> {
  const readFrom = (cursor?: string) =>
    read(cursor).pipe(
      map((page) => {
        const [items, next] = [itemsOf(page) ?? [], nextCursor(page)];
        return { items, next: items.length > 0 && next !== cursor ? next : undefined };
      }),
    );
  return readFrom().pipe(
    expand(({ next }) => (next ? readFrom(next) : EMPTY)),
    reduce<{ items: readonly T[] }, readonly T[]>((all, { items }) => [...all, ...items], []),
  );
}
