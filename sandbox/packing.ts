import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { Answer } from './answer';

/** What fits into one packet needn't be smaller. */
const WORTH_IT = 1400;
/** Pictures are packed already. */
const PACKABLE = /^(text\/|application\/json|image\/svg|font\/ttf)/;

/** Answers can't wait for it; files are packed once. */
const QUALITY = { answer: 4, file: 9 };

/** Browsers take the first one from this machine and from secure pages only. */
const WAYS = {
  br: (body: Buffer, quality: number) =>
    promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (body: Buffer) => promisify(gzip)(body),
};

/** Files of the app, which are kept in memory: each is packed once. */
const packedFiles = new WeakMap<Buffer, Map<string, Promise<Buffer>>>();

/** The answer as it travels to somebody who accepts these encodings. */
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
