import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { BundleComponent } from '@/services/home/records';
import { parseUrl } from '@/utils/CardImageUrlHelpers';

/** Several products for one price. */
export const BundleGoodsCard = ({ data }: { data: BundleComponent }) => (
  <View style={styles.card}>
    {data.media && <Image source={{ uri: parseUrl(data.media.url) }} style={styles.picture} />}
    <Text numberOfLines={1} style={styles.name}>
      {data.description}
    </Text>
    <View style={styles.line}>
      <View style={styles.prices}>
        {/* The platform has written the prices out already. */}
        <Money value={{ formattedValue: data.discountPrice }} style={styles.price} />
        <Money value={{ formattedValue: data.originalPrice }} outdated style={styles.before} />
      </View>
      <Touchable
        accessibilityLabel={`${I18n.t('goodsCard.viewBundle')}: ${data.description ?? ''}`}
        drawn={28}
        onPress={() => NavigationService.navigate('BundleDetail', { data })}
        style={styles.button}
      >
        <Text style={styles.label}>{I18n.t('goodsCard.viewBundle')}</Text>
      </Touchable>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { width: 348, height: 193, padding: 16, borderRadius: 12, backgroundColor: 'white' },
  picture: { width: 316, height: 114, borderRadius: 8 },
  name: { ...font('Roboto-Medium'), marginTop: 4, fontSize: 16, lineHeight: 20, color: '#3E3E3E' },
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  prices: { flexDirection: 'row', alignItems: 'baseline' },
  price: { marginRight: 5, fontSize: 20 },
  before: { fontSize: 12 },
  button: { paddingVertical: 4, paddingHorizontal: 11, borderRadius: 16, backgroundColor: '#3f5ab5' },
  label: { ...font('Roboto-Medium'), fontSize: 14, lineHeight: 20, color: '#f5f5f5' },
});
