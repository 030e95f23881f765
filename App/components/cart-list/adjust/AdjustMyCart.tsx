import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image, ProductImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import type { CartEntry } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import CheckoutReviewHelper from '@/store/checkout/CheckoutReviewHelper';
import type { RootState } from '@/store/reducers';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { availableQuantityOf, cartError } from '@/utils/cart/errors';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { CartItemInsufficient } from './CartItemInsufficient';

interface StripProps {
  title: TextKey;
  lines: readonly CartEntry[];
  id: string;
  canOpen: boolean;
}

/** Images of the lines that will be removed. */
function ProductStrip({ title, lines, id, canOpen }: StripProps) {
  const navigation = useAppNavigation();
  const unavailable = useUnavailableProductImage();
  if (!lines.length) return null;
  return (
    <View>
      <Text style={styles.heading}>{`${I18n.t(title)} (${lines.length})`}</Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {lines.map(({ product, entryNumber }) => {
          const url = cartEntryData(product, entryComponent.IMAGE);
          const itemCode = product?.code ?? '';
          return (
            <Pressable
              key={entryNumber}
              {...testID(id)}
              role={canOpen ? 'link' : 'img'}
              accessibilityLabel={cartEntryData(product, entryComponent.PRODUCT_NAME)}
              disabled={!canOpen}
              onPress={() => navigation.singlePush('ProductDetail', { itemCode, baseProductData: product })}
            >
              {url ? (
                <ProductImage uri={url} style={styles.picture} />
              ) : (
                <Image source={unavailable} style={styles.picture} />
              )}
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

/** The lines that prevent the order, with one button that removes or reduces them. */
export default function AdjustMyCart() {
  const isExpress = useIsExpress();
  const errors = useSelector(({ cart }: RootState) => cart.validateCartResponse);
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  const count = useSelector(({ cart }: RootState) => cart.currentCart.totalUnitCount ?? 0);
  const isLoading = useSelector(({ cart }: RootState) => cart.loadingApi === true || cart.updatingProduct);
  const { oos, conflict, insufficient } = cartError(errors ?? [], entries);

  useEffect(() => {
    const { currentCart } = AppStore.getState().cart;
    const label = isAdditionalOrder(currentCart) ? AddToCartSourceLabels.ADDITIONAL : '';
    for (const line of cartError(errors ?? [], currentCart.entries).oos)
      UxcamEvents.oOSEvent(line, isExpressMode(currentCart), label);
  }, [errors]);

  if (!oos.length && !conflict.length && !insufficient.length) return null;
  const excess = [
    ...[...oos, ...conflict].map(({ quantity = 0 }) => quantity),
    ...insufficient.map((line) => Math.max(0, (line.quantity ?? 0) - availableQuantityOf(line, errors ?? []))),
  ].reduce((sum, pieces) => sum + pieces, 0);
  const adjustCart = () => {
    AppStore.dispatch(CartActions.adjustMyCart());
    CheckoutReviewHelper.adjustCartInAppReview();
  };
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Image source={Images.cartErrorWarning} style={styles.icon} />
        <Text style={styles.text}>{I18n.t('cart$.suggestAdjustYourCart', { n: excess, m: count })}</Text>
      </View>
      <Touchable
        {...testID(TestIds.btnCartdisabledAdjustmycartTouchableOpacity1)}
        disabled={isLoading}
        visibleSize={40}
        onPress={adjustCart}
        style={[styles.button, isExpress && styles.express, isLoading && styles.busy]}
      >
        <Text style={[styles.label, isExpress && styles.onExpress]}>{I18n.t('cart$.adjustMyCart')}</Text>
      </Touchable>
      <View style={styles.block}>
        <ProductStrip
          title="cart$.outOfStockLine"
          lines={oos}
          id={TestIds.btnCartdisabledAdjustmycartTouchableOpacity2}
          canOpen={!isExpress}
        />
        <ProductStrip
          title="cart$.unavailableCCLine"
          lines={conflict}
          id={TestIds.btnCartdisabledAdjustmycartTouchableOpacity3}
          canOpen={!isExpress}
        />
        {insufficient.length > 0 && (
          <View>
            <Text style={styles.heading}>{`${I18n.t('cart$.insufficientStockLine')} (${insufficient.length})`}</Text>
            {insufficient.map((line, index) => (
              <CartItemInsufficient
                key={line.entryNumber}
                line={line}
                left={availableQuantityOf(line, errors ?? [])}
                isFirst={index === 0}
              />
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  icon: { width: 32, height: 32 },
  text: { ...textStyles.label, flex: 1 },
  button: {
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: palette.brand,
  },
  express: { backgroundColor: palette.accent },
  busy: { opacity: 0.5 },
  label: textStyles.button,
  onExpress: { color: palette.text },
  block: { gap: 12, padding: 10, borderRadius: 8, backgroundColor: palette.page },
  heading: { ...textStyles.label, marginBottom: 6 },
  strip: { gap: 8 },
  picture: { width: 70, height: 70, borderWidth: 1, borderRadius: 4, borderColor: palette.line },
});
