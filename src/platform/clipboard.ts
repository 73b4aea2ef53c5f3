import { getStringAsync } from 'expo-clipboard';

/** The copied text; none where people don't let the app read it. */
export const readClipboard = (): Promise<string> => getStringAsync().catch(() => '');
