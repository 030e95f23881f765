import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { AnimatedImages, palette, textStyles } from '@/components/theme';
import { PLP_CARD_GAP } from '@/components/theme/ResponsiveLayout';
import { safeArea } from '@/components/theme/SafeAreaPaddings';
import { I18n } from '@/i18n';
import { SkeletonBlocks } from './SkeletonBlocks';

interface Props {
  hasMore?: boolean;
  endDesc?: boolean;
  isProductPlaceHolder?: boolean;
  style?: StyleProp<ViewStyle>;
  numColumns?: number;
  cardWidth?: number;
}

/** The footer of a list: a loading indicator, or a note that the list has ended. */
export function ListLoading({ hasMore, endDesc, isProductPlaceHolder, style, numColumns = 0, cardWidth = 0 }: Props) {
  if (hasMore && isProductPlaceHolder) {
    const isGrid = numColumns > 2 && cardWidth > 0;
    return (
      <SkeletonBlocks
        count={isGrid ? numColumns : 2}
        containerStyle={[styles.cards, isGrid ? styles.grid : styles.pair, style]}
        blockStyle={[styles.card, isGrid ? { width: cardWidth } : styles.half]}
        itemsStyles={[styles.picture, styles.title, styles.price]}
      />
    );
  }
  if (hasMore)
    return (
      <View style={styles.centre}>
        <LoadingAnimation />
      </View>
    );
  return endDesc ? <Text style={styles.end}>{I18n.t('sorterFilterBar.end_desc')}</Text> : null;
}

export const LoadingAnimation = () => <Image source={AnimatedImages.list_loading} style={styles.loading} />;

const bar = { borderRadius: 8 };
const styles = StyleSheet.create({
  cards: { flexDirection: 'row', paddingVertical: 10 },
  grid: { justifyContent: 'flex-start', gap: PLP_CARD_GAP, paddingHorizontal: PLP_CARD_GAP },
  pair: { flexWrap: 'wrap', justifyContent: 'center' },
  card: { height: 240, padding: 10, borderRadius: 12, backgroundColor: palette.card },
  half: { flex: 1, marginHorizontal: 5 },
  picture: { ...bar, height: 120, marginBottom: 6 },
  title: { ...bar, height: 30 },
  price: { ...bar, position: 'absolute', bottom: 10, left: 10, width: 120, height: 20 },
  centre: { flexDirection: 'row', justifyContent: 'center' },
  loading: { width: 62.5, height: 40 },
  end: {
    ...textStyles.caption,
    marginTop: 16,
    marginBottom: 16 + safeArea.bottom + 50,
    lineHeight: 14.1,
    textAlign: 'center',
  },
});
