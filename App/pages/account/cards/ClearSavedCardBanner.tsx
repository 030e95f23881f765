import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** Asks members to save their cards again, because the payment service has changed. */
export const ClearSavedCardBanner = ({ show, style }: { show: boolean; style?: StyleProp<ViewStyle> }) =>
  show && (
    <View style={[styles.panel, style]}>
      <Image source={Images.clearSavedCardIcon} style={styles.icon} />
      <View style={styles.texts}>
        <Text style={styles.title}>{I18n.t('checkout$.clearSavedCardBannerTitle')}</Text>
        <Text style={styles.text}>{I18n.t('checkout$.clearSavedCardBannerDesc')}</Text>
      </View>
    </View>
  );

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  icon: { width: 27, height: 16 },
  texts: { flex: 1, gap: 2 },
  title: textStyles.label,
  text: textStyles.caption,
});
