import { useEffect, useState } from 'react';
import { Image, ImageSizeLoader } from '@/components/kit/image';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { mediaUrl } from '@/utils/cart/products';

const WIDEST = 382;

/** A picture as wide as the screen lets it, and as high as it is then. */
export function DynamicHeightImage({ uri }: { uri: string }) {
  const width = Math.min(WIDEST, usePaneWidth());
  const [ratio, setRatio] = useState<number>();
  const address = mediaUrl(uri);
  useEffect(() => (address ? ImageSizeLoader(address, ({ w, h }) => setRatio(w / h)) : undefined), [address]);
  return ratio ? <Image source={{ uri: address }} style={{ width, height: Math.round(width / ratio) }} /> : null;
}
