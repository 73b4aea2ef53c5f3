import { firstValueFrom } from 'rxjs';
import { HttpUtils } from '@/core/http/HttpUtils';
import { IdentityService } from '@/lib/account/IdentityService';
import { deletePickedFile } from '@/platform/pickedFiles';
import { type PickedFile, redrawPicture } from '@/platform/pickFile';
import { digestOf, sizeOf } from '@/platform/storedFile';

const LARGEST = 10 * 1024 * 1024;
/** Types of files that the exchange's store takes. */
const TAKEN = ['image/png', 'image/jpeg', 'application/pdf'];
const LONGEST_SIDE = 3000;

export class FileTooLarge extends Error {}
export class FileTooSmall extends Error {}

/**
 * Uploads a file to the exchange's store, unless it is there already. Answers its name there. Pictures of types that the
 * store doesn't take, such as an iPhone's HEIC, become JPEGs.
 */
export async function uploadFile(file: PickedFile, leastBytes = 0): Promise<string> {
  if (TAKEN.includes(file.type)) return send(file, leastBytes);
  const drawn = await redrawPicture(file, LONGEST_SIDE);
  try {
    return await send(drawn, leastBytes);
  } finally {
    deletePickedFile(drawn.uri);
  }
}

async function send({ uri, type }: PickedFile, leastBytes: number): Promise<string> {
  const size = await sizeOf(uri);
  if (size > LARGEST) throw new FileTooLarge();
  if (size < leastBytes) throw new FileTooSmall();
  const place = await firstValueFrom(IdentityService.getUploadPlace(type, await digestOf(uri)));
  if (!place.uploaded) await HttpUtils.putData(place.url ?? '', uri);
  return place.filename;
}
