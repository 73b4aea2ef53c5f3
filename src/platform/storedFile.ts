import { File } from 'expo-file-system';

// The phone itself digests and sends what lies on it: a large document would keep the scripts busy for seconds.

/** In bytes. */
export const sizeOf = async (uri: string): Promise<number> => new File(uri).size;

/** The MD5 digest, in hexadecimal digits. */
export const digestOf = (uri: string): Promise<string> => new File(uri).digest('MD5');

/** Sends a file as it is, with these headers alone. Answers the HTTP status. */
export async function putFile(uri: string, url: string, headers: Record<string, string>): Promise<number> {
  // Those of the other kind wait until the system finds time for them.
  const answer = await new File(uri).upload(url, { httpMethod: 'PUT', headers, sessionType: 'foreground' });
  return answer.status;
}
