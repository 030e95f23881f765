import {
  Image as FastImage,
  type ImageContentFit,
  type ImageErrorEventData,
  type ImageLoadEventData,
  type ImageProps,
} from 'expo-image';
import { useContext, useEffect, useMemo, useReducer, useRef, useState, type ReactNode, type Ref } from 'react';
import { Platform, StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { bucketFor } from '@/analytics/crash/bucketFor';
import { TelemetryFacade } from '@/analytics/telemetry/TelemetryFacade';
import { HeavyContent } from '@/platform/heavyContent';
import { mediaHeaders } from '@/platform/images/mediaHeaders';
import { onNetworkChange } from '@/platform/network';
import { settings } from '@/services/http/settings';
import { priorityImages } from './priorityImages';
import { resizedImageUrl, type Size } from './url';

/** An image that is bundled with the app. */
export type BundledImage = number;
/** A bundled image is a number on phones. In browsers it is a URL, or an object whose `toString` returns the URL. */
export const isBundled = (source: BundledImage | object): source is BundledImage =>
  typeof source !== 'object' || Object.hasOwn(source, 'toString');

export type ResizeMode = 'cover' | 'contain' | 'stretch' | 'center' | 'repeat';

type Passed = Omit<ImageProps, 'source' | 'placeholder' | 'resizeMode' | 'contentFit' | 'defaultSource' | 'tintColor'>;
export interface PictureProps extends Passed {
  resizeMode?: ResizeMode;
  /** Shown until the image has loaded, and if it fails to load. */
  defaultSource?: BundledImage | { uri: string };
  /** Tints the image. */
  color?: string;
  /** Rendered over the image. */
  children?: ReactNode;
  ref?: Ref<FastImage>;
}

interface Source {
  source: BundledImage | { uri?: string; headers?: Record<string, string> };
  /** Whether the server can scale the image. It is then requested at its rendered size, as soon as that is known. */
  isResizable: boolean;
  hasMediaHeaders: boolean;
}

export const FITS: Record<ResizeMode, ImageContentFit> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  // On Android, the size of a bundled image counts in pixels, so most phones would show it at a third of its size.
  center: Platform.OS === 'android' ? 'contain' : 'scale-down',
  repeat: 'cover',
};
const FADE = 200;
/**
 * On Android, a list row that gets its next image during a fade can stay empty. Browsers report twice that a cached
 * image has loaded. expo-image takes the second event for a new image, and fades out the one it has just shown.
 */
const canFade = () => Platform.OS === 'ios';
/** Images that have been shown before do not fade in again. */
const loadedUris = new Set<string>();

const asNumber = (length: unknown) => (typeof length === 'number' ? length : undefined);

/** Functions that request the failed images again. */
const retries = new Set<() => void>();
let network: string | undefined;
// Android does this itself.
if (Platform.OS !== 'android')
  onNetworkChange(({ type, isConnected }) => {
    // Browsers also report each change of speed.
    if (isConnected && type !== network) for (const retry of retries) retry();
    network = type;
  });

/** Width and height from the style, or else from the layout. */
function useRenderedSize(style: PictureProps['style'], onLayout: PictureProps['onLayout']) {
  const [laidOut, setLaidOut] = useState<Size>({});
  const fixed = StyleSheet.flatten(style) ?? {};
  const width = asNumber(fixed.width);
  const height = asNumber(fixed.height);
  // Most images don't need measuring, which saves time in long lists.
  if (width !== undefined && height !== undefined) return { size: { width, height }, measure: onLayout };
  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    const { width: w, height: h } = event.nativeEvent.layout;
    // Browsers report a width of 0 behind another page. Without a size, the image would load once more, in full size.
    if (w > 0)
      setLaidOut((previous) => (previous.width === w && previous.height === h ? previous : { width: w, height: h }));
  };
  return { size: { width: width ?? laidOut.width, height: height ?? laidOut.height }, measure };
}

/** Makes other images wait for an important one. Returns a function that ends the wait. */
function usePriorityLoad(address: string | undefined, isAwaited: boolean) {
  const endWait = useRef<() => void>(undefined);
  useEffect(() => {
    if (!address || !isAwaited) return undefined;
    endWait.current = priorityImages.add();
    return endWait.current;
  }, [address, isAwaited]);
  return () => endWait.current?.();
}

/** The base of all the app's images. */
export function Picture({
  source,
  isResizable,
  hasMediaHeaders,
  resizeMode = 'cover',
  defaultSource,
  color,
  children,
  style,
  onLayout,
  onLoad,
  onError,
  ...props
}: PictureProps & Source) {
  const { size, measure } = useRenderedSize(style, onLayout);
  const record = isBundled(source) ? undefined : source;
  const address = record?.uri;
  const isWaiting = isResizable && (size.width === undefined || size.height === undefined);
  const isLeftOut = !useContext(HeavyContent) && !!record;
  const uri = address && isResizable ? resizedImageUrl(address, size) : address;

  // A new object would reload the image on every render.
  const headerText = JSON.stringify(record?.headers);
  const request = useMemo(() => {
    const headers = {
      ...(headerText && (JSON.parse(headerText) as Record<string, string>)),
      ...(hasMediaHeaders && mediaHeaders(settings.userAgent)),
    };
    return uri ? { uri, headers: Object.keys(headers).length ? headers : undefined } : undefined;
  }, [uri, headerText, hasMediaHeaders]);
  const shownSource = record ? request : source;
  const fade = useMemo(() => (canFade() && uri && !loadedUris.has(uri) ? FADE : 0), [uri]);

  const [attempt, retry] = useReducer((last: number) => last + 1, 1);
  useEffect(() => () => void retries.delete(retry), []);
  const endWait = usePriorityLoad(address, props.priority === 'high' && !isLeftOut);
  const reportLoad = (outcome: 'loaded' | 'error') => {
    endWait();
    if (uri) TelemetryFacade.reportImageLoad({ outcome, hostBucket: bucketFor(uri) });
  };
  const handleLoad = (event: ImageLoadEventData) => {
    if (uri) loadedUris.add(uri);
    retries.delete(retry);
    reportLoad('loaded');
    onLoad?.(event);
  };
  const handleError = (event: ImageErrorEventData) => {
    reportLoad('error');
    retries.add(retry);
    onError?.(event);
  };

  const picture = (
    <FastImage
      key={attempt}
      // Without a new key, iPhones keep the old image.
      recyclingKey={isLeftOut ? undefined : address}
      transition={fade}
      placeholderContentFit={FITS[resizeMode]}
      accessibilityLabel=""
      // VoiceOver reads only accessible images. On Android, the label is enough.
      accessible={Platform.OS === 'ios' && !!props.accessibilityLabel}
      draggable={false}
      {...props}
      {...(isWaiting || isLeftOut ? {} : { source: shownSource, onLoad: handleLoad, onError: handleError })}
      placeholder={isLeftOut ? undefined : defaultSource}
      contentFit={FITS[resizeMode]}
      tintColor={color}
      style={children === undefined ? style : StyleSheet.absoluteFill}
      onLayout={children === undefined ? measure : undefined}
    />
  );
  if (children === undefined) return picture;
  return (
    <View style={style} onLayout={measure}>
      {picture}
      {children}
    </View>
  );
}
