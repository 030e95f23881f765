import { usePaneWidth } from '@/components/theme/windowLayout';
import { Image } from './Image';
import { useImageSize } from './useImageSize';

const DEFAULT_MAX_WIDTH = 382;

interface Props {
  uri: string;
  widest?: number;
  testID?: string;
  onLoad?: () => void;
}

/** An image that is as wide as the screen allows, up to `widest`, and keeps its aspect ratio. */
export function DynamicHeightImage({ uri, widest = DEFAULT_MAX_WIDTH, ...props }: Props) {
  const width = Math.min(widest, usePaneWidth());
  const size = useImageSize(uri);
  return size ? <Image {...props} source={{ uri }} style={{ width, height: Math.round(width / size.ratio) }} /> : null;
}
