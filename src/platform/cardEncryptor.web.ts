import type { CardEncryptor } from './cardEncryptor';

export type { CardEncryptor };

const NO_VIEW = null;

/** A browser has the library, and the cryptography that it needs, at hand. */
async function encrypt(data: object, base64Key: string, time: number): Promise<string> {
  const pgp = await import('openpgp');
  const [encryptionKeys, message] = await Promise.all([
    pgp.readKey({ armoredKey: atob(base64Key) }),
    pgp.createMessage({ text: JSON.stringify(data) }),
  ]);
  return btoa(await pgp.encrypt({ message, encryptionKeys, date: new Date(time) }));
}

export const useCardEncryptor = (): CardEncryptor => ({ encrypt, view: NO_VIEW });
