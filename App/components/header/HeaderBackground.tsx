import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { featureColors, palette } from '@/components/theme';
import { Images } from '@/images';

export const EXPRESS_HEADER_FALLBACK_COLOR = palette.accent;

const pictures = {
  primary: Images.generalBlue,
  express: Images.expressDeliveryHeader,
  productList: Images.productListBg,
  diamond: Images.diamondBg,
  diamondVirtualCard: Images.diamondVirtualCardBg,
  vip: Images.generalGold,
  lmtLightBlue: Images.lmtLightBlue,
  additionalHeaderImage: Images.additionalHeaderImage,
  lmtBlue: Images.lmtBlue,
  /** The member code page has its own background colour. */
  QRcode: undefined,
};
export type HeaderType = keyof typeof pictures;
/** Shown until the image has loaded, so that white titles are readable. The other types are dark blue. */
const grounds: { readonly [Type in HeaderType]?: string } = {
  express: EXPRESS_HEADER_FALLBACK_COLOR,
  lmtLightBlue: featureColors.header.lightBlue,
  vip: featureColors.header.gold,
  diamond: featureColors.header.diamond,
  diamondVirtualCard: featureColors.header.diamond,
};

interface Props {
  type?: HeaderType;
  style?: StyleProp<ViewStyle>;
  /** The URL of an image to show instead. */
  customSource?: string;
  resizeMode?: ImageProps['resizeMode'];
}

/** The background image behind a header and the top of its page. */
export function HeaderBackground({ type = 'primary', style, customSource, resizeMode = 'cover' }: Props) {
  const source = customSource ? { uri: customSource } : pictures[type];
  const backgroundColor = source && (grounds[type] ?? featureColors.header.ground);
  return (
    // On phones, a height in percent leaves out the header's padding, and so the status bar. This view has no padding.
    <View style={[StyleSheet.absoluteFill, styles.frame]}>
      <View style={[styles.top, { backgroundColor }, style]}>
        <Image
          source={source}
          resizeMode={resizeMode}
          contentPosition="top"
          style={[styles.picture, !customSource && styles.hanging]}
        />
      </View>
    </View>
  );
}

const HEIGHT = 240;

const styles = StyleSheet.create({
  frame: { pointerEvents: 'none' },
  top: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    width: '100%',
    height: HEIGHT,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  picture: { width: '100%', height: '100%' },
  // A short header shows the upper part of the image instead of scaling it down.
  hanging: { minHeight: HEIGHT },
});
