import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { Answer } from './answer';

/** Smallest size in bytes that is packed: what fits into one packet needn't be smaller. */
const WORTH_IT = 1400;
/** Types of content that are packed. Pictures are packed already. */
const PACKABLE = /^(text\/|application\/json|image\/svg|font\/ttf)/;

/** Thoroughness of packing: answers can't wait for it, while files are packed only once. */
const QUALITY = { answer: 4, file: 9 };

/** Ways to pack. Browsers take Brotli (`br`) from this machine and from secure pages only. */
const WAYS = {
  br: (body: Buffer, quality: number) =>
    promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (body: Buffer) => promisify(gzip)(body),
};

/** Packed files of the app, by their content in memory: each is packed once. */
const packedFiles = new WeakMap<Buffer, Map<string, Promise<Buffer>>>();

/** Packs an answer for somebody who accepts these encodings. */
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
