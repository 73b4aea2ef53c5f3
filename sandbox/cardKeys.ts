import { createHash } from 'node:crypto';
import { decrypt, generateKey, type PrivateKey, readMessage } from 'openpgp';
import { DAY } from '@/lib/common/durations';
import { isRecord } from './fields';

export const KEY_ID = 'key1';

const base64 = (text: string) => Buffer.from(text).toString('base64');
const plain = (text: string) => Buffer.from(text, 'base64').toString();

let keys: Promise<{ privateKey: PrivateKey; armored: string }> | undefined;

/**
 * Keys of the card processor, made anew in each run when the first card comes. They are dated a day back: a clock that
 * is a moment behind would refuse newer ones.
 */
const ownKeys = () => {
  keys ??= generateKey({
    type: 'ecc',
    userIDs: [{ name: 'Card processor (test)' }],
    format: 'object',
    date: new Date(Date.now() - DAY),
  }).then(({ privateKey, publicKey }) => ({ privateKey, armored: publicKey.armor() }));
  return keys;
};

/** Public key for which the app encrypts cards. */
export const publicCardKey = async (): Promise<string> => base64((await ownKeys()).armored);

/** Decrypts what the app has sent of a card. Returns nothing where it can't be read. */
export async function readCardData(encrypted: string): Promise<Readonly<Record<string, unknown>> | undefined> {
  try {
    const message = await readMessage({ armoredMessage: plain(encrypted) });
    const { data } = await decrypt({ message, decryptionKeys: (await ownKeys()).privateKey });
    const card: unknown = JSON.parse(String(data));
    return isRecord(card) ? card : undefined;
  } catch {
    return undefined;
  }
}

/** MD5 digest, by which processors compare what the app has sent. */
export const digestOf = (text: string): string => createHash('md5').update(text).digest('hex');
