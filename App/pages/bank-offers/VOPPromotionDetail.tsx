import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { isFromCheckout } from './card-offer/wayBack';
import { useLeaveFlowOnBack } from './useLeaveFlowOnBack';

/** CRM segment of members who have linked a card. It can be in any of their groups. */
const LINKED = '101';

/** Describes the offers for linked cards, with a button to link one. */
export default function VOPPromotionDetail() {
  const { value } = useRoute<RouteProp<RouteParams, 'VOPPromotionDetail'>>().params;
  const navigation = useAppNavigation();
  const { isLogin, isEnrolled, isKnown, isMember } = useSelector(
    ({ base, vop }: RootState) => ({
      isLogin: base.isLogin,
      isEnrolled: base.isLogin && vop.isEnrolled,
      isKnown:
        base.isLogin &&
        (vop.isEnrolled ||
          vop.setCustomerGroups?.userGroups?.some(({ crmSegmentCodes }) => crmSegmentCodes?.includes(LINKED)) === true),
      isMember: base.profileInfo?.type === 'cashleaf',
    }),
    shallowEqual,
  );
  const [isChecked, setChecked] = useState(false);
  useEffect(() => {
    if (isLogin) AppStore.dispatch(VopActions.checkCustomerGroups(undefined, () => setChecked(true)));
  }, [isLogin]);
  const leave = () => {
    if (isEnrolled && isFromCheckout()) {
      // The card was linked on another phone, or the answer was lost: the checkout does not know yet.
      AppStore.dispatch(CartActions.getBankOffer({}));
      AppStore.dispatch(AccountActions.getCreditCardList());
    }
    // Otherwise, the next card would also be treated as linked from the checkout.
    AppStore.dispatch(VopActions.setVopComeFrom({}));
    navigation.goBack();
  };
  useLeaveFlowOnBack(leave);
  // Replaces this page for shoppers from the checkout, so that they return straight to it.
  const linkCard = () => (isFromCheckout() ? navigation.replace('VOPEnrolCard') : navigation.navigate('VOPEnrolCard'));

  // A guest who pressed the button had to log in first. If they have no linked card, they continue to link one.
  const isFocused = useIsFocused();
  const wasGuest = useRef(!isLogin);
  const proceed = useEffectEvent(linkCard);
  useEffect(() => {
    if (!wasGuest.current || !isChecked || !isFocused) return;
    wasGuest.current = false;
    if (!isKnown && isMember) proceed();
  }, [isChecked, isFocused, isKnown, isMember]);

  const label = I18n.t(isKnown ? 'vop.cardEnrolled' : 'vop.enrolNowBtn');
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('vop.promoDetailTitle')} theme="light" clickGoBack={leave} />
      {value ? (
        <CustomWebView source={{ uri: value }} accessibilityLabel={I18n.t('vop.promoDetailTitle')} javaScriptEnabled />
      ) : (
        <View style={styles.page} />
      )}
      <View style={styles.foot}>
        {isEnrolled ? (
          <View style={styles.linked}>
            <Text style={styles.text}>{label}</Text>
          </View>
        ) : (
          <ButtonGroup
            confirmID={TestIds.btnEnroll}
            confirmTitle={label}
            clickConfirm={() =>
              isLogin ? linkCard() : navigation.navigate('Login', { name: '', page: 'VOPPromotionDetail' })
            }
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  foot: { height: 70 },
  linked: {
    ...centeredColumn,
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: featureColors.offers.linked,
  },
  text: textStyles.label,
});
