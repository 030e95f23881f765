/*
 * Draws the express banner: a logo tab above a line with the delivering store and the stock
 * status, and a description of the service. The store name is read from the current cart in Redux,
 * while the stock status comes from the parent. The lower-cased status selects both the text and
 * its colour.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { getDeliveryStoreName } from '@/utils/cart/addresses';
import { TestIds, testID } from '@/utils/testIds';

/**
 * The keys must be lower case, because the status is lower-cased before the lookup. Any status
 * that is not listed, such as "instock", takes the brand colour.
 */
const colours: Readonly<Record<string, string | undefined>> = {
  lowstock: featureColors.urgent,
  outofstock: palette.quietText,
};

/** The store that delivers the product within the hour, and its stock. */
export function ExpressDelivery({ stockLevelStatus = 'inStock' }: { stockLevelStatus?: string }) {
  // The name follows the cart and not the product, so the banner updates when the selector returns
  // another name.
  const store = useSelector(({ cart }: RootState) => getDeliveryStoreName(cart.currentCart));
  // "lowStock" becomes "lowstock", which finds the urgent colour and the translation
  // `goodsDetail.lowstock`. The translation keys therefore have to be lower case too.
  const status = stockLevelStatus.toLowerCase();
  return (
    <View style={styles.banner}>
      <View style={styles.tab}>
        <Image
          source={inLanguage({ en: Images.expressBlack, zt: Images.logo_express_zh })}
          resizeMode="contain"
          style={styles.logo}
        />
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text {...testID(TestIds.deliveryAddressExpressTextExpressEstateLabel)} style={styles.store}>
            {`${I18n.t('goodsDetail.expressEstateLabel')} ${store}`}
          </Text>
          <Text
            {...testID(TestIds.deliveryAddressExpressTextStockStatusText)}
            style={[styles.status, { color: colours[status] ?? palette.brand }]}
          >
            {I18n.textOf(`goodsDetail.${status}`)}
          </Text>
        </View>
        <Text {...testID(TestIds.deliveryAddressExpressTextExpressServiceDescription)} style={styles.about}>
          {I18n.t('goodsDetail.expressServiceDescription')}
        </Text>
      </View>
    </View>
  );
}

/**
 * The tab's radius of 18 is half its height of 36, which makes its right end a half circle. The
 * store name may shrink, so a long one wraps and leaves room for the status.
 */
const styles = StyleSheet.create({
  banner: { backgroundColor: palette.accentTint },
  tab: {
    width: 120,
    height: 36,
    justifyContent: 'center',
    paddingLeft: 15,
    borderTopRightRadius: 18,
    borderBottomRightRadius: 18,
    backgroundColor: palette.accent,
  },
  logo: { width: 90, height: 18 },
  texts: { gap: 4, paddingVertical: 12, paddingHorizontal: 15 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  store: { ...textStyles.body, flexShrink: 1 },
  status: { ...textStyles.label, textAlign: 'right' },
  about: textStyles.caption,
});
