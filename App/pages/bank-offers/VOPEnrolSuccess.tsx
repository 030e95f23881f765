import { useEffect, useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { I18n } from '@/i18n';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { applyOfferForLinkedCard } from '@/store/payment/choosing/offerForLinkedCard';
import { TestIds } from '@/utils/testIds';
import { bankPageStyles } from './bankPageStyles';
import { CardLinkingPage } from './card-offer/CardLinkingPage';
import { OfferCardFace } from './card-offer/OfferCardFace';
import { isFromCheckout, leaveCardLinking } from './card-offer/wayBack';

/** Shown when the card is linked. For a shopper from the checkout, the card's offer is then applied to the order. */
export default function VOPEnrolSuccess() {
  const navigation = useAppNavigation();
  useEffect(() => {
    if (!AppStore.getState().base.isLogin) return;
    AppStore.dispatch(VopActions.checkCustomerGroups());
    FAEventLogger.sendFALinkVPCardSuccessfulEventlog();
  }, []);
  const [isBusy, setBusy] = useState(false);
  const proceed = useSingleFlight(async () => {
    setBusy(true);
    if (isFromCheckout()) await applyOfferForLinkedCard();
    setBusy(false);
    if (navigation.isFocused()) leaveCardLinking();
  });
  return (
    <CardLinkingPage title={I18n.t('vop.enrolCardSuccessTitle')} onBack={() => void proceed()} isEnd>
      <ScrollView contentContainerStyle={bankPageStyles.content}>
        <OfferCardFace code="VOP_SUCCESS_CARD_FACE" />
        <Text role="heading" style={bankPageStyles.title}>
          {findHybrisErrorMessage('ENROLLMENT_SUCCESS_TITLE')}
        </Text>
        <Text style={bankPageStyles.text}>{findHybrisErrorMessage('ENROLLMENT_SUCCESS_MESSAGE')}</Text>
      </ScrollView>
      <ButtonGroup
        confirmTitle={I18n.t('vop.done')}
        confirmID={TestIds.btnVoppromotionVopenrolsuccessTouchableOpacity1}
        confirmDisable={isBusy}
        clickConfirm={() => void proceed()}
      />
    </CardLinkingPage>
  );
}
