import type { IncomingMessage } from 'node:http';

export interface ReceivedRequest {
  readonly method: string;
  /** Path and query exactly as they came: signatures cover them. */
  readonly url: string;
  readonly path: string;
  readonly query: Readonly<Record<string, string>>;
  readonly headers: Readonly<Record<string, string>>;
  /** Body as bytes, since files are no texts. */
  readonly bytes: Buffer;
  readonly text: string;
}

export async function receive(incoming: IncomingMessage): Promise<ReceivedRequest> {
  const { method = 'GET', url = '/' } = incoming;
  const [path = '/', query = ''] = url.split(/\?(.*)/s);
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk);
  const bytes = Buffer.concat(chunks);
  return {
    method,
    url,
    path,
    query: Object.fromEntries(new URLSearchParams(query)),
    headers: Object.fromEntries(Object.entries(incoming.headers).map(([name, value]) => [name, String(value)])),
    bytes,
    text: bytes.toString(),
  };
}

/** Parses a body. An absent one is an empty record, an unreadable one `undefined`. */
export function readJson(text: string): unknown {
  if (!text) return {};
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
