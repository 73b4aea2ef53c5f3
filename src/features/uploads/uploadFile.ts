import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { firstValueFrom } from 'rxjs';
import { HttpUtils } from '@/core/http/HttpUtils';
import { IdentityService } from '@/lib/account/IdentityService';
import { type PickedFile, readBytes } from '@/platform/pickFile';

const LARGEST = 10 * 1024 * 1024;

export class FileTooLarge extends Error {}
export class FileTooSmall extends Error {}

/** Sends a file to the exchange's store, unless it lies there already. Answers its name there. */
export async function uploadFile({ uri, type }: PickedFile, leastBytes = 0): Promise<string> {
  const bytes = await readBytes(uri);
  if (bytes.length > LARGEST) throw new FileTooLarge();
  if (bytes.length < leastBytes) throw new FileTooSmall();
  const place = await firstValueFrom(IdentityService.getUploadPlace(type, bytesToHex(md5(bytes))));
  if (!place.uploaded) await HttpUtils.putData(place.url ?? '', bytes);
  return place.filename;
}
