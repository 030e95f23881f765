/*
 * Warns when the cart's validation has refused entries for lack of stock, and offers one button
 * that dispatches adjustMyCart. Entries and errors are read from the store, and without a stock
 * error nothing is drawn. Otherwise two helpers pick out the sold-out entries, shown as pictures,
 * and the insufficient ones, shown as rows that set the chosen quantity against the amount that
 * remainingStock finds in the errors. No state is kept here, so the warning goes away as soon as
 * the store holds no stock error.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ProductImage } from '@/components/kit/image';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartEntry, CartValidationError } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { getInsufficientProduct, getOutOfStockProduct } from '@/utils/cart/errors';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { OUT_OF_STOCK, INSUFFICIENT_STOCK } from '@/utils/cart/refusalCodes';
import { TestIds, testID } from '@/utils/testIds';

/**
 * Decides both whether the warning appears at all and which errors remainingStock reads an amount
 * from.
 */
const STOCK_ERRORS = [OUT_OF_STOCK, INSUFFICIENT_STOCK];

/** How much of a product is left, according to the latest error about it. */
function remainingStock({ product }: CartEntry, errors: readonly CartValidationError[]) {
  // Each error's pairs become one object: productCode '7' and availableAmount 3 give {
  // productCode: '7', availableAmount: 3 }. An error without arguments becomes {} and matches no
  // product. If a product was refused twice, with 3 left and then 1, findLast takes the 1.
  // String() lets a numeric code 7 match the product code '7'.
  const stockArguments = errors
    .filter(({ msgCode = '' }) => STOCK_ERRORS.includes(msgCode))
    .map(({ msgArgs }) => Object.fromEntries(msgArgs?.entry?.map(({ key, value }) => [key, value]) ?? []))
    .findLast(({ productCode }) => String(productCode) === product?.code);
  // Without a matching error the row reads "5 → " and not "5 → undefined". An amount of 0 is kept,
  // because ?? replaces just null and undefined.
  return String(stockArguments?.availableAmount ?? '');
}

const Picture = ({ line }: { line: CartEntry }) => (
  <ProductImage
    uri={cartEntryData(line.product, entryComponent.IMAGE)}
    accessibilityLabel={line.product?.name}
    style={styles.picture}
  />
);

/** Additions that are no longer available as chosen, with one button that accepts what is left. */
export function Conflicts() {
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries) ?? [];
  const errors = useSelector(({ cart }: RootState) => cart.validateCartResponse) ?? [];
  // The early return has to stay below the hooks, which React needs in the same order on each
  // render.
  if (!errors.some(({ msgCode = '' }) => STOCK_ERRORS.includes(msgCode))) return null;
  // The helpers expect a whole response, hence the errors wrapped in an object. One list can be
  // empty while the other is not, so each section checks its own length.
  const soldOutProducts = getOutOfStockProduct(entries, { errors });
  const insufficientProducts = getInsufficientProduct(entries, { errors });
  // The announcement repeats the visible message, so that screen reader users learn of a conflict
  // that turns up while they are elsewhere on the page.
  return (
    <LiveRegionView announcement={I18n.t('additionalOrder.checkoutConflict')} style={styles.section}>
      <View style={styles.row}>
        <Text style={styles.message}>{I18n.t('additionalOrder.checkoutConflict')}</Text>
        <Touchable
          {...testID(TestIds.checkoutButtonAdjustCart)}
          visibleSize={32}
          onPress={() => AppStore.dispatch(CartActions.adjustMyCart())}
          style={styles.button}
        >
          <Text style={styles.buttonText}>{I18n.t('additionalOrder.checkoutConflictUpdate')}</Text>
        </Touchable>
      </View>
      {soldOutProducts.length > 0 && (
        <>
          <Text style={styles.title}>
            {I18n.t('additionalOrder.checkoutConflictOOS')} ({soldOutProducts.length})
          </Text>
          <ScrollView
            horizontal
            tabIndex={0}
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.strip}
          >
            {soldOutProducts.map((line) => (
              <Picture key={line.entryNumber} line={line} />
            ))}
          </ScrollView>
        </>
      )}
      {insufficientProducts.length > 0 && (
        <>
          <Text style={styles.title}>
            {I18n.t('additionalOrder.checkoutConflictInsufficientStock')} ({insufficientProducts.length})
          </Text>
          {insufficientProducts.map((line) => (
            <View key={line.entryNumber} style={styles.row}>
              <Picture line={line} />
              <View style={styles.texts}>
                <Text style={styles.name}>{cartEntryData(line.product, entryComponent.PRODUCT_NAME)}</Text>
                <Text style={styles.size}>{line.product?.contentSizeUnit}</Text>
              </View>
              <Text style={styles.name}>
                {line.quantity} → {remainingStock(line, errors)}
              </Text>
            </View>
          ))}
        </>
      )}
    </LiveRegionView>
  );
}

/**
 * The button's height of 32 is also passed to Touchable as visibleSize, and its radius is half of
 * that for round ends. Change the three together.
 */
const styles = StyleSheet.create({
  section: { gap: 8, padding: 14, borderRadius: 12, backgroundColor: palette.accentTint },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  message: { ...textStyles.body, flex: 1 },
  button: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: palette.brand,
  },
  buttonText: { ...textStyles.label, color: palette.onDark },
  title: textStyles.label,
  strip: { gap: 8 },
  picture: { width: 56, height: 56, borderRadius: 8 },
  texts: { flex: 1 },
  name: textStyles.body,
  size: textStyles.caption,
});
