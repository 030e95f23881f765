import { StyleSheet, View } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

const Card = () => (
  <ShadowCard elevation={6} opacity={0.12} style={styles.card}>
    <Shimmer width="75%" />
    <Shimmer width="40%" />
    <Shimmer width="73%" />
  </ShadowCard>
);

/** Placeholder until the delivery times have loaded. */
export const ExpressHoursSkeleton = () => (
  <View role="progressbar" aria-label={I18n.t('loading')} style={styles.service}>
    <Card />
  </View>
);

/** Skeleton of the page. */
export const ExpressLoadingHomeScreen = () => (
  <View role="progressbar" aria-label={I18n.t('loading')} style={styles.page}>
    <Card />
    <Shimmer width="100%" height="23%" />
    <Shimmer width="100%" height="12%" />
    <View style={styles.tiles}>
      {Array.from({ length: 8 }, (_, index) => (
        <View key={index} {...testID(TestIds.deliveryAddressExpressViewHomeLoadingScreen)} style={styles.tile}>
          <View style={styles.picture} />
          <Shimmer width="58%" height={10} />
        </View>
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, gap: 20, paddingHorizontal: 10, overflow: 'hidden' },
  service: { ...centeredColumn, paddingHorizontal: 10 },
  // As high as the content that replaces it, so that nothing below moves.
  card: { gap: 14, minHeight: 144, padding: 20 },
  tiles: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginHorizontal: -10,
    paddingVertical: 16,
    backgroundColor: palette.card,
  },
  tile: { alignItems: 'center', gap: 8, width: '25%', marginBottom: 16 },
  picture: { width: 56, height: 56, borderRadius: 28, backgroundColor: palette.fill },
});
