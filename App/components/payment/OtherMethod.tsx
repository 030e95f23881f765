/*
 * Lists the payment methods that aren't saved cards as radio rows, with the card digits and the
 * save checkbox below a row where they apply. useMethods joins the shop's list with the cart's
 * modes, and can put a second card row for the enrolled card on top. What is chosen comes from the
 * store and from bankCardId; a press goes to chooseMethod, and the new state comes back through
 * the selectors. PaymentMethodSection also uses useIsMethodDisabled, for its saved cards.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { isRemote } from '@/components/kit/image/url';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '@/store/AppStore';
import { needsSixDigits, extraVopVPPaymentMethod, isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import CartActions from '@/store/cart/slice';
import { chooseMethod, currentPaymentMode, type RemoveBankOffer } from '@/store/payment/choosing/choosePayment';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { EnrolledTag } from './EnrolledTag';
import { PaymentRow } from './PaymentRow';
import { SaveCreditForNext } from './SaveCreditForNext';
import { SixDigit } from './SixDigit';

interface Method {
  key?: string;
  name?: string;
  icon?: string;
  /** Pays with the member's card that is enrolled in the bank's offer, but not saved. */
  useEnrolledCard?: boolean;
}

/** Whether a payment method can't be chosen for this cart. */
export function useIsMethodDisabled() {
  const { paymentModeList, bankPromotion, useEVoucherIsOverTender } = useSelector(({ cart }: RootState) => cart);
  const accepted = (bankPromotion?.supportPaymentMethod ?? []) as readonly { code?: string }[];
  // An absent or empty list of accepted methods restricts nothing, but with only 'A' in it the key
  // 'B' is disabled. A key that is missing from paymentModeList counts as not dimmed.
  return (key?: string) =>
    useEVoucherIsOverTender === true ||
    (accepted.length > 0 && !accepted.some(({ code }) => code === key)) ||
    paymentModeList?.find(({ code }) => code === key)?.dimmed === true;
}

/** The payment methods that both the shop offers and the cart accepts. */
function useMethods(): Method[] {
  const { paymentMethodList, paymentModeList = [] } = useSelector(({ cart }: RootState) => cart);
  // Read as a selector so that the enrolled row appears as soon as the store reports the linked
  // card, even after the methods have been drawn.
  const hasLinkedCard = useSelector(extraVopVPPaymentMethod);
  const card = paymentMethodList.find(({ key }) => key === PaymentModeConfig.visaMasterPaymentCode());
  const enrolled = card && hasLinkedCard ? [{ ...card, useEnrolledCard: true }] : [];
  // The enrolled row copies the key of the plain card row, so the filter keeps or drops both
  // together. Until the modes have loaded, the empty default list lets no method through.
  return [...enrolled, ...paymentMethodList].filter(
    ({ key }) => key !== 'CyberSourceVisaMaster' && paymentModeList.some(({ code }) => code === key),
  );
}

interface Props {
  /** The saved card that is chosen. */
  bankCardId?: string | null;
  /**
   * Handed on to chooseMethod when a row is pressed; it isn't called here directly.
   */
  onRemoveBankOffer: RemoveBankOffer;
}

/** The payment methods other than saved cards. */
export function OtherMethod({ bankCardId, onRemoveBankOffer }: Props) {
  const methods = useMethods();
  const isDisabled = useIsMethodDisabled();
  const { paymentModeList, useEVoucherIsOverTender } = useSelector(({ cart }: RootState) => cart);
  const isEnrolledChosen = useSelector(({ vop }: RootState) => vop.selectedEnrolledCard);
  const showsDescription = useSelector(({ base }: RootState) => base.buConfig?.CHECKOUT?.PAYMENT_DESCRIPTION_ENABLED);
  const hasLayout = isStaffDiscountLayoutEnabled();
  const card = PaymentModeConfig.visaMasterPaymentCode();

  const isChosen = ({ key, useEnrolledCard = false }: Method) => {
    // A saved card is paid with in card mode too, so without the check of bankCardId the plain
    // card row would look chosen together with it. Null and an empty string both mean that no
    // saved card is chosen.
    if (key !== currentPaymentMode() || bankCardId || useEVoucherIsOverTender) return false;
    if (!hasLayout) return true;
    // With a single card row there is nothing to tell apart, so that row is chosen whatever
    // selectedEnrolledCard says.
    const isOnlyCardRow = key === card && !extraVopVPPaymentMethod();
    // If there are two rows for cards, one is for the enrolled card.
    return isOnlyCardRow || useEnrolledCard === isEnrolledChosen;
  };
  // Stays undefined while no row here is chosen. The effect then leaves the stored name alone,
  // because PaymentMethodSection sets it for a saved card.
  const chosenName = methods.find(isChosen)?.name;
  useEffect(() => {
    if (chosenName !== undefined) AppStore.dispatch(CartActions.setPaymentMethodName(chosenName));
  }, [chosenName]);

  // In the staff discount layout the digits are asked for even if the card method is disabled;
  // otherwise a disabled method hides them. needsSixDigits answers separately for the enrolled row
  // and the plain one.
  const needsCardDigits = ({ key, useEnrolledCard = false }: Method) =>
    key === card && (hasLayout || !isDisabled(key)) && needsSixDigits(useEnrolledCard);

  return (
    <View>
      {methods.map((method) => {
        // Two card rows can share one key, so useEnrolledCard is added to the React key to keep
        // them distinct.
        const { key = '', useEnrolledCard = false, icon } = method;
        const mode = paymentModeList?.find(({ code }) => code === key);
        const name = useEnrolledCard ? I18n.t('vop.vpCard') : method.name || key;
        // The enrolled card's picture comes from a message, which may not be an image address, so
        // it is drawn only if isRemote accepts it. Other rows draw their icon without that check.
        const cardImage = useEnrolledCard ? mapHybrisErrorCodeToMessage('VOP_CARD_FACE') : icon;
        return (
          <View key={key + String(useEnrolledCard)}>
            <PaymentRow
              {...testID(TestIds.btnCreditCardMethod)}
              accessibilityLabel={name}
              isChosen={isChosen(method)}
              disabled={isDisabled(key)}
              onPress={() => void chooseMethod(method, onRemoveBankOffer)}
            >
              {!!cardImage && (!useEnrolledCard || isRemote(cardImage)) && (
                <Image source={{ uri: cardImage }} resizeMode="contain" style={styles.icon} />
              )}
              <View style={styles.texts}>
                <Text style={styles.name}>{name}</Text>
                {!!showsDescription && !!mode?.description && <Text style={styles.about}>{mode.description}</Text>}
              </View>
              {useEnrolledCard && <EnrolledTag />}
            </PaymentRow>
            <View style={styles.below}>
              {needsCardDigits(method) && <SixDigit show={isChosen(method)} />}
              {mode?.tokenEnabled && (
                <SaveCreditForNext
                  show={isChosen(method)}
                  onPress={() => void AppStore.dispatch(CartActions.setBankCardNumberSuccess(''))}
                />
              )}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  icon: { width: 56, height: 32 },
  texts: { flex: 1 },
  name: textStyles.body,
  about: textStyles.caption,
  below: { marginLeft: 30 },
});
