/*
 * Checks that facts encrypted with a fresh key pair can be decrypted piece by piece and joined
 * into the same JSON.
 */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { encryptFacts } from './deviceInfo';

const { publicKey, privateKey } = generateKeyPairSync('rsa', {
  modulusLength: 4096,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});
const decrypt = (piece: string) =>
  privateDecrypt({ key: privateKey, padding: constants.RSA_PKCS1_PADDING }, Buffer.from(piece, 'base64')).toString();

// A 4096-bit key takes 512 bytes, less 11 for the padding: 501. The empty record has 11
// characters, so 490 letters fit one piece and 491 need two. The last row escapes 240 UTF-16 units
// to 6 characters each, 1451 in all: three pieces.
it.each([
  ['that just fit one piece', 'x'.repeat(501 - '{"name":""}'.length), 1],
  ['with one letter more', 'x'.repeat(502 - '{"name":""}'.length), 2],
  ['in any writing', `${'é电😀'.repeat(60)}`, 3],
])('the service reads facts %s', (_, name, pieces) => {
  const sent = encryptFacts(publicKey, { name }).split('|||');
  expect(sent).toHaveLength(pieces);
  expect(JSON.parse(sent.map(decrypt).join(''))).toEqual({ name });
});
