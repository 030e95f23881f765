import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { AnimatedImages, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** Loading indicator while a receipt is read. */
export const ScanResultLoadingVIew = () => (
  <View role="progressbar" aria-label={I18n.t('scan.loadingResultText1')} style={styles.card}>
    <Text style={textStyles.subheading}>{I18n.t('scan.loadingResultText1')}</Text>
    <Image source={AnimatedImages.home_loading} resizeMode="contain" style={styles.picture} />
    <Text style={styles.text}>{I18n.t('scan.loadingResultText2')}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    margin: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { width: 180, height: 180 },
  text: { ...textStyles.body, color: palette.quietText },
});
