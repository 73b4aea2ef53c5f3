import { isAvailableAsync, requestReview } from 'expo-store-review';

/** Shows the iPhone's own question for a rating, if the system decides to. */
export async function askForReview(): Promise<void> {
  if (await isAvailableAsync()) await requestReview();
}
