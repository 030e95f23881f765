import { useLayoutEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { PolyfillNativeFeedback } from '@/components/kit/PolyfillNativeFeedback';
import { palette, featureColors } from '@/components/theme';
import { Images } from '@/images';
import { Image } from './Image';
import { ImageSizeLoader, type MeasuredSize } from './ImageSizeLoader';
import { FITS, type BundledImage, type ResizeMode } from './Picture';
import { toAbsoluteUrl } from './url';

interface Look {
  width: number;
  height: number;
  resizeMode: ResizeMode;
  /** Applied to both the box and the image in it. */
  style?: ImageStyle;
  /** Makes the image a button, which then needs an `accessibilityLabel`. */
  onPress?: () => void;
  accessibilityLabel?: string;
}
type Packed = Look & { url: BundledImage };
type Remote = Look & { url?: string | false };

interface BoxProps extends Look {
  alignItems?: ViewStyle['alignItems'];
  children: ReactNode;
}

function Box({ width, height, style, alignItems = 'center', onPress, accessibilityLabel, children }: BoxProps) {
  const box = <View style={[styles.box, { width, height, alignItems }, style]}>{children}</View>;
  if (!onPress) return box;
  return (
    <PolyfillNativeFeedback accessibilityLabel={accessibilityLabel} onPress={onPress}>
      {box}
    </PolyfillNativeFeedback>
  );
}

const Unavailable = ({ style }: { style?: ImageStyle }) => (
  <Image source={Images.unavailableProductImageEN} resizeMode="center" style={[StyleSheet.absoluteFill, style]} />
);

const Warning = ({ resizeMode }: Look) => (
  <Image source={Images.shortshipWarning} resizeMode={resizeMode} style={styles.warning} />
);

/** Small images are never enlarged; larger ones are scaled to fit the box. */
export function fitWithoutEnlarging({ w, h }: Pick<MeasuredSize, 'w' | 'h'>, width: number, height: number) {
  if (w < width && h < height) return { width: w || width, height: h || height };
  return w / h > width / height
    ? { width, height: (width * h) / w || height }
    : { width: (height * w) / h || width, height };
}

/** Returns undefined until the current image has been measured, because lists reuse their rows for other products. */
function useFittedSize(uri: string | undefined, { width, height }: Pick<Look, 'width' | 'height'>) {
  const [size, setSize] = useState<MeasuredSize>();
  useLayoutEffect(() => (uri ? ImageSizeLoader(uri, setSize) : undefined), [uri]);
  return size && size.uri === uri ? fitWithoutEnlarging(size, width, height) : undefined;
}

function Photo({ url, ...look }: Omit<Remote, 'style'> & { style?: StyleProp<ImageStyle> }) {
  const uri = url ? toAbsoluteUrl(url) : undefined;
  const size = useFittedSize(uri, look);
  if (!size) return <Unavailable style={styles.white} />;
  return (
    <Image
      source={{ uri }}
      resizeMode="contain"
      defaultSource={Images.unavailableProductImageEN}
      placeholderContentFit={FITS.center}
      accessibilityIgnoresInvertColors
      style={[look.style, size]}
    />
  );
}

const WkRemoteLocal = (props: Packed) => (
  <Box {...props}>
    <Image
      source={props.url}
      resizeMode={props.resizeMode}
      style={[props.style, { width: props.width, height: props.height }]}
    />
  </Box>
);

const WkRemoteLocalShortShipped = (props: Packed) => (
  <Box {...props}>
    <Image
      source={props.url}
      resizeMode={props.resizeMode}
      style={[props.style, styles.bordered, { width: props.width, height: props.height }]}
    />
    <Warning {...props} />
  </Box>
);

const WkRemoteImage = ({ alignItems, ...props }: Remote & { alignItems?: ViewStyle['alignItems'] }) => (
  <Box {...props} alignItems={alignItems}>
    <Photo {...props} />
  </Box>
);

const WkRemoteImageShortShipped = (props: Remote) => (
  <Box {...props}>
    <Photo {...props} style={[props.style, styles.bordered]} />
    <Warning {...props} />
  </Box>
);

interface Props extends Partial<Look> {
  url?: string | BundledImage | false | null;
  shortShipped?: boolean;
  alignItems?: ViewStyle['alignItems'];
}

/** The image of a product in lists, carts and orders. */
export default function WkImage({
  url,
  width,
  height,
  resizeMode = 'contain',
  shortShipped,
  alignItems,
  ...rest
}: Props) {
  if (url === null)
    return (
      <View style={{ width, height, backgroundColor: featureColors.pictures.missing }}>
        <Unavailable />
      </View>
    );
  const imageProps = { ...rest, width: width || 100, height: height || 100, resizeMode };
  if (typeof url === 'number' || typeof url === 'object') {
    const Local = shortShipped ? WkRemoteLocalShortShipped : WkRemoteLocal;
    return <Local {...imageProps} url={url} />;
  }
  return shortShipped ? (
    <WkRemoteImageShortShipped {...imageProps} url={url} />
  ) : (
    <WkRemoteImage {...imageProps} url={url} alignItems={alignItems} />
  );
}

const styles = StyleSheet.create({
  box: { justifyContent: 'center' },
  white: { backgroundColor: palette.card },
  bordered: { borderWidth: 1, borderColor: palette.line, borderRadius: 4 },
  warning: { position: 'absolute', top: 0, right: 0, width: 16, height: 16 },
});
