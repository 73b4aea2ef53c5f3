/*
 * Sends requests through the app's HTTP client with faked answers and a mocked measuring kit, and
 * checks what the kit learns.
 */
import { loadHttpClient } from '@/lib/common/loadHttpClient';
import { startRequestTimes } from '@/platform/requestTimes';
import { measureRequests } from './requestTimes';

jest.mock('@/platform/requestTimes');

it('tells of a request its host and path, how it ended, and nothing else; and never disturbs it', async () => {
  const end = jest.fn();
  const measure = jest.fn((address: string) => {
    // Throws before an `end` is handed out, so this request appears among the measured addresses
    // but not among the ended ones.
    if (address.endsWith('/odd')) throw new Error('The kit has failed');
    return end;
  });
  jest.mocked(startRequestTimes).mockResolvedValue(measure);
  // Has to come before the requests, because it adds the interceptors that measure them.
  await measureRequests();
  const client = await loadHttpClient();
  const answer = (status: number) => async (config: object) => {
    const response = { status, statusText: '', headers: { 'content-type': 'text/plain' }, data: {}, config };
    if (status < 400) return response;
    // Shaped like an Axios error, with `config` to find the running measurement and `response` to
    // read the status.
    throw Object.assign(new Error('no'), { isAxiosError: true, config, response });
  };
  const ask = (url: string, status: number) =>
    client.request({ url, adapter: answer(status) as never, repeatable: false }).catch(() => 'refused');

  await ask('https://api.test/orders/?token=secret', 200);
  expect(await ask('https://api.test/user#secret', 404)).toBe('refused');
  await ask('https://api.test/odd', 200);
  expect(measure.mock.calls.map(([address]) => address)).toEqual([
    'https://api.test/orders/',
    'https://api.test/user',
    'https://api.test/odd',
  ]);
  expect(end.mock.calls).toEqual([
    [{ status: 200, contentType: 'text/plain' }],
    [{ status: 404, contentType: 'text/plain' }],
  ]);
});
