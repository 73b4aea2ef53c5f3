import { md5 } from '@noble/hashes/legacy.js';
import { firstValueFrom } from 'rxjs';
import { bytesToBase64 } from '@/lib/common/base64';
import { hosts } from '@/lib/common/dependency';
import { authorized } from '@/lib/trade/api/calls';
import { UPLOAD_PATH, type WireUploadPlace } from '@/lib/trade/wireFeed';
import { type PickedFile, readBytes, redrawPicture } from '@/platform/pickFile';
import { dispatchAccount, TYPE_ACCOUNT_UPDATE_AVATAR } from '../account/accountActions';
import { signedInUserId } from '../account/signedInUser';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';

const LONGEST_SIDE = 3000;
/** Three times as large as it is shown. */
const LONGEST_AVATAR_SIDE = 240;
const LARGEST_AVATAR = 50_000;

/** Of a picture that the service doesn't take. */
export class PictureTooLarge extends Error {}

/** What leaves the device of a photo: the picture, without the place where it was taken. */
async function drawn(file: PickedFile, longest: number) {
  const { uri, type } = await redrawPicture(file, longest);
  return { type, bytes: await readBytes(uri) };
}

/** Puts a picture where others can see it. Answers the name under which posts have it. */
export async function getImageUploadURL(file: PickedFile): Promise<string> {
  const { type, bytes } = await drawn(file, LONGEST_SIDE);
  const place = await firstValueFrom(
    authorized.get<WireUploadPlace>(hosts().kolApiHost + UPLOAD_PATH, { content_type: type, size: bytes.length }),
  );
  await HttpUtils.putData(place.upload_url, bytes, { 'Content-Type': type });
  return place.visit_url;
}

/** Gives the signed-in user another picture among people. The app shows it once the service has taken it. */
export async function updateAvatarImage(file: PickedFile): Promise<void> {
  const user = signedInUserId();
  const { type, bytes } = await drawn(file, LONGEST_AVATAR_SIDE);
  if (bytes.length >= LARGEST_AVATAR) throw new PictureTooLarge();
  const digest = bytesToBase64(md5(bytes));
  const service = `${getHostConfig().accountServiceHost}/user/v2`;
  const place = await firstValueFrom(
    authorized.post<{ filename: string; url: string }>(`${service}/head_url`, {
      content_type: type,
      content_length: bytes.length,
      content_md5: digest,
    }),
  );
  await HttpUtils.putData(place.url, bytes, { 'Content-Type': type, 'Content-MD5': digest });
  await firstValueFrom(authorized.postAgain(`${service}/update_head`, { filename: place.filename }));
  // Somebody else may have signed in meanwhile.
  if (signedInUserId() !== user) return;
  dispatchAccount(TYPE_ACCOUNT_UPDATE_AVATAR, { avatar: `${getHostConfig().avatarHost}/${place.filename}` });
}
