import { StyleSheet, Text, View } from 'react-native';
import { DescriptionHtml } from '../description/DescriptionHtml';
import { Image } from '@/components/kit/image';
import { Section } from '../Section';
import { palette, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { PriceValue } from '@/services/cart/records';
import type { CmsComponent } from '@/services/product/pageRecords';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { DeliveryMethodType } from '@/utils/product/deliveryMethods';
import { waysOf, type Ways } from './waysOf';

const BESIDE = 100;
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const iconOf = ({ icon }: CmsComponent) =>
  icon && typeof icon === 'object' && 'url' in icon ? goodCardSize(textOf(icon.url)) : false;

interface Props extends Ways {
  supplierDeliveryThreshold?: PriceValue;
}

/** The amount as the shopper reads it, without empty cents. */
const amountOf = ({ value, formattedValue = '' }: PriceValue = {}) =>
  value ? `$${value}` : formattedValue.replace('.00', '');

/** How the product can come. */
export default function DetailDeliveryMethod({ supplierDeliveryThreshold, ...props }: Props) {
  const width = usePaneWidth();
  const ways = waysOf(props);
  const amount = amountOf(supplierDeliveryThreshold);
  if (!ways.length) return null;
  return (
    <Section title={I18n.t('goodsDetail.delivery')}>
      <View style={styles.box}>
        {ways.map((way) => {
          const uri = iconOf(way);
          const tips = textOf(way.deliveryTips);
          return (
            <View key={way.uid} style={styles.way}>
              {uri ? <Image source={{ uri }} resizeMode="contain" style={styles.icon} /> : <View style={styles.icon} />}
              <View style={styles.texts}>
                <Text style={styles.name}>{textOf(way.displayName)}</Text>
                {way.uid === DeliveryMethodType.supplierDirectDelivery && !!amount && (
                  <Text style={styles.threshold}>{I18n.t('pdp.sddThresholdDescri', { n: amount })}</Text>
                )}
                {!!tips && <DescriptionHtml value={tips} width={Math.max(0, width - BESIDE)} />}
              </View>
            </View>
          );
        })}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  box: { gap: 14, padding: 15, borderRadius: 10, backgroundColor: palette.card },
  way: { flexDirection: 'row', gap: 12 },
  icon: { width: 24, height: 24 },
  texts: { flex: 1, gap: 2 },
  name: textStyles.label,
  threshold: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    marginVertical: 2,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 4,
    color: palette.brand,
  },
});
