import { copyText } from './clipboard';
import type { SentText } from './sendText';

const isDismissal = (failure: unknown): boolean => failure instanceof Error && failure.name === 'AbortError';

/** Hands a text to the browser's share sheet. A browser without one copies the text. */
export async function sendText(text: string): Promise<SentText> {
  try {
    if (navigator.share) {
      await navigator.share({ text });
      return 'sent';
    }
  } catch (failure) {
    if (isDismissal(failure)) return 'dismissed';
  }
  if (await copyText(text)) return 'copied';
  throw new Error('The browser neither shares nor copies');
}
