import { useEffect, useState } from 'react';
import { toAbsoluteUrl } from './address';
import { ImageSizeLoader, type MeasuredSize } from './ImageSizeLoader';

/**
 * The size of a picture on a server, once it is known. Give the picture a height by it: Android loads none that has no
 * height, and so never tells its size by `onLoad`.
 */
export function useImageSize(uri?: string) {
  const [size, setSize] = useState<MeasuredSize>();
  const address = uri && toAbsoluteUrl(uri);
  useEffect(() => (address ? ImageSizeLoader(address, setSize) : undefined), [address]);
  return size?.uri === address && size?.w && size.h ? { width: size.w, ratio: size.w / size.h } : undefined;
}
