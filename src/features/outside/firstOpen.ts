import { firstValueFrom } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { parseZorvikLink } from '@/core/links/appLinks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { readCopiedAddress } from '@/platform/clipboard';
import { keepCode, readLink } from './handleZorvikLink';

let answer: Promise<boolean> | undefined;

async function look(): Promise<boolean> {
  const known = await firstValueFrom(LocalStorageManager.get(LocalStorageKey.APP_IS_FIRST_OPEN));
  if (known === null) void LocalStorageManager.set(LocalStorageKey.APP_IS_FIRST_OPEN, '1');
  return known === null;
}

/**
 * Whether the app runs for the first time since it was installed. The answer stays the same until the app is started
 * again.
 */
function isFirstOpen(): Promise<boolean> {
  answer ??= look();
  return answer;
}

/**
 * Keeps the referral code of a copied link on the first start: Apple's store loses the link by which the user came. The
 * link opens nothing, since the user may have copied it for another reason.
 */
export async function readCopiedCode(startAddress: string | undefined): Promise<void> {
  if (!(await isFirstOpen()) || startAddress || !AppConstants.isIos) return;
  const link = await parseZorvikLink(await readCopiedAddress());
  if (link) keepCode(readLink(link).code);
}
