import { Image } from 'expo-image';
import { Image as PlainImage } from 'react-native';

/** Size of a remote image in pixels. Rejects if the image can't be loaded. */
export async function imageSize(uri: string, headers: Record<string, string> = {}) {
  const size = await PlainImage.getSizeWithHeaders(uri, headers).catch(() => undefined);
  if (size?.width) return size;
  // React Native can't measure an SVG: Android rejects it, and iPhones report a size of 0.
  const image = await Image.loadAsync({ uri, headers });
  const { width, height } = image;
  image.release();
  return { width, height };
}
