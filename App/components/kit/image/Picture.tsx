import { Image as FastImage, type ImageContentFit, type ImageLoadEventData, type ImageProps } from 'expo-image';
import { useMemo, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';
import { mediaHeaders } from '@/platform/images/mediaHeaders';
import { settings } from '@/services/http/settings';
import { resized, type Size } from './address';
import { reportLoad } from './reportLoad';

/** A picture of the app's own. */
export type Packaged = number;
export type ResizeMode = 'cover' | 'contain' | 'stretch' | 'center' | 'repeat';

type Passed = Omit<ImageProps, 'source' | 'placeholder' | 'resizeMode' | 'contentFit' | 'defaultSource' | 'tintColor'>;
export interface PictureProps extends Passed {
  resizeMode?: ResizeMode;
  /** Shown until the picture is there, and when it cannot be had. */
  defaultSource?: Packaged;
  /** Tints the picture. */
  color?: string;
  /** Drawn over the picture. */
  children?: ReactNode;
  ref?: Ref<FastImage>;
}

interface Source {
  source: Packaged | { uri?: string; headers?: Record<string, string> };
  /** The server scales it, so it is asked for as large as it is drawn, and not before that is known. */
  isResizable: boolean;
  hasMediaHeaders: boolean;
}

const FITS: Record<ResizeMode, ImageContentFit> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'scale-down',
  repeat: 'cover',
};
const FADE = 200;
/** What has been on screen is there at once the next time, so it does not fade in again. */
const shown = new Set<string>();

const known = (length: unknown) => (typeof length === 'number' ? length : undefined);

/** Width and height as the style fixes them, else as they were laid out. */
function useDrawnSize(style: PictureProps['style'], onLayout: PictureProps['onLayout']) {
  const [laidOut, setLaidOut] = useState<Size>({});
  const { width, height } = StyleSheet.flatten(style) ?? {};
  const fixed = { width: known(width), height: known(height) };
  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    if (fixed.width !== undefined && fixed.height !== undefined) return;
    const { width: w, height: h } = event.nativeEvent.layout;
    setLaidOut((old) => (old.width === w && old.height === h ? old : { width: w, height: h }));
  };
  return { size: { width: fixed.width ?? laidOut.width, height: fixed.height ?? laidOut.height }, measure };
}

/** What all remote pictures of the app have in common. */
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
  const { size, measure } = useDrawnSize(style, onLayout);
  const record = typeof source === 'object' ? source : {};
  const isWaiting = isResizable && size.width === undefined && size.height === undefined;
  const uri = record.uri && isResizable ? resized(record.uri, size) : record.uri;

  // A new object would load the picture anew at every render.
  const ownHeaders = JSON.stringify(record.headers);
  const request = useMemo(() => {
    const headers = {
      ...(ownHeaders && (JSON.parse(ownHeaders) as Record<string, string>)),
      ...(hasMediaHeaders && mediaHeaders(settings.userAgent)),
    };
    return { uri, headers: Object.keys(headers).length ? headers : undefined };
  }, [uri, ownHeaders, hasMediaHeaders]);
  const fade = useMemo(() => (uri && !shown.has(uri) ? FADE : 0), [uri]);

  const loaded = (event: ImageLoadEventData) => {
    if (uri) {
      shown.add(uri);
      reportLoad(uri, 'loaded');
    }
    onLoad?.(event);
  };
  const failed: PictureProps['onError'] = (event) => {
    if (uri) reportLoad(uri, 'error');
    onError?.(event);
  };

  const picture = (
    <FastImage
      recyclingKey={record.uri}
      transition={fade}
      {...props}
      {...(isWaiting ? {} : { source: uri === undefined ? source : request, onLoad: loaded, onError: failed })}
      placeholder={defaultSource}
      contentFit={FITS[resizeMode]}
      placeholderContentFit={FITS[resizeMode]}
      tintColor={color}
      style={children === undefined ? style : StyleSheet.absoluteFill}
      onLayout={children === undefined ? measure : undefined}
    />
  );
  if (children === undefined) return picture;
  return (
    <View style={style as StyleProp<ViewStyle>} onLayout={measure}>
      {picture}
      {children}
    </View>
  );
}
