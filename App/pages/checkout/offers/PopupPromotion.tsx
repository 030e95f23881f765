import { useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { useIfMounted } from '@/components/kit/useIfMounted';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { appliedPromotion } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { alertRefused, changePromotionCodes } from '@/store/checkout/offers/changePromotionCodes';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { reportRejectedPromotionCode, reportPromotionCode } from './codeReports';
import { PromotionCodeField } from './PromotionCodeField';
import { TagClose } from './TagClose';

interface Props {
  show: boolean;
  onClose: () => void;
  onCancel: () => void;
}

function Body({ onClose }: Pick<Props, 'onClose'>) {
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const applicableVouchers = useSelector(({ vip }: RootState) => vip.applicableList);
  // Without the member's own coupons, which can be removed where they were chosen.
  const typed =
    useSelector(appliedPromotion)?.filter(
      ({ voucherCode }) => !applicableVouchers?.some((coupon) => coupon.voucherCode === voucherCode),
    ) ?? [];
  const { isMounted } = useIfMounted();
  const add = useSingleFlight(async () => {
    Keyboard.dismiss();
    const report = reportPromotionCode(code, AppStore.getState().cart.currentCart);
    const rejections = await changePromotionCodes({ add: [{ type: 'COUPON', voucherCode: code }] });
    setError(rejections?.message ?? '');
    if (rejections) {
      if (!isMounted()) alertRefused(rejections);
      return void reportRejectedPromotionCode(rejections.failure, report);
    }
    setCode('');
    onClose();
  });
  return (
    <View style={styles.body}>
      <Text role="heading" style={styles.title}>
        {I18n.t('cart$.promotionCode')}
      </Text>
      <PromotionCodeField
        {...testID(TestIds.btnCheckoutPopuppromoitonTextInput2)}
        value={code}
        onChangeText={setCode}
        error={error}
      >
        <Touchable
          {...testID(TestIds.btnCheckoutPopuppromoitonTouchableOpacity3)}
          onPress={() => void add()}
          style={styles.add}
        >
          <Text style={styles.addText}>{I18n.t('add')}</Text>
        </Touchable>
      </PromotionCodeField>
      <View style={styles.tags}>
        {typed.map((coupon) => (
          <TagClose
            {...testID(TestIds.btnCheckoutPopuppromoitonTouchableOpacity1)}
            key={coupon.voucherCode}
            label={coupon.voucherCode ?? ''}
            onRemove={() => void AppStore.dispatch(CartActions.removeCouponVoucher(coupon))}
          />
        ))}
      </View>
    </View>
  );
}

const HEIGHT = 340;
/** A simple popup for entering a promotion code, for shops that don't find codes automatically. */
export function PopupPromotion({ show, onClose, onCancel }: Props) {
  return (
    <ConfirmActionSheet
      show={show}
      showButton={false}
      customHeight={HEIGHT}
      backgroundOnPress={onClose}
      setShow={onCancel}
    >
      <Body onClose={onClose} />
    </ConfirmActionSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 14, padding: 16 },
  title: { ...textStyles.heading, textAlign: 'center' },
  add: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    backgroundColor: palette.brand,
  },
  addText: textStyles.button,
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
