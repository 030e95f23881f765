/*
 * Renders a price-drop icon and one line of text that joins a translated label with the formatted
 * amount. The amount defaults to 0 and the row is drawn for 0 too, so a caller that wants nothing
 * shown has to leave the component out.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** The amount that the shopper saves. */
export const MultiBuySaved = ({ value = 0, style }: { value?: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.row, style]}>
    <Image source={Images.priceDown} style={styles.icon} />
    <Text style={styles.text}>{`${I18n.t('goodsDetail.saved')} ${formatMoney(value, true)}`}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  icon: { width: 12, height: 12 },
  text: { ...textStyles.tag, color: palette.offer },
});
