/*
 * Checks the upload and deletion of exchange keys against a test server. A fresh RSA pair stands
 * in for the service's: the code under test gets the public half, and the test decrypts what was
 * sent with the private one.
 */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { firstValueFrom, of } from 'rxjs';
import { deleteKeyFromCloud, getAllCloudApiKeyInfo, uploadApiKeyInfo } from './apiKeys';
import { installTestDependency, TestServer } from './testing';

const { publicKey, privateKey } = generateKeyPairSync('rsa', {
  modulusLength: 2048,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

function decrypt(piece: string): string {
  // Without padding removal the whole block comes back: 0, 2, random bytes that are not zero, a 0,
  // then the message. Searching from index 2 skips the leading zero and finds the one before the
  // message.
  const block = privateDecrypt({ key: privateKey, padding: constants.RSA_NO_PADDING }, Buffer.from(piece, 'base64'));
  return block.subarray(block.indexOf(0, 2) + 1).toString();
}

beforeEach(() => installTestDependency({ getRSAPublicKey: () => of(publicKey) }));

test('a key of another exchange goes out encrypted only, in pieces that the key takes; one of our own stays here', async () => {
  const server = new TestServer(() => ({ body: { code: 0, data: { key_id: '7' } } }));
  const secret = 's'.repeat(240);
  const upload = (market: string) => firstValueFrom(uploadApiKeyInfo({ market, key: 'key', secret }, 'own'));
  expect(await upload('other')).toEqual({ result: true, keyId: '7' });
  const sent = JSON.parse(server.requests[0]?.data);
  // "key|||" and 240 letters make 246 characters: one piece of 245 and one of 1.
  expect(sent.secret.split('|||').map(decrypt)).toEqual([`key|||${secret}`.slice(0, 245), 's']);
  expect(await upload('own')).toEqual({ result: true, keyId: '', msg: '' });
  expect(server.requests).toHaveLength(1);
});

test('a key that the service does not know counts as deleted, one that it keeps does not', async () => {
  // Each request takes one code; the list call at the end finds none left and gets -1, a failure
  // that comes out as an empty list.
  const codes = [0, -3, -5];
  new TestServer(() => ({ body: { code: codes.shift() ?? -1, message: '' } }));
  const results = [];
  while (codes.length > 0) results.push(await firstValueFrom(deleteKeyFromCloud('7')));
  expect(results).toEqual([true, true, false]);
  expect(await firstValueFrom(getAllCloudApiKeyInfo())).toEqual([]);
});
