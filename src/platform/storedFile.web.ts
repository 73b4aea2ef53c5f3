/*
 * Does in scripts what the phone's version leaves to the system: each call reads the whole file
 * anew, then measures, hashes or sends its bytes.
 */
import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { readBytes } from './pickFile';

/**
 * In milliseconds, so two minutes; after that `fetch` rejects and no status is answered.
 */
const LONGEST_UPLOAD = 120_000;

export const sizeOf = async (uri: string): Promise<number> => (await readBytes(uri)).length;

export const digestOf = async (uri: string): Promise<string> => bytesToHex(md5(await readBytes(uri)));

export async function putFile(uri: string, url: string, headers: Record<string, string>): Promise<number> {
  // Plain bytes have no type that the browser would add to the headers.
  const body = new Uint8Array(await readBytes(uri));
  const answer = await fetch(url, { method: 'PUT', headers, body, signal: AbortSignal.timeout(LONGEST_UPLOAD) });
  return answer.status;
}
