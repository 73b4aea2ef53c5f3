/*
 * Runs `HttpUtils` against a test server and a mocked `putFile`, to pin down what callers get for
 * a success, a refusal and a lost connection.
 */
import { firstValueFrom, of } from 'rxjs';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { putFile } from '@/platform/storedFile';
import { HttpUtils } from './HttpUtils';

jest.mock('@/platform/storedFile');

const URL = 'https://config/rates.json';
const refusal = { code: 5, message: 'no' };

beforeEach(() => installTestDependency({ getAccessToken: () => of('A') }));

// The same reply with code 5 is a value for `get` but an error for `getData`. With code 0,
// `postData` unwraps the body to `'d'`.
test('the plain forms hand over any body, the others its data', async () => {
  new TestServer(() => ({ body: refusal }));
  expect(await firstValueFrom(HttpUtils.get(URL))).toMatchObject(refusal);
  await expect(firstValueFrom(HttpUtils.getData(URL))).rejects.toMatchObject(refusal);
  new TestServer(() => ({ body: { code: 0, data: 'd' } }));
  expect(await firstValueFrom(HttpUtils.postData(URL, {}))).toBe('d');
});

// `CDNGet` sets only the header itself; `client_id` is added further down, in the shared request
// code.
test('files are asked for past the caches, with the common parameters', async () => {
  const server = new TestServer(() => ({ body: [] }));
  await firstValueFrom(HttpUtils.CDNGet(URL));
  expect(server.urlOf()).toContain('client_id=client');
  expect(server.header('Cache-Control')).toBe('max-age=0');
});

// The last column is the expected error, or `undefined` where the upload must succeed. Status 204
// lies within 200 to 299, 403 becomes the error's code, and a rejected `putFile` turns into
// `ERR_NETWORK`.
test.each<[string, () => Promise<number>, object | undefined]>([
  ['is there once the store has taken it', async () => 204, undefined],
  ["isn't there when the store refuses it", async () => 403, { code: 403, path: '/rates.json' }],
  ["isn't there when nothing answers", async () => Promise.reject(new Error('lost')), { code: 'ERR_NETWORK' }],
])('a file %s', async (_, answer, failure) => {
  jest.mocked(putFile).mockImplementation(answer);
  const sending = HttpUtils.putData(URL, 'file:///bank.pdf', { 'Content-Type': 'a/b' });
  if (failure) await expect(sending).rejects.toMatchObject(failure);
  else await sending;
  // `putFile` takes the file first and the address second, the reverse of `putData`.
  expect(putFile).toHaveBeenCalledWith('file:///bank.pdf', URL, { 'Content-Type': 'a/b' });
});
