/*
 * Draws a decorative row from fixed images, hidden from screen readers, so any information must be
 * given elsewhere on the page.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette } from '@/components/theme';
import { Images } from '@/images';

/** The logos of the bank and the shop, side by side. */
export const BrandBar = () => (
  <View aria-hidden style={styles.bar}>
    <Image source={Images.citiLogo} style={styles.logo} />
    <View style={styles.line} />
    <Image source={Images.larchmartDarkLogo} style={styles.logo} />
  </View>
);

/**
 * The line is 28 high and centred beside logos of 40, which leaves 6 free above and below it.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16 },
  logo: { width: 40, height: 40 },
  line: { width: 1, height: 28, backgroundColor: palette.line },
});
