import { Image } from 'expo-image';

/** Prefetches images that will be needed soon. If one fails, it is loaded again when it is rendered. */
export function preloadImages(sources: readonly { uri?: string; headers?: Record<string, string> }[]) {
  for (const { uri, headers } of sources) if (uri) void Image.prefetch(uri, { headers }).catch(() => false);
}
