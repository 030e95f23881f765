import { useState } from 'react';
import { Keyboard, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { useAlone } from '@/components/kit/useAlone';
import { Loading } from '@/components/loading/Loading';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { CartApi } from '@/services/cart/CartApi';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { appliedPromotion, cartOnScreen } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { CodeField } from './CodeField';
import { codeFaults, reportCode } from './codeFaults';
import { TagClose } from './TagClose';

interface Props {
  show: boolean;
  onClose: () => void;
  onCancel: () => void;
}

/** Gives a typed code to the cart. Gives back the codes of what is wrong with it. */
async function apply(code: string): Promise<readonly string[]> {
  const state = AppStore.getState();
  const { user, id = '' } = cartOnScreen(state);
  const report = reportCode(code, state.cart.currentCart);
  try {
    const { status } = await CartApi.addPromotionCode(user, id, code);
    if (status === 'failure') throw { message: '' } satisfies ApiError;
    return [];
  } catch (error) {
    return codeFaults(error as ApiError, report);
  }
}

function Body({ onClose }: Pick<Props, 'onClose'>) {
  const [code, setCode] = useState('');
  const [faults, setFaults] = useState<readonly string[]>([]);
  const ready = useSelector(({ vip }: RootState) => vip.applicableList);
  // The member's own coupons are taken off where they were chosen.
  const typed =
    useSelector(appliedPromotion)?.filter(
      ({ voucherCode }) => !ready?.some((coupon) => coupon.voucherCode === voucherCode),
    ) ?? [];
  const add = useAlone(async () => {
    Keyboard.dismiss();
    Loading.show(true, true);
    const found = await apply(code);
    setFaults(found);
    if (!found.length) {
      setCode('');
      onClose();
    }
    await refreshCart({ isShow3DotLoading: true });
    Loading.hidden();
  });
  return (
    <View style={styles.body}>
      <Text role="heading" style={styles.title}>
        {I18n.t('cart$.promotionCode')}
      </Text>
      <CodeField
        {...testID(TestIds.btnCheckoutPopuppromoitonTextInput2)}
        value={code}
        onChangeText={setCode}
        faults={faults}
      >
        <Touchable
          {...testID(TestIds.btnCheckoutPopuppromoitonTouchableOpacity3)}
          onPress={() => void add()}
          style={styles.add}
        >
          <Text style={styles.addText}>{I18n.t('add')}</Text>
        </Touchable>
      </CodeField>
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
/** A plain way to type a promotion code, for shops that don't look for codes themselves. */
export function PopupPromotion({ show, onClose, onCancel }: Props) {
  const { height } = useWindowDimensions();
  return (
    <ConfirmActionSheet
      show={show}
      showButton={false}
      customHeight={Math.min(0.9 * height, HEIGHT)}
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
