/*
 * Draws one row with the delivery methods of a product and opens a page that explains them.
 * deliveryMethodsOf turns the props into a list, and that same list is both drawn here and handed
 * to the page, so the two agree. A feature flag decides between names below each other and icons
 * side by side. The pressable area is a sibling behind the content rather than a wrapper around
 * it.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { PriceValue } from '@/services/cart/records';
import type { CmsComponent } from '@/services/product/pageRecords';
import { formatAmount } from '@/utils/money';
import { DeliveryMethodType } from '@/utils/product/deliveryMethods';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { textOrEmpty, deliveryMethodsOf, type Ways } from './deliveryMethodsOf';

interface Props extends Ways {
  supplierDeliveryThreshold?: PriceValue;
}

/**
 * The icon field is not certain to be an object with a URL, so its shape is tested first. An empty
 * result makes the row show the method's name instead.
 */
const iconOf = ({ icon }: CmsComponent) =>
  icon && typeof icon === 'object' && 'url' in icon ? textOrEmpty(icon.url) : '';

/** The amount from which the supplier delivers free of charge. */
function Threshold({ price: { value, formattedValue = '' } = {} }: { price?: PriceValue }) {
  // A missing or zero value falls back to the formatted text, stripped of its dollar sign and zero
  // cents: "$500.00" becomes "500". With neither, the amount is empty and the icon stands alone.
  const amount = value ? formatAmount(value) : formattedValue.replace('$', '').replace('.00', '');
  return (
    <View {...accessibleSettings(I18n.t('accessibility_support_store_delivery'))} style={styles.supplier}>
      <Image source={Images.sddDeliveryMethod} style={styles.icon} />
      {!!amount && <Text style={styles.threshold}>{I18n.t('pdp.sddThresholdDescri', { n: amount })}</Text>}
    </View>
  );
}

/** The delivery methods of the product. A tap explains them. */
export default function DetailDeliveryMethod({ supplierDeliveryThreshold, ...props }: Props) {
  const navigation = useAppNavigation();
  const methods = deliveryMethodsOf(props);
  // Without methods the whole row goes, title included. The navigation hook is called above so
  // that it runs on each render.
  if (!methods.length) return null;
  // The flag changes the alignment too: names can take several lines, so the title and arrow then
  // line up with the top instead of the middle.
  const isNamed = FeatureFlags.enableCCSLayout();
  const title = I18n.t('goodsDetail.delivery');
  // The page receives the methods themselves as a parameter and has nothing to load.
  const openDeliveryInfo = () => navigation.singlePush('DetailDeliveryTooltip', { title, contentArr: methods });
  return (
    <View {...testID(TestIds.viewDeliveryMethod)} style={styles.box}>
      <Pressable
        {...testID(TestIds.btnDeliveryMethod)}
        {...accessibleSettings(I18n.t('accessibility_delivery_mode_detail_button'))}
        role="link"
        onPress={openDeliveryInfo}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      />
      <View style={[styles.row, isNamed && styles.fromTop]}>
        <Text {...testID(TestIds.txtDeliveryMethodLabel)} style={styles.title}>
          {title}
        </Text>
        <View style={isNamed ? styles.names : styles.icons}>
          {methods.map((method) => {
            const name = textOrEmpty(method.displayName);
            // An icon is used when the flag is off and a URL exists. The name then becomes its
            // accessibility label, so screen readers still get the method.
            const uri = iconOf(method);
            return (
              <View key={method.uid} style={isNamed && styles.named}>
                {isNamed || !uri ? (
                  <Text {...testID(TestIds.textDeliveryMethodText)} style={styles.name}>
                    {name}
                  </Text>
                ) : (
                  <Image source={{ uri }} accessibilityLabel={name} resizeMode="contain" style={styles.icon} />
                )}
                {method.uid === DeliveryMethodType.supplierDirectDelivery && (
                  <Threshold price={supplierDeliveryThreshold} />
                )}
              </View>
            );
          })}
        </View>
        <Image source={Images.arrowRight} color={palette.text} resizeMode="contain" style={styles.arrow} />
      </View>
    </View>
  );
}

/**
 * The link is positioned absolutely with no inset, so it covers the padding of the box as well and
 * a tap near the edge counts. Its negative outline offset keeps the focus ring inside the box.
 */
const styles = StyleSheet.create({
  box: {
    justifyContent: 'center',
    minHeight: 71,
    paddingVertical: 23,
    paddingHorizontal: 15,
    borderBottomWidth: 1,
    borderBottomColor: palette.line,
    backgroundColor: palette.card,
  },
  // Taps pass through to the link behind.
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, pointerEvents: 'none' },
  fromTop: { alignItems: 'flex-start' },
  link: { position: 'absolute', inset: 0, outlineOffset: -2 },
  pressed: { backgroundColor: palette.page },
  title: { ...textStyles.subheading, flex: 1 },
  icons: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  names: { flexShrink: 1, alignItems: 'flex-end', gap: 8 },
  named: { alignItems: 'flex-end', gap: 8 },
  name: { ...textStyles.body, textAlign: 'right' },
  icon: { width: 24, height: 24 },
  supplier: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  threshold: {
    ...textStyles.tag,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 4,
    color: palette.brand,
  },
  arrow: { width: 16, height: 17 },
});
