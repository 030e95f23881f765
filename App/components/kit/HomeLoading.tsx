import { StyleSheet, Text, View } from 'react-native';
import { AnimatedImages, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Image } from './image';

const TOP = 257;

/** Covers a page until its content has loaded. Touches pass through, because the back button may be below it. */
export default function HomeLoading({ topOffset }: { topOffset?: number }) {
  return (
    <View role="progressbar" aria-label={I18n.t('loading')} style={[styles.page, { paddingTop: topOffset || TOP }]}>
      <Image source={AnimatedImages.home_loading} resizeMode="contain" style={styles.picture} />
      <Text style={styles.text}>{I18n.t('loading')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { pointerEvents: 'none', position: 'absolute', width: '100%', height: '100%', alignItems: 'center' },
  picture: { width: 139, height: 148, marginRight: 10 },
  text: { ...textStyles.caption, marginTop: 10, color: palette.faded },
});
