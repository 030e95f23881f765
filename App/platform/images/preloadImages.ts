import { Image } from 'expo-image';

/** Fetches pictures that will be wanted soon. One that cannot be loaded is tried again when it is drawn. */
export function preloadImages(sources: readonly { uri?: string; headers?: Record<string, string> }[]) {
  for (const { uri, headers } of sources) if (uri) void Image.prefetch(uri, { headers }).catch(() => false);
}
