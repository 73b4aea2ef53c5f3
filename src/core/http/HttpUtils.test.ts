import { firstValueFrom, of } from 'rxjs';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { HttpUtils } from './HttpUtils';

const URL = 'https://config/rates.json';
const refusal = { code: 5, message: 'no' };

beforeEach(() => installTestDependency({ getAccessToken: () => of('A') }));

test('the plain forms hand over any body, the others its data', async () => {
  new TestServer(() => ({ body: refusal }));
  expect(await firstValueFrom(HttpUtils.get(URL))).toMatchObject(refusal);
  await expect(firstValueFrom(HttpUtils.getData(URL))).rejects.toMatchObject(refusal);
  new TestServer(() => ({ body: { code: 0, data: 'd' } }));
  expect(await firstValueFrom(HttpUtils.postData(URL, {}))).toBe('d');
});

test('files are asked for past the caches, with the common parameters', async () => {
  const server = new TestServer(() => ({ body: [] }));
  await firstValueFrom(HttpUtils.CDNGet(URL));
  expect(server.urlOf()).toContain('client_id=client');
  expect(server.header('Cache-Control')).toBe('max-age=0');
});

test('an upload sends the bytes as they are, to the bare address, without a type', async () => {
  const server = new TestServer(() => ({ body: '' }));
  const bytes = new Uint8Array([1, 2]).buffer;
  await HttpUtils.putData(URL, bytes);
  expect(server.urlOf()).toBe(URL);
  expect(server.requests[0]?.data).toBe(bytes);
  expect(server.header('Content-Type')).toBe('false');
});
