import type { Image as FastImage } from 'expo-image';
import { isBundled, Picture, type BundledImage, type PictureProps } from './Picture';
import { toAbsoluteUrl, isImageResizeSupportedUrl, isRemote } from './url';

export interface ImageProps extends Omit<PictureProps, 'ref'> {
  source?: BundledImage | { uri?: string | false | null } | null;
  onRef?: (view: FastImage | null) => void;

  // Accepted, but not used.
  useImageBackground?: boolean;
  fallback?: boolean;
  isHeroBanner?: unknown;
  itemIndicator?: unknown;
  targetConfig?: unknown;
  navigation?: unknown;
}

/** An image that is bundled with the app, or one from the shop, which the server scales to its rendered size. */
export function Image({
  source,
  onRef,
  useImageBackground,
  fallback,
  isHeroBanner,
  itemIndicator,
  targetConfig,
  navigation,
  ...props
}: ImageProps) {
  if (!source) return null;
  const bundledSource = isBundled(source) ? source : undefined;
  const sourceUri = isBundled(source) ? undefined : source.uri;
  if (sourceUri === '' || sourceUri === false) return null;
  const uri = sourceUri ? toAbsoluteUrl(sourceUri) : undefined;
  return (
    <Picture
      {...props}
      ref={onRef}
      source={bundledSource ?? { uri }}
      hasMediaHeaders={isRemote(uri)}
      isResizable={isRemote(uri) && isImageResizeSupportedUrl(uri)}
    />
  );
}
