import { isAvailableAsync, requestReview } from 'expo-store-review';

/** The iPhone's own question for a rating. The system decides whether it shows. */
export async function askForReview(): Promise<void> {
  if (await isAvailableAsync()) await requestReview();
}
