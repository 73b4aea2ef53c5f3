/*
 * Checks the handwritten RSA encryption against Node's own: a text goes through
 * `encryptWithRSAKey` with a freshly generated public key, and Node opens the result with the
 * private one. The opened block is then taken apart by hand into frame, filler, separator and
 * text.
 */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { encryptWithRSAKey } from './rsa';

describe('encryptWithRSAKey', () => {
  const key = (modulusLength: number) =>
    generateKeyPairSync('rsa', {
      modulusLength,
      publicKeyEncoding: { type: 'spki', format: 'pem' },
      privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
    });
  const { publicKey, privateKey } = key(2048);
  // RSA_NO_PADDING shows the whole block, so that the test checks the padding too.
  const block = (encrypted: string, padding = constants.RSA_NO_PADDING) =>
    privateDecrypt({ key: privateKey, padding }, Buffer.from(encrypted, 'base64'));

  it.each(['x', 'secret of 32 characters, or more…', 'a'.repeat(245)])(
    'can be read with the private key: %s',
    (text) => {
      const plain = block(encryptWithRSAKey(publicKey, text));
      expect([...plain.subarray(0, 2)]).toEqual([0, 2]);
      const end = plain.indexOf(0, 2);
      // At least 8 non-zero filler bytes follow the 0 and 2, so the 0 that ends them is at index
      // 10 or later. The longest text reaches that limit: 256 - 245 - 3 = 8.
      expect(end).toBeGreaterThanOrEqual(10);
      expect(plain.subarray(end + 1).toString()).toBe(text);
    },
  );

  it('refuses a text that is too long, and what is no key', () => {
    // One byte over the limit: a block of 256 bytes less 11 for the frame leaves 245.
    expect(() => encryptWithRSAKey(publicKey, 'a'.repeat(246))).toThrow('too long');
    expect(() => encryptWithRSAKey('-----BEGIN PUBLIC KEY-----\nAAAA\n-----END PUBLIC KEY-----', 'x')).toThrow();
  });

  it('takes a key of 4096 bits', () => {
    const long = key(4096);
    // The longest text for this key: 512 - 11 = 501 bytes.
    const encrypted = Buffer.from(encryptWithRSAKey(long.publicKey, 'b'.repeat(501)), 'base64');
    const plain = privateDecrypt({ key: long.privateKey, padding: constants.RSA_NO_PADDING }, encrypted);
    expect(plain.subarray(-501).toString()).toBe('b'.repeat(501));
  });
});
