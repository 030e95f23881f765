import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useCartQuantity } from '@/components/cart/useCartQuantity';
import { requireLogin } from '@/components/kit/requireLogin';
import { closeOpenRow } from '@/components/kit/SwipeRow';
import { Touchable } from '@/components/kit/Touchable';
import { NumberStep } from '@/components/stepper';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { Toast } from '@/components/toast/Toast';
import { addStockAlert } from '@/components/wishlist/notifyMe';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { scheduleAfterTap, flushPendingTaps } from '@/utils/lastTaps';
import { TestIds, testID } from '@/utils/testIds';
import { rowLabel, type CartRow } from './cartRows';
import { CartWishListSheet } from './CartWishListSheet';
import { changeLine, itemListData } from './changeLine';
import { useShownQuantity } from './QuantityBox';

interface Props {
  row: CartRow;
  index: number;
  isFA: boolean;
}

/** How long (ms) to wait for further taps. */
const TAP_PAUSE = 1300;

function Stepper({ row, isFA, onChange }: Omit<Props, 'index'> & { onChange: (quantity: number) => void }) {
  const quantity = useShownQuantity(row, isFA);
  const { valueUpdateTime } = useCartQuantity(row.line.product?.code ?? '');
  const maxQuantity = cartEntryData(row.line.product, entryComponent.MAX_ORDER_QUANTITY);
  // Leaving the page sends the last taps instead of dropping them.
  useFocusEffect(useCallback(() => flushPendingTaps, []));
  return (
    <View style={styles.stepper}>
      <NumberStep
        itemCode={row.key}
        productName={rowLabel(row, isFA)}
        theme="grey"
        noAnimate
        garbage
        value={quantity}
        valueUpdateTime={valueUpdateTime}
        max={maxQuantity && Math.max(0, maxQuantity)}
        onChange={onChange}
      />
    </View>
  );
}

/** The buttons that appear when a line is swiped to the left. */
export function BtnList({ row, index, isFA }: Props) {
  const { line, outOfStock } = row;
  const { product = {} } = line;
  const name = rowLabel(row, isFA);
  const isExpress = useIsExpress();
  const [isMoving, setIsMoving] = useState(false);
  /** Cancels taps that have not been sent yet. */
  const cancelPending = useRef(() => {});

  const changeLater = (quantity: number) => {
    cancelPending.current();
    const changeQuantity = () => {
      closeOpenRow();
      changeLine({ line, quantity, isFA, index });
    };
    cancelPending.current = scheduleAfterTap(changeQuantity, TAP_PAUSE);
  };

  const removeItem = () => {
    cancelPending.current();
    closeOpenRow();
    changeLine({ line, quantity: 0, isFA, index });
  };
  const finishMove = () => {
    cancelPending.current();
    closeOpenRow();
    const { item_list_id, item_list_name } = itemListData;
    const onSuccess = () => FAEventLogger.sendAddToWishEventLog(product, item_list_id, item_list_name);
    changeLine({ line, quantity: 0, isFA, index, isMoved: true, onSuccess });
  };
  const requestStockAlert = () =>
    requireLogin(
      () =>
        void addStockAlert(product, product.code ?? '', {
          label: 'plp',
          screen: 'PLP',
          position: Toast.positions.ABOVE_BOTTOMBAR,
        }),
    );
  return (
    <View style={styles.buttons}>
      {!FeatureFlags.enableEditCartQuantityNewLayout() &&
        (outOfStock ? (
          <Touchable
            {...testID(TestIds.btnCartitemCartswiperbtnTouchableOpacity1)}
            accessibilityLabel={`${I18n.t('cart$.hideBtnNotifyMe')}, ${name}`}
            onPress={requestStockAlert}
            style={[styles.button, styles.notify]}
          >
            <Text style={styles.label}>{I18n.t('cart$.hideBtnNotifyMe')}</Text>
          </Touchable>
        ) : (
          <Stepper row={row} isFA={isFA} onChange={changeLater} />
        ))}
      {!isExpress && (
        <Touchable
          {...testID(TestIds.btnMoveToWihlist)}
          accessibilityLabel={`${I18n.t('cart$.moveToWishlist')}, ${name}`}
          onPress={() => requireLogin(() => setIsMoving(true))}
          style={[styles.button, styles.move]}
        >
          <Text style={styles.label}>{I18n.t('cart$.moveToWishlist')}</Text>
        </Touchable>
      )}
      <Touchable
        {...testID(TestIds.btnCartSwiperRemove)}
        accessibilityLabel={`${I18n.t('remove')}, ${name}`}
        onPress={removeItem}
        style={[styles.button, styles.remove]}
      >
        <Text style={styles.label}>{I18n.t('remove')}</Text>
      </Touchable>
      {isMoving && <CartWishListSheet product={product} onOK={finishMove} onClosed={() => setIsMoving(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexGrow: 1, flexDirection: 'row' },
  button: { width: 72, alignItems: 'center', justifyContent: 'center', padding: 6 },
  stepper: { justifyContent: 'center', paddingHorizontal: 8, backgroundColor: palette.quietText },
  notify: { backgroundColor: palette.quietText },
  move: { backgroundColor: palette.brand },
  remove: { backgroundColor: palette.alert },
  label: { ...textStyles.tag, textAlign: 'center', color: palette.onDark },
});
