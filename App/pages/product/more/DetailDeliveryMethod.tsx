import { StyleSheet, Text, View } from 'react-native';
import { DescriptionHtml } from '@/components/product-page/description/DescriptionHtml';
import { Image } from '@/components/kit/image';
import { font } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { CmsComponent } from '@/services/product/pageRecords';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { waysOf, type Ways } from './waysOf';

const BESIDE = 100;
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const iconOf = ({ icon }: CmsComponent) =>
  icon && typeof icon === 'object' && 'url' in icon ? goodCardSize(textOf(icon.url)) : false;

export default function DetailDeliveryMethod(props: Ways) {
  const width = usePaneWidth();
  const ways = waysOf(props);
  if (!ways.length) return null;
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsDetail.delivery')}
      </Text>
      <View style={styles.box}>
        {ways.map((way) => {
          const uri = iconOf(way);
          const tips = textOf(way.deliveryTips);
          return (
            <View key={way.uid} style={styles.way}>
              {uri ? <Image source={{ uri }} resizeMode="contain" style={styles.icon} /> : <View style={styles.icon} />}
              <View style={styles.texts}>
                <Text style={styles.name}>{textOf(way.displayName)}</Text>
                {!!tips && <DescriptionHtml value={tips} width={Math.max(0, width - BESIDE)} />}
              </View>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const INK = '#3E3E3E';
const styles = StyleSheet.create({
  section: { gap: 10, padding: 15 },
  title: { ...font('Roboto-Bold'), fontSize: 17, lineHeight: 24, color: INK },
  box: { gap: 14, padding: 15, borderRadius: 10, backgroundColor: 'white' },
  way: { flexDirection: 'row', gap: 12 },
  icon: { width: 24, height: 24 },
  texts: { flex: 1, gap: 2 },
  name: { ...font('Roboto-Medium'), fontSize: 14, lineHeight: 20, color: INK },
});
