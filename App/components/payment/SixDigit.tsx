/*
 * Takes the first six digits of a card in two boxes and compares them with the prefixes that the
 * bank's offer accepts. Each box has its own state; joined, the digits go to the cart once there
 * are six, and an empty text goes there until then. The refusal is worked out anew in each render
 * from the digits, the payment mode and the chosen saved card, and it drives the error text, the
 * styling of the boxes and the analytics event.
 */
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, Text, TextInput, View, type TextInputProps } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { numberPadButton } from '@/components/keyboard/numberPadButton';
import { Image } from '@/components/kit/image';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '@/store/AppStore';
import {
  binOf,
  getAllCardPrefixes,
  getStaffDiscountValidBin,
  showBinCode,
  supportProgram,
} from '@/store/bank-offers/bankOffers';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { normalizeContact } from '@/utils/text';

/**
 * The boxes below take 4 and 2 digits, and those limits must add up to this, or the entry would
 * never count as whole.
 */
const LENGTH = 6;

/** The first digits of the cards that the offer accepts. */
function usePrefixes() {
  // Only the first offer counts. The empty fallback lets the destructuring give undefined for a
  // cart without offers.
  const [offer] = useSelector(({ cart }: RootState) => cart.currentCart.appliedBankDayPromotions) ?? [];
  const modes = useSelector(({ cart }: RootState) => cart.paymentModeList);
  // The banks named in the offer win over the prefixes from the payment modes, which are used only
  // if showBinCode() allows it.
  if (offer?.supportedBanks?.length) return getAllCardPrefixes(offer);
  return showBinCode() ? getStaffDiscountValidBin(modes) : [];
}

interface Props {
  show: boolean;
  /** Hides the explanation below the digits. */
  mpgsCheck?: boolean;
}

/** Asks for the first digits of a new card, to check whether the bank's offer applies to it. */
export function SixDigit({ show, mpgsCheck = false }: Props) {
  const [firstDigits, setFirstDigits] = useState('');
  const [second, setSecond] = useState('');
  // The two inputs by position, so that 1 - index is the other one: 1 for the first box and 0 for
  // the second.
  const boxes = useRef<(ComponentRef<typeof TextInput> | null)[]>([]);
  const { payMode, setBankCardId, currentCart } = useSelector(({ cart }: RootState) => cart);
  const cards = useSelector(({ account }: RootState) => account.creditCardList);
  const prefixes = usePrefixes();

  const offers = currentCart.appliedBankDayPromotions;
  const card = cards?.find(({ id }) => id === setBankCardId);
  // A chosen saved card already shows its first digits. If they are in the list and the card
  // supports the offer's program, the typed digits aren't checked.
  const fitsByItself = card && offers && prefixes.includes(binOf(card)) && supportProgram(card, offers);
  const isChecked = payMode === PaymentModeConfig.visaMasterPaymentCode() && !fitsByItself;
  const digits = firstDigits + second;
  const isWhole = digits.length === LENGTH;
  // A prefix may be shorter than six digits: '4111' accepts 411111 but not 511111. An empty list
  // accepts nothing.
  const hasValidPrefix = isWhole && prefixes.some((prefix) => digits.startsWith(prefix));
  // Waits for all six digits, so no error appears while the shopper is still typing.
  const isRefused = isChecked && isWhole && !hasValidPrefix;

  useEffect(() => {
    // The cart gets six digits or an empty text, never a part: deleting one digit of 411111
    // empties it. Refused digits are stored as well, so a value here doesn't mean that the offer
    // applies.
    AppStore.dispatch(CartActions.setSixDigit(isWhole ? digits : ''));
  }, [isWhole, digits]);
  // The digits are a dependency so that a second refused number is logged too, even if it replaces
  // the first in one change.
  useEffect(() => {
    if (isRefused)
      FAEventLogger.sendErrorMessageEventLog({
        message: I18n.t('checkout$.creditCardNoOffer'),
        eventAction: 'warning',
      });
  }, [isRefused, digits]);

  // Comes after the hooks, which must run in each render. Hiding the boxes this way keeps the
  // component mounted, so the typed digits are there again when it is shown.
  if (!show || !offers) return null;
  const inputProps = (index: 0 | 1, length: number, value: string, set: (text: string) => void): TextInputProps => ({
    value,
    maxLength: length,
    inputMode: 'numeric',
    autoComplete: 'off',
    returnKeyType: 'done',
    ...numberPadButton(),
    accessibilityLabel: I18n.t(index ? 'payment.nextDigits' : 'payment.firstDigits'),
    onChangeText(text) {
      // Cut after normalizing, so that the box's limit also holds for the normalized text.
      const digits = normalizeContact(text).slice(0, length);
      // Drops the whole change if anything but digits is left, so typing 'x' leaves the box as it
      // was. An empty text passes, or the box could not be cleared.
      if (!/^\d*$/.test(digits)) return;
      set(digits);
      // Focuses the second box when the first one is full, and the first one when the second is empty.
      if (index === 0 ? digits.length === length : !digits) boxes.current[1 - index]?.focus();
    },
  });
  // Both boxes take the alert style together, because the refusal concerns all six digits and not
  // one box.
  const inputStyle = [styles.box, isRefused && styles.refused];
  return (
    <View style={styles.panel}>
      <View style={styles.line}>
        <TextInput
          ref={(input) => {
            boxes.current[0] = input;
          }}
          {...testID(TestIds.checkoutInputPaymentSixDigitPart1)}
          {...inputProps(0, 4, firstDigits, setFirstDigits)}
          style={[inputStyle, styles.four]}
        />
        <Text style={styles.digits}> - </Text>
        <TextInput
          ref={(input) => {
            boxes.current[1] = input;
          }}
          {...testID(TestIds.checkoutInputPaymentSixDigitPart2)}
          {...inputProps(1, 2, second, setSecond)}
          style={[inputStyle, styles.two]}
        />
        <Text aria-hidden style={styles.digits}>
          {' xx - xxxx - xxxx'}
        </Text>
        {isWhole && !isRefused && <Image source={Images.tickGreen} style={styles.tick} />}
      </View>
      {isRefused ? (
        <LiveRegionText style={styles.error}>{I18n.t('checkout$.creditCardNoOffer')}</LiveRegionText>
      ) : (
        !mpgsCheck && <Text style={styles.tip}>{I18n.t('checkout$.creditCardInputCode')}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 6, paddingVertical: 8 },
  line: { flexDirection: 'row', alignItems: 'center' },
  digits: textStyles.body,
  box: {
    ...textStyles.input,
    height: 37,
    paddingVertical: 0,
    paddingHorizontal: 4,
    textAlign: 'center',
    borderWidth: 1,
    borderRadius: 5,
    borderColor: palette.disabled,
  },
  refused: { borderColor: palette.alert, color: palette.alert },
  four: { width: 55 },
  two: { width: 38 },
  tick: { width: 15, height: 15, marginLeft: 8 },
  tip: textStyles.caption,
  error: { ...textStyles.caption, color: palette.alert },
});
