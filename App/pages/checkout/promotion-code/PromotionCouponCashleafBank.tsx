import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { TestIds, testID } from '@/utils/testIds';
import { PromotionCodeFormItem } from './PromotionCodeFormItem';

const { dispatch, getState } = AppStore;
const appliedCodes = () =>
  getState()
    .cart.appliedEcouponAndEvoucher?.map(({ code }) => code)
    .toSorted()
    .join();

/** Page for entering a promotion code. On leaving, it reloads the checkout if the offers have changed. */
export default function PromotionCouponCashleafBank() {
  const columnMargin = useColumnMargin();
  const { goBack } = useAppNavigation();
  const [initialCodes] = useState(appliedCodes);
  // An error about a code must not show again at the next visit.
  useEffect(() => () => void dispatch(CartActions.setInputCouponError('')), []);
  const leave = () => {
    if (appliedCodes() !== initialCodes) dispatch(CartActions.getCheckoutPageInfo());
    goBack();
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('cart$.promotion')}
        clickGoBack={leave}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View {...testID(TestIds.viewPromotionList)} style={[styles.body, { paddingHorizontal: 10 + columnMargin }]}>
        <PromotionCodeFormItem />
      </View>
      <HalfRoundButton {...testID(TestIds.checkoutButtonApplyPromotion)} title={I18n.t('apply')} onPress={leave} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, paddingVertical: 10, backgroundColor: palette.page },
});
