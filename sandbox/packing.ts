import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { Answer } from './answer';

/** Smallest size in bytes that is compressed: a smaller answer fits into one packet anyway. */
const WORTH_IT = 1400;
/** Types of content that are compressed. Pictures are compressed already. */
const PACKABLE = /^(text\/|application\/json|image\/svg|font\/ttf)/;

/** Levels of compression: answers can't wait for the best one, while files are compressed only once. */
const QUALITY = { answer: 4, file: 9 };

/** Ways to compress. Browsers take Brotli (`br`) from this machine and from secure pages only. */
const WAYS = {
  br: (body: Buffer, quality: number) =>
    promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (body: Buffer) => promisify(gzip)(body),
};

/** Compressed files of the app, by their content in memory: each file is compressed once. */
const packedFiles = new WeakMap<Buffer, Map<string, Promise<Buffer>>>();

/** Compresses an answer in one of the encodings that the caller accepts. */
export async function pack(answer: Answer, accepted = ''): Promise<Answer> {
  const { body, headers } = answer;
  const names = accepted.split(/[\s,;]+/);
  const way = (['br', 'gzip'] as const).find((name) => names.includes(name));
  if (!way || body.length < WORTH_IT || !PACKABLE.test(headers['content-type'] ?? '')) return answer;
  let packed: Promise<Buffer>;
  if (typeof body === 'string') {
    packed = WAYS[way](Buffer.from(body), QUALITY.answer);
  } else {
    const known = packedFiles.get(body) ?? new Map<string, Promise<Buffer>>();
    packed = known.get(way) ?? WAYS[way](body, QUALITY.file);
    packedFiles.set(body, known.set(way, packed));
  }
  return { ...answer, headers: { ...headers, 'content-encoding': way }, body: await packed };
}
