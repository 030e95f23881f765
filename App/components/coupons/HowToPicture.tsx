import { StyleSheet } from 'react-native';
import { Image, useImageSize } from '@/components/kit/image';
import { I18n } from '@/i18n';
import { mediaUrl } from '@/utils/cart/products';

/** Shows how a coupon is used: one tall picture, as wide as its sheet. */
export function HowToPicture({ address }: { address: string }) {
  const uri = mediaUrl(address);
  const size = useImageSize(uri);
  return size ? (
    <Image
      source={{ uri }}
      accessibilityLabel={I18n.t('grabCoupon_howToUse')}
      style={[styles.picture, { aspectRatio: size.ratio }]}
    />
  ) : null;
}

const styles = StyleSheet.create({ picture: { width: '100%', maxWidth: 560, alignSelf: 'center' } });
