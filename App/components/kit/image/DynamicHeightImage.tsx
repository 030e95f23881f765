import { useEffect, useState } from 'react';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { absolute } from './address';
import { Image } from './Image';
import { ImageSizeLoader } from './ImageSizeLoader';

const USUAL = 382;

interface Props {
  uri: string;
  widest?: number;
  testID?: string;
  onLoad?: () => void;
}

/** A picture as wide as the screen lets it, and as high as it is then. */
export function DynamicHeightImage({ uri, widest = USUAL, ...props }: Props) {
  const width = Math.min(widest, usePaneWidth());
  const [ratio, setRatio] = useState<number>();
  const address = absolute(uri);
  useEffect(() => ImageSizeLoader(address, ({ w, h }) => setRatio(w / h)), [address]);
  return ratio ? (
    <Image {...props} source={{ uri: address }} style={{ width, height: Math.round(width / ratio) }} />
  ) : null;
}
