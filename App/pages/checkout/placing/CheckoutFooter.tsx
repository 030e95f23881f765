import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { CheckoutButtonContent } from '@/components/cart/footer/CheckoutButtonContent';
import CheckoutSummary from '@/components/cart/summary/CheckoutSummary';
import { ArrowUp } from '@/components/icons';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { formatMoney } from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import type { RootState } from '@/store/reducers';
import { getAmountToPayValue } from '@/utils/cart/prices';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The order's data is still loading. */
  isLoading: boolean;
  /** The button stays enabled, because a disabled one would lose the focus to the total. Further presses do nothing. */
  isPlacing: boolean;
  /** The cart has not loaded yet. */
  isCartComing: boolean;
  onPress: () => void;
}

/** The order's total and the button that places it. */
export function CheckoutFooter({ isLoading, isPlacing, isCartComing, onPress }: Props) {
  const isExpress = useIsExpress();
  const { bottom } = useSafeAreaInsets();
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const isOutdated = useSelector((state: RootState) => state.cart.isOutdated);
  const isBusy = isLoading || isPlacing;
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  const total = isCartComing || !cart.amountToPay ? undefined : formatMoney(getAmountToPayValue(cart));

  return (
    <View style={[styles.foot, { paddingBottom: bottom + 10 }]}>
      <View style={styles.row}>
        {isOutdated ? (
          <Touchable onPress={() => void refreshCart({ isShow3DotLoading: true })} style={styles.sum}>
            <Text style={styles.caption}>{I18n.t('checkout$.totalUnknown')}</Text>
            <Text style={styles.link}>{I18n.t('tryAgain')}</Text>
          </Touchable>
        ) : (
          <Touchable
            accessibilityLabel={
              total && `${I18n.t('checkout$.totalLabel')} ${total}, ${I18n.t('checkout$.showSummary')}`
            }
            disabled={total === undefined}
            onPress={() => setIsOpen(true)}
            style={styles.sum}
          >
            <Text style={styles.caption}>{I18n.t('checkout$.totalLabel')}</Text>
            <View style={styles.amount}>
              <Text {...testID(TestIds.txtCartTotal)} style={styles.total}>
                {total ?? '\u00A0'}
              </Text>
              <ArrowUp type="min" thin />
            </View>
          </Touchable>
        )}
        <CustomTouchableOpacity
          {...testID(TestIds.btnPlaceOrder)}
          accessibilityLabel={I18n.t('checkout$.placeOrder')}
          aria-busy={isBusy}
          disabled={isLoading || isOutdated}
          onPress={onPress}
          style={[styles.button, isExpress && styles.express]}
        >
          <CheckoutButtonContent text={I18n.t('checkout$.placeOrder')} isBusy={isBusy} isPale={isOutdated} />
        </CustomTouchableOpacity>
      </View>
      <CheckoutSummary show={isOpen} onCancel={close} onOk={close} onClose={close} />
    </View>
  );
}

const styles = StyleSheet.create({
  foot: {
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.card,
  },
  row: {
    flexDirection: 'row',
    // With large font sizes, the total moves above the button.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    width: '100%',
    maxWidth: 696,
    alignSelf: 'center',
  },
  sum: { flexGrow: 1000, justifyContent: 'center' },
  caption: textStyles.caption,
  link: textStyles.link,
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  total: textStyles.total,
  // Only in a row of its own does the button grow noticeably: it fills the row.
  button: { flexGrow: 1, minWidth: 150, borderRadius: 22, overflow: 'hidden' },
  express: { backgroundColor: palette.accent },
});
