/*
 * Renders up to two buttons for a product that is sold out or gone from the cart: one toggles a
 * stock alert, the other puts the product in the store as the one to find substitutes for.
 * `canReplace` and `mayAwait` decide which buttons appear, and without either nothing is rendered.
 * Whether an alert is set is read from the store, not kept here. `isGone` also selects the texts,
 * test IDs and analytics events.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { hasStockAlert, type TapOrigin, toggleStockAlert } from '@/components/wishlist/notifyMe';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CartProduct } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { getProductName } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

const TAP_ORIGIN: TapOrigin = { label: 'plp', screen: 'PLP', position: Toast.positions.BOTTOM };

interface Props {
  product: CartProduct;
  /**
   * If false, the alert button is hidden even for a removed product.
   */
  canSetStockAlert?: boolean;
  /** The product has been removed from the cart. */
  isGone?: boolean;
}

/** The options for a sold-out product: be notified when it is back, or find a similar one. */
export function Substitution({ product, canSetStockAlert = true, isGone = false }: Props) {
  const isEnabled = useSelector(({ base }: RootState) => base.buConfig?.PRODUCTS?.SUBSTITUTIONAL_PRODUCT_ENABLE);
  // The same code, without its prefix, is used to look up the alert and to toggle it. The two must
  // agree, or the button would show the state of another key.
  const code = stripBpPrefix(product.code ?? '');
  const isAwaited = useSelector(hasStockAlert(code));
  // The events are sent before the toggle is awaited, so they are logged even if it fails.
  const toggle = useSingleFlight(async () => {
    FAEventLogger.sendStockNotifyMeLog(product, isGone ? 'cart_unavailable' : 'cart_oos');
    FAEventLogger.sendNotifyMeEventLog(product);
    if (isGone) UxcamEvents.notifyMeEvent('CartOOS');
    await toggleStockAlert(product, code, TAP_ORIGIN, 'Cart');
  });
  // Both the shop's setting and the feature flag are needed. Until the configuration is loaded the
  // setting is undefined, which counts as off.
  const canReplace = Boolean(isEnabled) && FeatureFlags.enableNexoComponentsInExpressMode();
  // Removed products can be awaited even if the shop doesn't suggest similar ones.
  const mayAwait = canSetStockAlert && (canReplace || isGone);
  // This return must stay below the hooks, which have to run in the same order on every render. It
  // also avoids an empty strip with its top margin.
  if (!canReplace && !mayAwait) return null;

  const findSimilar = () => {
    if (isGone) UxcamEvents.findSimilarEvent('CartOOS');
    AppStore.dispatch(GoodsActions.setSubstitutionProduct(product));
  };
  const name = getProductName(product);
  // The visible text turns into "cancel" while an alert is set, but the accessibility label keeps
  // this text and `aria-pressed` tells the state.
  const notifyMe = I18n.t(isGone ? 'ccs.NotifyMe' : 'goodsDetail.notifyMe');
  return (
    <View style={styles.strip}>
      {mayAwait && (
        <Touchable
          {...testID(TestIds.btnCartitemCartitemsimpleTouchableOpacity9)}
          accessibilityLabel={`${notifyMe}, ${name}`}
          aria-pressed={isAwaited}
          visibleSize={32}
          onPress={() => void toggle()}
          style={styles.button}
        >
          <Image
            source={isAwaited ? Images.notifyMeOff : Images.notifyMeOn}
            color={palette.brand}
            style={styles.bell}
          />
          <Text style={styles.label}>{isAwaited ? I18n.t('cancel') : notifyMe}</Text>
        </Touchable>
      )}
      {canReplace && (
        <Touchable
          {...testID(
            isGone
              ? TestIds.btnCcscartlistCartccsoosproductTouchableOpacity2
              : TestIds.btnCartitemCartitemsimpleTouchableOpacity10,
          )}
          visibleSize={32}
          onPress={findSimilar}
          style={styles.button}
        >
          <Text style={styles.label}>{I18n.t(isGone ? 'ccs.FindSimilar' : 'cart$.FindSimilar')}</Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The radius is half the height, which makes the ends round. Both buttons pass the same 32 as
 * `visibleSize`, so change them together.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8, marginTop: 10 },
  button: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: palette.brand,
    backgroundColor: palette.card,
  },
  bell: { width: 18, height: 18 },
  label: { ...textStyles.tag, color: palette.brand },
});
