import { constants, createPublicKey, privateDecrypt } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const privateKeys = {
  trading: readKey('trading'),
  account: readKey('account'),
};

/** Decrypts what the app has encrypted with the public key: RSA with PKCS#1 v1.5 padding, in base64. */
export function decrypt(key: keyof typeof privateKeys, encrypted: string): string {
  const padded = { key: privateKeys[key], padding: constants.RSA_PKCS1_PADDING };
  return privateDecrypt(padded, Buffer.from(encrypted, 'base64')).toString();
}

/** Public key with which the app encrypts, in PEM. */
export const publicKeyOf = (key: keyof typeof privateKeys): string =>
  createPublicKey(privateKeys[key]).export({ type: 'spki', format: 'pem' }).toString();

function readKey(name: string): string {
  return readFileSync(join(__dirname, 'keys', `${name}.pem`), 'utf8');
}
