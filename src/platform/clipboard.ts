import { getStringAsync, getUrlAsync, hasUrlAsync, setStringAsync } from 'expo-clipboard';

/** The copied text; none where people don't let the app read it. */
export const readClipboard = (): Promise<string> => getStringAsync().catch(() => '');

/** Answers whether the text can be pasted now: a page that isn't served safely may not copy. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);

/** A copied address. The system asks people for leave when a text is read, so that none is unless it is an address. */
export async function readCopiedAddress(): Promise<string> {
  try {
    return (await hasUrlAsync()) ? ((await getUrlAsync()) ?? '') : '';
  } catch {
    return '';
  }
}
