/*
 * Checks that the stored page of bots survives an empty save, is gone after one read, and can be
 * cleared.
 */
import { firstValueFrom } from 'rxjs';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { cleanHotFeedsFirstPageData, getHotCopyFeedsFromCache, saveHotFeedsFirstPageData } from './storedFeed';

const read = () => firstValueFrom(getHotCopyFeedsFromCache());

test('bots that were kept are shown once', async () => {
  const bots = [{ qv_order_id: '7' }] as CopyBot[];
  saveHotFeedsFirstPageData(bots);
  saveHotFeedsFirstPageData([]);
  expect(await read()).toEqual(bots);
  expect(await read()).toEqual([]);
  // Stored anew because the first read emptied it; otherwise clearing would prove nothing.
  saveHotFeedsFirstPageData(bots);
  cleanHotFeedsFirstPageData();
  expect(await read()).toEqual([]);
});
