import { hexToBytes } from '@noble/hashes/utils.js';
import { firstValueFrom } from 'rxjs';
import { bytesToBase64 } from '@/lib/common/base64';
import { hosts } from '@/lib/common/dependency';
import { authorized } from '@/lib/trade/api/calls';
import { UPLOAD_PATH, type WireUploadPlace } from '@/lib/trade/wireFeed';
import { type PickedFile, redrawPicture } from '@/platform/pickFile';
import { digestOf, sizeOf } from '@/platform/storedFile';
import { dispatchAccount, TYPE_ACCOUNT_UPDATE_AVATAR } from '../account/accountActions';
import { signedInUserId } from '../account/signedInUser';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';

const LONGEST_SIDE = 3000;
/** Longest side of a profile picture in pixels: three times its size on the screen. */
const LONGEST_AVATAR_SIDE = 240;
const LARGEST_AVATAR = 50_000;

/** Thrown for a picture that is too large for the service. */
export class PictureTooLarge extends Error {}

/** Draws a photo anew before it is sent, so that it no longer holds the place where it was taken. */
async function drawn(file: PickedFile, longest: number) {
  const { uri, type } = await redrawPicture(file, longest);
  return { type, uri, size: await sizeOf(uri) };
}

/** Uploads a picture for others to see. Answers its address, for use in a post. */
export async function getImageUploadURL(file: PickedFile): Promise<string> {
  const { type, uri, size } = await drawn(file, LONGEST_SIDE);
  const place = await firstValueFrom(
    authorized.get<WireUploadPlace>(hosts().kolApiHost + UPLOAD_PATH, { content_type: type, size }),
  );
  await HttpUtils.putData(place.upload_url, uri, { 'Content-Type': type });
  return place.visit_url;
}

/** Changes the signed-in user's profile picture. The app shows the new one once the service has accepted it. */
export async function updateAvatarImage(file: PickedFile): Promise<void> {
  const user = signedInUserId();
  const { type, uri, size } = await drawn(file, LONGEST_AVATAR_SIDE);
  if (size >= LARGEST_AVATAR) throw new PictureTooLarge();
  const digest = bytesToBase64(hexToBytes(await digestOf(uri)));
  const service = `${getHostConfig().accountServiceHost}/user/v2`;
  const place = await firstValueFrom(
    authorized.post<{ filename: string; url: string }>(`${service}/head_url`, {
      content_type: type,
      content_length: size,
      content_md5: digest,
    }),
  );
  await HttpUtils.putData(place.url, uri, { 'Content-Type': type, 'Content-MD5': digest });
  await firstValueFrom(authorized.postAgain(`${service}/update_head`, { filename: place.filename }));
  // Another user may have signed in meanwhile.
  if (signedInUserId() !== user) return;
  dispatchAccount(TYPE_ACCOUNT_UPDATE_AVATAR, { avatar: `${getHostConfig().avatarHost}/${place.filename}` });
}
