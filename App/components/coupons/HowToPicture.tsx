import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Image } from '@/components/kit/image';
import { I18n } from '@/i18n';
import { mediaUrl } from '@/utils/cart/products';

/** Shows how a coupon is used: one tall picture, as wide as its sheet. */
export function HowToPicture({ address }: { address: string }) {
  const [ratio, setRatio] = useState<number>();
  return (
    <Image
      source={{ uri: mediaUrl(address) }}
      accessibilityLabel={I18n.t('grabCoupon_howToUse')}
      onLoad={({ source }) => setRatio(source.width / source.height)}
      style={[styles.picture, { aspectRatio: ratio }]}
    />
  );
}

const styles = StyleSheet.create({ picture: { width: '100%', maxWidth: 560, alignSelf: 'center' } });
