import { firstValueFrom } from 'rxjs';
import { HttpUtils } from '@/core/http/HttpUtils';
import { IdentityService } from '@/lib/account/IdentityService';
import type { PickedFile } from '@/platform/pickFile';
import { digestOf, sizeOf } from '@/platform/storedFile';

const LARGEST = 10 * 1024 * 1024;

export class FileTooLarge extends Error {}
export class FileTooSmall extends Error {}

/** Uploads a file to the exchange's store, unless it is there already. Answers its name there. */
export async function uploadFile({ uri, type }: PickedFile, leastBytes = 0): Promise<string> {
  const size = await sizeOf(uri);
  if (size > LARGEST) throw new FileTooLarge();
  if (size < leastBytes) throw new FileTooSmall();
  const place = await firstValueFrom(IdentityService.getUploadPlace(type, await digestOf(uri)));
  if (!place.uploaded) await HttpUtils.putData(place.url ?? '', uri);
  return place.filename;
}
