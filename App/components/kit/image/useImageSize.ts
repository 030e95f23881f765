import { useEffect, useState } from 'react';
import { ImageSizeLoader, type MeasuredSize } from './ImageSizeLoader';
import { toAbsoluteUrl } from './url';

/**
 * The size of a remote image, once it is known. Use it to set the image's height: Android doesn't load an image without
 * a height, so `onLoad` would never report its size.
 */
export function useImageSize(uri?: string) {
  const [size, setSize] = useState<MeasuredSize>();
  const address = uri && toAbsoluteUrl(uri);
  useEffect(() => (address ? ImageSizeLoader(address, setSize) : undefined), [address]);
  return size?.uri === address && size?.w && size.h ? { width: size.w, ratio: size.w / size.h } : undefined;
}
