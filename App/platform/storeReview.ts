import { isAvailableAsync, requestReview } from 'expo-store-review';

/** The system decides whether it really shows the prompt. */
export async function requestStoreReview() {
  if (await isAvailableAsync()) await requestReview();
}
