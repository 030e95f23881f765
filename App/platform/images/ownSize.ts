import { Image } from 'react-native';

/** How large a picture of the app's own was drawn. */
export function ownSize(picture: number) {
  const { width = 0, height = 0 } = Image.resolveAssetSource(picture) ?? {};
  return { width, height };
}
