/*
 * Draws two card images side by side at the icon size that PaymentRow defines. Only the first has
 * a right margin, which makes the gap, and screen readers skip the whole row.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Images } from '@/images';
import { PaymentMethodIconStyles } from './PaymentRow';

const { paymentMethodIcon, iconMarginRight } = PaymentMethodIconStyles;

/** The card networks that the shop accepts. */
export const CardLogos = () => (
  <View aria-hidden style={styles.row}>
    <Image source={Images.cardCircles} style={[paymentMethodIcon, iconMarginRight]} />
    <Image source={Images.cardBands} style={paymentMethodIcon} />
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', paddingVertical: 4 } });
