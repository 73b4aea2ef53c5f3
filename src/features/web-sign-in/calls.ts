import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { getHostConfig } from '@/core/host/HostConfig';
import { WEB_SIGN_IN_PATHS } from '@/lib/account/wireWebSignIn';
import { decryptApiSecret } from '@/lib/common/apiSecret';
import { random32String } from '@/lib/common/crypto';
import { digestOf } from '@/lib/common/digest';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { type ReadBy, recordOf, text } from '@/lib/common/readers';

const readAnswer = recordOf({ data: recordOf({ encrypt_data: text }, 'encrypt_data') }, 'data');

/** The browser that waits for the sign-in. */
const readWaiting = recordOf({ token: text, browser: text, ip_country: text, ip_city: text }, 'token');

export interface WebSignIn extends ReadBy<typeof readWaiting> {
  id: string;
  nonce: string;
}

const post = (path: keyof typeof WEB_SIGN_IN_PATHS, body: object) =>
  firstValueFrom(
    ObservableUtils.postV2(getHostConfig().accountServiceHost + WEB_SIGN_IN_PATHS[path], body, undefined, true),
  );

function decrypted(encrypted: string, nonce: string): WebSignIn | undefined {
  try {
    const waiting = readWaiting(JSON.parse(decryptApiSecret(encrypted, nonce)));
    return waiting && { ...waiting, nonce, id: '' };
  } catch {
    return undefined;
  }
}

/** The browser that shows a code; nothing if the answer can't be read. */
export async function verifyQrCode(id: string): Promise<WebSignIn | undefined> {
  // Key that decrypts the answer. It is used for this scan only, and never stored.
  const nonce = random32String();
  const answer = readAnswer(await post('verify', { qrcode_id: id, nonce }));
  const waiting = answer && decrypted(answer.data.encrypt_data, nonce);
  return waiting && { ...waiting, id };
}

/** Signs in the waiting browser as the user of this app. */
export async function confirmQrCodeLogin({ id, token, nonce }: WebSignIn, keep: boolean): Promise<void> {
  const accessToken = await firstValueFrom(AccountManager.shared.getAccessToken());
  await post('confirm', {
    qrcode_id: id,
    token,
    sign: digestOf(accessToken + id + nonce),
    keep_login_state: keep,
  });
}
