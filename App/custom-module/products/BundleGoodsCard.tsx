import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { BundleComponent } from '@/services/home/records';
import { parseUrl } from '@/utils/CardImageUrlHelpers';

/** The minimum width of a card. */
export const BUNDLE_WIDTH = 348;

/** Several products for one price. */
export const BundleGoodsCard = ({ data, width }: { data: BundleComponent; width: number }) => (
  <View style={[styles.card, { width }]}>
    {data.media && <Image source={{ uri: parseUrl(data.media.url) }} style={styles.picture} />}
    <Text numberOfLines={1} style={styles.name}>
      {data.description}
    </Text>
    <View style={styles.line}>
      <View style={styles.prices}>
        {/* The platform has already formatted the prices. */}
        <Money value={{ formattedValue: data.discountPrice }} style={styles.price} />
        <Money value={{ formattedValue: data.originalPrice }} outdated style={styles.before} />
      </View>
      <Touchable
        accessibilityLabel={`${I18n.t('goodsCard.viewBundle')}: ${data.description ?? ''}`}
        visibleSize={28}
        onPress={() => NavigationService.navigate('BundleDetail', { data, uid: data.uid })}
        style={styles.button}
      >
        <Text style={styles.label}>{I18n.t('goodsCard.viewBundle')}</Text>
      </Touchable>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { minHeight: 193, padding: 16, borderRadius: 12, backgroundColor: palette.card },
  picture: { width: '100%', height: 114, borderRadius: 8 },
  name: { ...textStyles.subheading, marginTop: 4, lineHeight: 20 },
  line: { flexGrow: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  prices: { flexDirection: 'row', alignItems: 'baseline' },
  price: { ...textStyles.title, marginRight: 5, color: palette.price },
  before: textStyles.caption,
  button: { paddingVertical: 4, paddingHorizontal: 11, borderRadius: 16, backgroundColor: palette.brand },
  label: { ...textStyles.label, color: palette.page },
});
