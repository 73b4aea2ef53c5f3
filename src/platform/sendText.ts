import { Share } from 'react-native';

/** Outcome of sharing a text: the user may copy it instead, or change their mind. */
export type SentText = 'sent' | 'copied' | 'dismissed';

/** Hands a text, such as a link, to the system's share sheet. */
export async function sendText(text: string): Promise<SentText> {
  const { action } = await Share.share({ message: text });
  return action === Share.dismissedAction ? 'dismissed' : 'sent';
}
