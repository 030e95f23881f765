import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import CheckoutSummary from '@/components/cart/summary/CheckoutSummary';
import { ArrowUp } from '@/components/icons';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { AnimatedImages, palette, special, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { getAmountToPayValue } from '@/utils/cart/prices';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  isExpressDelivery?: boolean;
  /** The order is being placed, or what it depends on is still loading. */
  isBusy: boolean;
  onPress: () => void;
}

/** The order's total and the button that places it. */
export function CheckoutFooter({ isExpressDelivery = false, isBusy, onPress }: Props) {
  const { bottom } = useSafeAreaInsets();
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);

  const label = (
    <View style={styles.label}>
      {isBusy ? (
        <Image
          source={isExpressDelivery ? AnimatedImages.hde_list_loading : AnimatedImages.list_loading}
          style={styles.waiting}
        />
      ) : (
        <Text style={[styles.text, isExpressDelivery && styles.onExpress]}>{I18n.t('checkout$.placeOrder')}</Text>
      )}
    </View>
  );
  return (
    <View style={[styles.foot, { paddingBottom: bottom + 10 }]}>
      <View style={styles.row}>
        <Touchable
          accessibilityLabel={`${I18n.t('checkout$.totalLabel')} ${formatMoney(getAmountToPayValue(cart))}, ${I18n.t('checkout$.showSummary')}`}
          onPress={() => setIsOpen(true)}
          style={styles.sum}
        >
          <Text style={styles.caption}>{I18n.t('checkout$.totalLabel')}</Text>
          <View style={styles.amount}>
            <Text {...testID(TestIds.txtCartTotal)} style={styles.total}>
              {formatMoney(getAmountToPayValue(cart))}
            </Text>
            <ArrowUp type="min" thin />
          </View>
        </Touchable>
        <CustomTouchableOpacity
          {...testID(TestIds.btnPlaceOrder)}
          accessibilityLabel={I18n.t('checkout$.placeOrder')}
          aria-busy={isBusy}
          disabled={isBusy}
          onPress={onPress}
          style={[styles.button, isExpressDelivery && styles.express]}
        >
          {isExpressDelivery ? (
            label
          ) : (
            <GradientBackground colors={special.cart.checkout} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }}>
              {label}
            </GradientBackground>
          )}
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
    // Large letters stand above the button.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    width: '100%',
    maxWidth: 696,
    alignSelf: 'center',
  },
  sum: { flexGrow: 1, justifyContent: 'center' },
  caption: textStyles.caption,
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  total: textStyles.total,
  button: { minWidth: 160, borderRadius: 22, overflow: 'hidden' },
  express: { backgroundColor: palette.accent },
  label: { height: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  text: textStyles.button,
  onExpress: { color: palette.text },
  waiting: { width: 40, height: 24 },
});
