import { usePaneWidth } from '@/components/theme/windowLayout';
import { Image } from './Image';
import { useImageSize } from './useImageSize';

const DEFAULT_MAX_WIDTH = 382;

interface Props {
  uri: string;
  maxWidth?: number;
  testID?: string;
  onLoad?: () => void;
}

/** An image that is as wide as the screen allows, up to `maxWidth`, and keeps its aspect ratio. */
export function DynamicHeightImage({ uri, maxWidth = DEFAULT_MAX_WIDTH, ...props }: Props) {
  const width = Math.min(maxWidth, usePaneWidth());
  const size = useImageSize(uri);
  return size ? <Image {...props} source={{ uri }} style={{ width, height: Math.round(width / size.ratio) }} /> : null;
}
