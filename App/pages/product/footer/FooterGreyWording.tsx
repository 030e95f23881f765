import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { font } from '@/components/theme';
import { Images } from '@/images';
import { FooterBar, type FooterProps } from './FooterBar';

interface Props extends FooterProps {
  text: string;
  /** Shows a crossed-out cart before the text. */
  activeFlashSale?: boolean;
  /** It is about the way of delivery, which the shopper can change. */
  isSeperatedDelivery?: boolean;
}

/** Says why the product cannot be put into the cart. */
export function FooterGreyWording({ data, text, activeFlashSale, isSeperatedDelivery = false, style }: Props) {
  const color = isSeperatedDelivery ? '#3F5AB5' : '#737373';
  return (
    <FooterBar data={data} style={style}>
      <View style={[styles.panel, isSeperatedDelivery && styles.delivery]}>
        {activeFlashSale && <Image source={Images.soldOutCart} color={color} style={styles.icon} />}
        <Text numberOfLines={2} style={[styles.text, { color }]}>
          {text}
        </Text>
      </View>
    </FooterBar>
  );
}

const styles = StyleSheet.create({
  panel: {
    flex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderTopRightRadius: 35,
    backgroundColor: '#E6E7E8',
  },
  delivery: { backgroundColor: '#E3EBFC' },
  icon: { width: 24, height: 24 },
  text: { ...font('Roboto-Medium'), flexShrink: 1, fontSize: 16, lineHeight: 20, textAlign: 'center' },
});
