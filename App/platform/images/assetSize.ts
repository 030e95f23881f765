import { Image } from 'react-native';

/** Original size of one of the app's own images. */
export function assetSize(picture: number) {
  const { width = 0, height = 0 } = Image.resolveAssetSource(picture) ?? {};
  return { width, height };
}
