import { isAvailableAsync, requestReview } from 'expo-store-review';

/** The system decides whether it really asks. */
export async function requestStoreReview() {
  if (await isAvailableAsync()) await requestReview();
}
