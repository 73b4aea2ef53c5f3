import type { Observable } from 'rxjs';
import { tap } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';

const store = (bots: readonly CopyBot[]): void =>
  void LocalStorageManager.setObject(LocalStorageKey.KEY_HOME_FEED_HOT_DATA, bots);

/** Stores the first page of the most discussed bots for the next start. An empty page replaces nothing. */
export function saveHotFeedsFirstPageData(bots: readonly CopyBot[] | undefined): void {
  if (bots?.length) store(bots);
}

export const cleanHotFeedsFirstPageData = (): void => store([]);

/** The stored page of bots. It is deleted once read: old figures aren't worth a second look. */
export const getHotCopyFeedsFromCache = (): Observable<readonly CopyBot[]> =>
  LocalStorageManager.getObject<readonly CopyBot[]>(LocalStorageKey.KEY_HOME_FEED_HOT_DATA, []).pipe(
    tap(cleanHotFeedsFirstPageData),
  );
