import { useEffect } from 'react';
import type { CardEncryptor } from './cardEncryptor';

export type { CardEncryptor };

const NO_VIEW = null;

const loadLibrary = () => import('openpgp');

async function encrypt(data: object, base64Key: string, time: number): Promise<string> {
  const pgp = await loadLibrary();
  const [encryptionKeys, message] = await Promise.all([
    pgp.readKey({ armoredKey: atob(base64Key) }),
    pgp.createMessage({ text: JSON.stringify(data) }),
  ]);
  return btoa(await pgp.encrypt({ message, encryptionKeys, date: new Date(time) }));
}

/**
 * Encrypts card data with the browser's own cryptography. The OpenPGP library loads as soon as the user is likely to
 * need it.
 */
export function useCardEncryptor(isLikely = true): CardEncryptor {
  useEffect(() => {
    if (isLikely) loadLibrary().catch(() => {});
  }, [isLikely]);
  return { encrypt, view: NO_VIEW };
}
