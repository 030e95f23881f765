import { StyleSheet, Text, View } from 'react-native';
import { showCartMessage } from '@/components/cart/addedToast';
import { promptForDeliveryIfNeeded } from '@/components/cart/promptForDeliveryIfNeeded';
import { ProductImage } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { bundleColors } from '@/components/theme/bundleColors';
import { I18n } from '@/i18n';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { BundleOffer } from '@/services/promotions/records';
import AppStore from '@/store/AppStore';
import { setAddBatchProductHandler } from '@/store/cart/changing/editing';
import CartActions from '@/store/cart/slice';
import { parseUrl } from '@/utils/CardImageUrlHelpers';
import { alertBundleFailed } from './bundle';

interface Props {
  data: BundleOffer;
  /** The index of its group's colour in `bundleColors`. */
  color?: number;
  /** Called if the bundle could not be added, for example because it has sold out. */
  onFailure: () => void;
}

/** A bundle of products at one price, with its contents. */
export function BundleCard({ data, color = 0, onFailure }: Props) {
  const borderColor = bundleColors[color] ?? bundleColors[0];
  const items = (data.items ?? []).flatMap((item) => (item?.itemCode ? [item] : []));
  const currency = data.currency?.replace('$', '');
  const isOffered = data.stockStatus === 1;

  const addItems = () =>
    new Promise<void>((resolve) => {
      setAddBatchProductHandler({
        onSuccess() {
          showCartMessage(I18n.t('numberStep.addedToCart'), { isLow: true, leadsToCart: true });
          resolve();
        },
        onFailure(failure) {
          alertBundleFailed(isRefusal(failure));
          onFailure();
          resolve();
        },
      });
      const lines = items.map(({ itemCode, quantity = 1 }) => ({ product: { code: itemCode }, quantity }));
      AppStore.dispatch(CartActions.addBatchProduct({ data: lines, isWhole: true }));
    });
  const addOnce = useSingleFlight(addItems);
  const addBundle = () => void addOnce();
  const label = I18n.t(isOffered ? 'goodsDetail.addBundleToCart' : 'bundleCard.soldOut');
  const handlePress = () => {
    if (!promptForDeliveryIfNeeded({ itemCode: items[0]?.itemCode, add: addBundle })) addBundle();
  };
  return (
    <View style={[styles.card, { borderColor }]}>
      <View style={[styles.header, { backgroundColor: borderColor }]}>
        <View style={styles.shade} />
        <Text numberOfLines={1} style={styles.name}>
          {data.bundleName}
        </Text>
      </View>
      <View style={styles.content}>
        <ProductImage uri={data.imageUrl && parseUrl(data.imageUrl)} style={styles.picture} />
        <Money value={data.promoPrice} currency={currency} style={styles.price} />
        <Money value={data.normalPrice} currency={currency} outdated style={textStyles.caption} />
        <Touchable
          accessibilityLabel={`${label}, ${data.bundleName ?? ''}`}
          disabled={!isOffered}
          onPress={handlePress}
          style={[styles.button, !isOffered && styles.off]}
        >
          <Text style={[textStyles.button, !isOffered && styles.offText]}>{label}</Text>
        </Touchable>
        <Text style={textStyles.label}>{`${I18n.t('bundleCard.whatIsInside')}:`}</Text>
        {items.map(({ itemCode, brandName, name, itemSizeUnit, quantity = 1 }) => (
          <Text key={itemCode} style={textStyles.body}>
            {`${[brandName, name, itemSizeUnit].filter(Boolean).join(' ')} X ${quantity}`}
          </Text>
        ))}
        <Text style={textStyles.caption}>{I18n.t('bundleCard.whileStocksLast')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 310,
    maxWidth: 375,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  header: { paddingVertical: 8, paddingHorizontal: 12 },
  // Makes white text legible on each of the colours.
  shade: { ...StyleSheet.absoluteFill, backgroundColor: blackAlpha(0.4) },
  name: { ...textStyles.subheading, color: palette.onDark },
  content: { gap: 6, padding: 12 },
  picture: { width: '100%', height: 140 },
  price: { ...textStyles.total, color: palette.price },
  button: { alignItems: 'center', paddingVertical: 9, borderRadius: 20, backgroundColor: palette.brand },
  off: { backgroundColor: palette.brandTint },
  offText: { color: palette.text },
});
