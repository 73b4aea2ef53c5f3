import { getStringAsync, setStringAsync } from 'expo-clipboard';

/** The copied text; none where people don't let the app read it. */
export const readClipboard = (): Promise<string> => getStringAsync().catch(() => '');

/** Answers whether the text can be pasted now: a page that isn't served safely may not copy. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
