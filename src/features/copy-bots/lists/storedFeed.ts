import type { Observable } from 'rxjs';
import { tap } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';

const store = (bots: readonly CopyBot[]): void =>
  void LocalStorageManager.setObject(LocalStorageKey.KEY_HOME_FEED_HOT_DATA, bots);

/** Keeps the first page of the bots that are talked about most, for the next start. An empty one replaces nothing. */
export function saveHotFeedsFirstPageData(bots: readonly CopyBot[] | undefined): void {
  if (bots?.length) store(bots);
}

export const cleanHotFeedsFirstPageData = (): void => store([]);

/** What was kept. It serves once: figures of last week are worth no second look. */
export const getHotCopyFeedsFromCache = (): Observable<readonly CopyBot[]> =>
  LocalStorageManager.getObject<readonly CopyBot[]>(LocalStorageKey.KEY_HOME_FEED_HOT_DATA, []).pipe(
    tap(cleanHotFeedsFirstPageData),
  );
