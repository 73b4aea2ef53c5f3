import { Share } from 'react-native';

/** What became of a text: the phone's owner may change their mind. */
export type SentText = 'sent' | 'copied' | 'dismissed';

/** Hands a text, such as a link, to the system's share sheet. */
export async function sendText(text: string): Promise<SentText> {
  const { action } = await Share.share({ message: text });
  return action === Share.dismissedAction ? 'dismissed' : 'sent';
}
