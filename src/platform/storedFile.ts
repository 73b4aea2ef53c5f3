import { File } from 'expo-file-system';

// The functions of this file leave the work to the phone itself: a large document would keep the app's scripts busy for
// seconds.

/** Size of a file in bytes. */
export const sizeOf = async (uri: string): Promise<number> => new File(uri).size;

/** MD5 digest of a file, in hexadecimal digits. */
export const digestOf = (uri: string): Promise<string> => new File(uri).digest('MD5');

/** Sends a file unchanged, with the given headers alone. Answers the HTTP status. */
export async function putFile(uri: string, url: string, headers: Record<string, string>): Promise<number> {
  // A background session would wait until the system finds time for the upload.
  const answer = await new File(uri).upload(url, { httpMethod: 'PUT', headers, sessionType: 'foreground' });
  return answer.status;
}
