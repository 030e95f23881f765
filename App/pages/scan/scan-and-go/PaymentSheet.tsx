import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckBox } from '@/components/kit/CheckBox';
import { HyperText } from '@/components/kit/HyperText';
import { Image } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { RoundButton } from '@/components/kit/RoundButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { CardLogos } from '@/components/payment/CardLogos';
import { PaymentMethodIconStyles, PaymentRow } from '@/components/payment/PaymentRow';
import { formatCardNumber } from '@/components/payment/SavedCardRow';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { cardsFor, paymentFlowOf } from './paymentFlows';
import type { useBasketPayment } from './useBasketPayment';

type Payment = ReturnType<typeof useBasketPayment>;

function Cards({ payment: { cards, choice, setChoice, removeCard } }: { payment: Payment }) {
  const { method, card: chosen, isSaveCard } = choice;
  return (
    <View style={styles.cards}>
      {cardsFor(paymentFlowOf(method?.key), cards).map((card) => (
        <PaymentRow
          key={card.id}
          {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity3)}
          accessibilityLabel={[formatCardNumber(card.cardNumber), card.expired && I18n.t('checkout$.cardExpiredError')]
            .filter(Boolean)
            .join(', ')}
          isChosen={card.id === chosen?.id}
          disabled={card.expired === true}
          onPress={() => setChoice({ method, card, isSaveCard: false })}
          accessory={
            <Touchable
              {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity2)}
              accessibilityLabel={I18n.t('scanAndGo_button_delete', { number: formatCardNumber(card.cardNumber) })}
              visibleSize={20}
              onPress={() => void removeCard(card)}
            >
              <Image source={Images.lightgreyClose} style={styles.remove} />
            </Touchable>
          }
        >
          <View style={styles.card}>
            <Text style={styles.text}>{formatCardNumber(card.cardNumber)}</Text>
            {card.expired && <Text style={styles.error}>{I18n.t('checkout$.cardExpiredError')}</Text>}
          </View>
        </PaymentRow>
      ))}
      <PaymentRow
        {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity4)}
        isChosen={!chosen}
        disabled={false}
        onPress={() => setChoice({ method, isSaveCard })}
      >
        <Text style={styles.text}>{I18n.t('scanAndGo_payment_label_addCard')}</Text>
      </PaymentRow>
      {!chosen && (
        <View {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity5)}>
          <CheckBox
            checked={isSaveCard}
            change={(_, isOn) => setChoice({ method, isSaveCard: isOn })}
            name={I18n.t('scanAndGo_payment_label_saveCard')}
            labelStyle={styles.text}
          />
        </View>
      )}
    </View>
  );
}

/** Bottom sheet to choose how to pay for the basket. */
export function PaymentSheet({ payment, amount }: { payment: Payment; amount: number }) {
  const { methods, choice, setChoice, pay, close } = payment;
  const navigation = useAppNavigation();
  const [isAgreed, setAgreed] = useState(false);
  const isReady = isAgreed && choice.method !== undefined;
  const terms = String(AppStore.getState().base.buConfig?.SCAN_AND_GO?.PAYMENT_TNC || I18n.t('scan.checkTerms'));
  return (
    <AutoOpenSheet snapPoints={['85%']} closeID={TestIds.btnScanAndGoPaymentsheetTouchableOpacity8} onClosed={close}>
      <BottomSheetScrollView contentContainerStyle={styles.content}>
        <Text role="heading" style={styles.total}>
          {I18n.t('checkout$.totalLabel')} {formatMoney(amount)}
        </Text>
        <Text style={styles.title}>{I18n.t('scan.paymentMethod')}</Text>
        {methods.map((method) => {
          const isChosen = method.key === choice.method?.key;
          return (
            <View key={method.key}>
              <PaymentRow
                {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity6)}
                accessibilityLabel={method.name}
                isChosen={isChosen}
                disabled={false}
                onPress={() => setChoice({ method, isSaveCard: false })}
              >
                <Image
                  source={{ uri: mediaUrl(method.icon) }}
                  resizeMode="contain"
                  style={PaymentMethodIconStyles.paymentMethodIcon}
                />
                <Text style={styles.text}>{method.name}</Text>
              </PaymentRow>
              {isChosen && ['VISA_MASTER', 'ENETS'].includes(paymentFlowOf(method.key) ?? '') && (
                <Cards payment={payment} />
              )}
            </View>
          );
        })}
        <View style={styles.logos}>
          <CardLogos />
        </View>
        <View style={styles.terms}>
          <View {...testID(TestIds.btnScanAndGoPaymentsheetTouchableOpacity1)}>
            <CheckBox
              checked={isAgreed}
              change={(_, isOn) => setAgreed(isOn)}
              accessibilityLabel={terms.replace('{R1}', I18n.t('scanAndGo_payment_label_swipeToAgreeR1'))}
              wrapStyle={styles.box}
            />
          </View>
          <Text style={styles.text}>
            <HyperText
              text={terms}
              hyperTextItems={[
                {
                  text: I18n.t('scanAndGo_payment_label_swipeToAgreeR1'),
                  replaceWith: '{R1}',
                  style: textStyles.link,
                  onPress: () => navigation.singlePush('Protocol', { type: 'onlinePurchaseTerms' }),
                },
              ]}
            />
          </Text>
        </View>
        <RoundButton
          id={TestIds.btnScanAndGoPaymentsheetTouchableOpacity7}
          onPress={() => isReady && pay()}
          style={!isReady && styles.off}
        >
          <Text style={textStyles.brightButton}>{I18n.t('checkout')}</Text>
        </RoundButton>
      </BottomSheetScrollView>
    </AutoOpenSheet>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 20, paddingBottom: 32 },
  total: textStyles.heading,
  title: textStyles.title,
  text: { ...textStyles.body, flexShrink: 1 },
  cards: { paddingLeft: 30 },
  card: { flexShrink: 1 },
  error: { ...textStyles.caption, color: palette.alert },
  remove: { width: 20, height: 20 },
  logos: { alignItems: 'center', borderTopWidth: 1, borderColor: palette.line },
  terms: { flexDirection: 'row', alignItems: 'flex-start', marginTop: 8 },
  box: { width: 35, marginBottom: 0 },
  off: { backgroundColor: palette.disabled },
});
