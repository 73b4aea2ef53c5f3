/*
 * Runs `upLoadImage` against a test server that plays both the service that gives out an upload
 * address for each picture and the store that takes the form. Key and address follow from the
 * picture's size, so pictures in one test need different sizes to be told apart. Reading files is
 * mocked: the bytes of a picture spell its own name, which lets the first test compare the whole
 * body.
 */
import { firstValueFrom } from 'rxjs';
import { installTestDependency, type TestAnswer, TestServer } from '@/lib/common/testing';
import { readBytes } from '@/platform/pickFile';
import { type FeedbackImage, MAX_SIZE_LIMIT, upLoadImage } from './upLoadImage';

jest.mock('@/platform/pickFile');

const picture = (fileName: string, fileSize = 3): FeedbackImage => ({
  uri: `file:///${fileName}`,
  type: 'image/png',
  fileName,
  fileSize,
});

/** Gives each picture an address by its size. `takes` answers the uploads to these addresses. */
const serve = (takes: (url: string) => TestAnswer) =>
  new TestServer(({ url = '', data }) => {
    if (!url.includes('/feedback/resource/?')) return takes(url);
    const key = `key${JSON.parse(data).size}`;
    const upload_body = { policy: 'p', signature: key };
    return { body: { code: 0, data: { upload_url: `https://store/${key}`, upload_body, key } } };
  });

const callbacks = () => ({ onError: jest.fn(), beforeUpload: jest.fn(), endUpload: jest.fn() });

beforeEach(() => {
  installTestDependency();
  jest.mocked(readBytes).mockImplementation(async (uri) => new TextEncoder().encode(`bytes of ${uri.slice(8)}`));
});

it('sends each picture in the form of its own place, and names them in their order', async () => {
  const server = serve(() => ({ status: 204 }));
  const told = callbacks();
  const images = [picture('a"\r\n.png', 1), picture('b.png', 2)];
  expect(await firstValueFrom(upLoadImage({ images, ...told }))).toEqual(['key1', 'key2']);
  expect([told.beforeUpload, told.endUpload, told.onError].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0]);
  const index = server.requests.findIndex(({ url }) => url === 'https://store/key1');
  expect(server.header('Content-Type', index)).toBe('multipart/form-data; boundary=9431149156168');
  expect(server.header('Authorization', index)).toBeUndefined();
  // The quote and the line break in the file name are escaped in the header as %22%0D%0A but stand
  // as they are in the file's bytes. Splitting at line breaks therefore cuts the content into two
  // entries, and the last, empty entry comes from the line end after the closing boundary.
  expect(new TextDecoder().decode(server.requests[index]?.data).split('\r\n')).toEqual([
    '--9431149156168',
    'Content-Disposition: form-data; name="policy"',
    '',
    'p',
    '--9431149156168',
    'Content-Disposition: form-data; name="signature"',
    '',
    'key1',
    '--9431149156168',
    'Content-Disposition: form-data; name="file"; filename="a%22%0D%0A.png"',
    'Content-Type: image/png',
    '',
    'bytes of a"',
    '.png',
    '--9431149156168--',
    '',
  ]);
});

it('fails as a whole with the first picture that is not taken', async () => {
  serve((url) => ({ status: url.endsWith('key2') ? 403 : 204 }));
  const told = callbacks();
  const images = [picture('a.png', 1), picture('b.png', 2)];
  await expect(firstValueFrom(upLoadImage({ images, ...told }))).rejects.toMatchObject({ code: 403 });
  // Only the picture of size 2 is refused, so the callback gets the second image, and just once.
  expect(told.onError.mock.calls).toEqual([[expect.objectContaining({ code: 403 }), images[1]]]);
  expect(told.endUpload).not.toHaveBeenCalled();
});

it('sends nothing when one is too large', async () => {
  const server = serve(() => ({}));
  const told = callbacks();
  // The limit itself is already too large; one byte less passes.
  const images = [picture('a.png', MAX_SIZE_LIMIT - 1), picture('b.png', MAX_SIZE_LIMIT)];
  // `data` is the picture's place counted from 1, so index 1 gives 2.
  const error = { code: -1000, message: 'out of size', data: 2 };
  await expect(firstValueFrom(upLoadImage({ images, ...told }))).rejects.toEqual(error);
  expect(told.onError.mock.calls).toEqual([[error, images[1]]]);
  expect([server.requests.length, told.beforeUpload.mock.calls.length]).toEqual([0, 0]);
});
