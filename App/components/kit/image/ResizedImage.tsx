import type { ImageProps as FastProps } from 'expo-image';
import { preloadImages } from '@/platform/images/preloadImages';
import { isValidURL } from '@/utils/NullCheckUtils';
import { isBundled, Picture, type BundledImage, type PictureProps } from './Picture';
import { isImageResizeSupportedUrl, isRemote } from './url';

type Priority = NonNullable<FastProps['priority']>;
type CacheControl = 'immutable' | 'web' | 'cacheOnly';
interface Source {
  uri?: string;
  headers?: Record<string, string>;
  priority?: Priority;
  cache?: CacheControl;
}
interface ResizedImageProps extends PictureProps {
  source: BundledImage | Source;
  /** If false, the URL is not validated, and the headers for media servers are not sent. */
  webp?: boolean;
}

function Resized({ source, webp = true, ...props }: ResizedImageProps) {
  if (isBundled(source)) return <Picture {...props} source={source} isResizable={false} hasMediaHeaders={false} />;
  const { uri, headers, priority, cache } = source;
  return (
    <Picture
      priority={priority}
      cachePolicy={cache === 'web' ? 'none' : undefined}
      {...props}
      source={{ uri: isValidURL(uri) || !webp ? uri : undefined, headers }}
      isResizable={isRemote(uri) && isImageResizeSupportedUrl(uri)}
      hasMediaHeaders={webp}
    />
  );
}

/** An image with an absolute URL. */
export const ResizedImage = Object.assign(Resized, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' } as const,
  priority: { low: 'low', normal: 'normal', high: 'high' } as const,
  cacheControl: { immutable: 'immutable', web: 'web', cacheOnly: 'cacheOnly' } as const,
  preload: (sources: readonly Source[]) => preloadImages(sources),
});
