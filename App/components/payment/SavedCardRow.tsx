/*
 * Draws one saved card as a PaymentRow, with a remove button if it has expired and an enrol button
 * if its bank program is open to it. One program out of the card's list decides the picture, the
 * tag, the enrol button and the test ID of the remove button. Choosing the card is left to the
 * caller through onSelect, while removing and enrolling dispatch to the store from here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DefaultTag } from '@/components/delivery/DefaultTag';
import { Image } from '@/components/kit/image';
import { isRemote } from '@/components/kit/image/url';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { SavedCardRecord } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { TestIds, testID } from '@/utils/testIds';
import { EnrolledTag } from './EnrolledTag';
import { PaymentRow } from './PaymentRow';

interface Props {
  card: SavedCardRecord;
  isChosen: boolean;
  /**
   * Affects only the choice of the card. The remove and enrol buttons are separate touchables
   * outside the radio button, so they still work on a disabled row.
   */
  disabled: boolean;
  /**
   * Called for a press on the row itself, not for one on the remove or enrol button.
   */
  onSelect: () => void;
}

/** "4111 11** **** 1111" */
export const formatCardNumber = (number = '') => number.replace(/(.{4})(?=.)/g, '$1 ');

/** Test IDs differ for enrolled cards, cards that can be enrolled, and all others. */
const removeId = (isEnrolled?: boolean) => {
  // Undefined means that the card has no program, or one that doesn't say whether the card is
  // enrolled. This differs from false, which stands for a card that can still be enrolled.
  if (isEnrolled === undefined) return TestIds.btnPaymentmethodPaymentmethodTouchableOpacity5;
  return isEnrolled
    ? TestIds.btnPaymentmethodPaymentmethodTouchableOpacity2
    : TestIds.btnPaymentmethodPaymentmethodTouchableOpacity4;
};

/** A card that the member has paid with before. */
export function SavedCardRow({ card, isChosen, disabled, onSelect }: Props) {
  const { navigate } = useAppNavigation();
  const { id = '', cardNumber, defaultPayment, expired, availableProgramsList: programs = [] } = card;
  // An enrolled program wins wherever it is in the list; otherwise the first one speaks for the
  // card. With an empty list this is undefined, and neither the tag nor the enrol button is shown.
  const program = programs.find(({ isEnrolled }) => isEnrolled) ?? programs[0];
  // A programName of 'ABC' looks up 'ABC_CARD_FACE'. If there is no program, or the message isn't
  // a remote address, the picture below falls back to the bundled card image.
  const cardImage = program?.isEnrolled !== undefined && MessageCatalog.getMessage(`${program.programName}_CARD_FACE`);
  // formatCardNumber adds a space after four characters only if more follow, so '411111******1111'
  // becomes '4111 11** **** 1111' without a space at the end. A missing number gives an empty
  // text, which the label's filter then drops.
  const number = formatCardNumber(cardNumber);
  // Fades the picture and the number but doesn't disable the row, because that is up to the
  // disabled prop.
  const expiredStyle = expired && styles.expired;
  return (
    <View {...testID(TestIds.viewSavedCreditCardMethod)}>
      <PaymentRow
        {...testID(TestIds.btnPaymentmethodPaymentmethodTouchableOpacity1)}
        accessibilityLabel={[
          number,
          defaultPayment && I18n.t('default'),
          program?.isEnrolled && I18n.t('checkout$.bankPromoEnrolledText'),
          expired && I18n.t('checkout$.cardExpiredError'),
        ]
          .filter(Boolean)
          .join(', ')}
        isChosen={isChosen}
        disabled={disabled}
        onPress={onSelect}
        accessory={
          expired && (
            <Touchable
              {...testID(removeId(program?.isEnrolled))}
              accessibilityLabel={I18n.t('payment.removeCard', { number })}
              visibleSize={20}
              onPress={() => void AppStore.dispatch(AccountActions.removeCredit(id))}
            >
              <Image source={Images.lightgreyClose} style={styles.remove} />
            </Touchable>
          )
        }
      >
        <Image
          source={cardImage && isRemote(cardImage) ? { uri: cardImage } : Images.visaMasterCard}
          resizeMode="contain"
          style={[styles.face, expiredStyle]}
        />
        <View style={styles.texts}>
          <View style={styles.names}>
            <Text style={[styles.number, expiredStyle]}>{number}</Text>
            {defaultPayment && <DefaultTag />}
            {program?.isEnrolled && <EnrolledTag style={styles.tag} />}
          </View>
          {expired && <Text style={styles.error}>{I18n.t('checkout$.cardExpiredError')}</Text>}
        </View>
      </PaymentRow>
      {program?.isEnrolled === false && (
        <Touchable
          {...testID(TestIds.btnPaymentmethodPaymentmethodTouchableOpacity3)}
          accessibilityLabel={`${I18n.t('checkout$.arrowEnrollButtonText')}, ${number}`}
          visibleSize={20}
          onPress={() => {
            // Set before navigating, so that the store already holds the page of origin when the
            // enrolment screen opens.
            AppStore.dispatch(VopActions.setVopComeFrom({ page: 'Checkout' }));
            navigate('VOPEnrolCard');
          }}
          style={styles.enrol}
        >
          <Text style={styles.link}>{I18n.t('checkout$.arrowEnrollButtonText')}</Text>
          <Image source={Images.arrow_enroll_button} style={styles.arrow} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The names row already has a gap of 8, so the tag's margin is set to 0; with the 12 from
 * EnrolledTag the space would grow to 20.
 */
const styles = StyleSheet.create({
  face: { width: 32, height: 32 },
  texts: { flex: 1 },
  names: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  number: textStyles.body,
  expired: { opacity: 0.5 },
  tag: { marginLeft: 0 },
  error: { ...textStyles.caption, color: palette.alert },
  remove: { width: 20, height: 20 },
  enrol: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    alignSelf: 'flex-start',
    marginLeft: 74,
    marginBottom: 10,
  },
  link: textStyles.link,
  arrow: { width: 16, height: 16 },
});
