import { getStringAsync, getUrlAsync, hasUrlAsync, setStringAsync } from 'expo-clipboard';

/** The copied text, or an empty one where the user doesn't let the app read it. */
export const readClipboard = (): Promise<string> => getStringAsync().catch(() => '');

/** Copies a text. Answers whether that worked: a page that isn't served over https may not copy. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);

/**
 * The copied web address, if there is one. The system asks the user before an app reads a text, so any other text stays
 * unread.
 */
export async function readCopiedAddress(): Promise<string> {
  try {
    return (await hasUrlAsync()) ? ((await getUrlAsync()) ?? '') : '';
  } catch {
    return '';
  }
}
