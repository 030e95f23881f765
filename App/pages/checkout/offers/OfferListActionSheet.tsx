/*
 * Lets the member enter a dollar amount to pay with points. `OfferListActionSheet` shows the row,
 * a tag for what is already paid and a sheet that holds the form; `Actionsheet` keeps the typed
 * text, checks it against the maximum and hands it to `onSubmit`. The tag takes its figures from
 * the cart in the store, not from the form, so it changes only when the cart does. The part with
 * the balance and the input is registered with UXCam as sensitive, to keep it out of recordings.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { TextField } from '@/components/form-kit/TextField';
import { Division } from '@/components/kit/Lines';
import { Touchable } from '@/components/kit/Touchable';
import { Shimmer } from '@/components/loading/Shimmer';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import type { MemberPointBalance } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { PriceValue } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { formatAmount } from '@/utils/money';
import { TestIds, testID } from '@/utils/testIds';
import { normalizeContact, groupDigits } from '@/utils/text';
import { ListItem, type ListItemProps } from './ListItem';
import { TagClose } from './TagClose';

/** "1,234": points are whole. */
export function formatPoints(value?: number | string) {
  // Missing input and text that is not a number both give 0, and that includes text with
  // separators such as "1,234". `toFixed(2)` rounds before the decimals are cut: 1234.56 gives
  // 1234, but 1234.999 becomes "1235.00" and gives 1235.
  const points = Number(value ?? 0);
  const [whole = '0'] = (Number.isNaN(points) ? 0 : points).toFixed(2).split('.');
  return groupDigits(whole);
}
/** "$1,234" of "$1,234.50" */
function wholeDollars(text = '') {
  // "HK$1,234.50" splits into "HK$1,234" and "50", and loses the "HK". Cents are cut, not rounded.
  // The text must have a decimal point: without one, as with missing text, the result is "$0".
  const [dollars = '', cents] = text.split('.');
  return cents === undefined ? '$0' : dollars.replace('HK', '');
}

interface SheetProps {
  data?: MemberPointBalance;
  /** The maximum that can be paid with points, or 0 if the cart has none. */
  maxAllowedPayWithPointAmount?: PriceValue | 0;
  /**
   * Gets the digits as typed, as text, and only after the checks in `Actionsheet` have passed.
   */
  onSubmit: (amount: string) => void;
  onCancel: () => void;
}

/**
 * The form in the sheet. `onCancel` closes the sheet, and is called after a submission too.
 */
function Actionsheet({ data, maxAllowedPayWithPointAmount: maxAmount = 0, onSubmit, onCancel }: SheetProps) {
  const [text, setText] = useState('');
  const { overallPointsBalance, overallAllowRedeemMoney } = data?.pointBalanceInformation ?? {};
  // The input keeps digits only, at most 10, so this is a whole number that is never negative or
  // NaN. Empty text also gives 0, which is why the checks below look at `text` first.
  const amount = Number(text);
  // With a maximum of 50, "50" passes, "51" is wrong, and so are "0" and "00". A maximum of 0
  // means that there is no limit to check, while a maximum without a `value` counts as a limit of
  // 0 and rejects every amount.
  const isWrong = text !== '' && (amount === 0 || (maxAmount !== 0 && amount > (maxAmount.value ?? 0)));
  // Empty text is neither wrong nor ready: no error is shown, but the button stays off.
  const isReady = text !== '' && !isWrong;
  // One message with two places: under the field as an error if the amount is wrong, otherwise as
  // a note below the entry.
  const message = MessageCatalog.getMessage(isWrong ? 'APP_CF_REDEEM_ERROR' : 'APP_CF_REDEEM_RATE_MSG', true);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sheet}>
      <Text role="heading" style={styles.title}>
        {I18n.t('checkout$.cashleafPointsRedemption')}
      </Text>
      <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.content}>
        <Text {...testID(TestIds.checkoutTextCFExistingPoint)} style={styles.note}>
          {I18n.t('checkout$.cfExistPt')}
        </Text>
        <View style={styles.balance}>
          <Text {...testID(TestIds.checkoutTextCFOverallPointsBalance)} style={styles.figure}>
            {formatPoints(overallPointsBalance)} {I18n.t('checkout$.ptUnit')}
          </Text>
          <Text style={styles.text}>=</Text>
          <Text {...testID(TestIds.checkoutTextCFOverallAllowRedeemMoney)} style={styles.figure}>
            HK{wholeDollars(overallAllowRedeemMoney?.formattedValue)}
          </Text>
        </View>
        <Text {...testID(TestIds.checkoutTextCFRedeemMax)} style={styles.text}>
          {I18n.t('checkout$.cfMaxRedeem')}{' '}
          <Text style={styles.most}>{wholeDollars(maxAmount === 0 ? undefined : maxAmount.formattedValue)}</Text>{' '}
          {isEnglish() && I18n.t('offers.forThisOrder')}
        </Text>
        <View style={styles.entry}>
          <Text style={styles.sign}>HK$</Text>
          <View style={styles.field}>
            <TextField
              {...testID(TestIds.checkoutInputCFRedeemValue)}
              accessibilityLabel={I18n.t('checkout$.cfPtPlaceholder')}
              placeholder={I18n.t('checkout$.cfPtPlaceholder')}
              inputMode="numeric"
              maxLength={10}
              value={text}
              onChangeText={(typed) => setText(normalizeContact(typed).replace(/\D/g, ''))}
              error={isWrong ? message : ''}
            />
          </View>
          <Touchable
            {...testID(TestIds.checkoutButtonCFRedeemValue)}
            disabled={!isReady}
            onPress={() => {
              // The sheet closes right after the amount is handed over, without waiting for a
              // result.
              onSubmit(text);
              onCancel();
            }}
            style={[styles.ok, !isReady && styles.off]}
          >
            <Text style={[styles.okText, !isReady && styles.offText]}>{I18n.t('ok')}</Text>
          </Touchable>
        </View>
        {!isWrong && <Text style={styles.note}>{message}</Text>}
      </View>
    </ScrollView>
  );
}

interface Props extends Omit<SheetProps, 'onCancel'>, Pick<ListItemProps, 'title' | 'leftIcon'> {
  /** The amount that is currently paid with points. */
  tags?: readonly string[];
  onRemove: () => void;
  /**
   * Replaces only the row with a shimmer; the tags stay.
   */
  isLoading?: boolean;
}

const HEIGHT = 360;

/** Lets the member pay part of the order with points. */
export function OfferListActionSheet({ tags = [], onRemove, isLoading = false, ...props }: Props) {
  // What is left in `row` is the title and the icon, which go to `ListItem`; the other three are
  // for the form.
  const { data, maxAllowedPayWithPointAmount, onSubmit, ...row } = props;
  const [show, setShow] = useState(false);
  // `payWithPoints` is the number of points and `payWithPointsMoneyValue` their worth in money.
  // The label of the tag needs both, so the text in `tags` serves only as its key and as the sign
  // that there is something to show.
  const { payWithPoints = 0, payWithPointsMoneyValue } = useSelector(({ cart }: RootState) => cart.currentCart);
  // Also passed as `setShow`. It ignores its argument, so the popup can close itself but not open
  // itself.
  const close = () => setShow(false);
  // English needs spaces around the number, the other languages don't: 500 becomes " 500 " or
  // "500" between the verb and the unit.
  const points = `${isEnglish() ? ' ' : ''}${payWithPoints}${isEnglish() ? ' ' : ''}`;
  return (
    <View {...testID(TestIds.viewOfferListAction)}>
      {isLoading ? <Shimmer height={20} /> : <ListItem {...row} onPress={() => setShow(true)} />}
      {tags.filter(Boolean).map((tag) => (
        <View key={tag} style={styles.tags}>
          <TagClose
            label={`${I18n.t('checkout$.redeem')}${points}${I18n.t('checkout$.ptUnit')} = -${formatAmount(payWithPointsMoneyValue?.value ?? 0)}`}
            onRemove={onRemove}
          />
        </View>
      ))}
      <Division />
      <ConfirmActionSheet
        show={show}
        showButton={false}
        customHeight={HEIGHT}
        backgroundOnPress={close}
        setShow={close}
      >
        <Actionsheet {...{ data, maxAllowedPayWithPointAmount, onSubmit }} onCancel={close} />
      </ConfirmActionSheet>
    </View>
  );
}

/**
 * The line height of `sign` equals the minimum height of `ok`, 44, which lines them up in `entry`.
 * Its `flex-start` keeps both at the top if the field between them grows taller.
 */
const styles = StyleSheet.create({
  sheet: { gap: 14, paddingHorizontal: 16, paddingBottom: 16 },
  title: { ...textStyles.heading, textAlign: 'center' },
  content: { gap: 12 },
  note: textStyles.caption,
  text: textStyles.body,
  balance: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 12,
    backgroundColor: palette.fill,
  },
  figure: {
    ...textStyles.label,
    flex: 1,
    padding: 8,
    borderRadius: 8,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: palette.card,
  },
  most: { ...textStyles.label, color: palette.brand },
  entry: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  sign: { ...textStyles.body, lineHeight: 44 },
  field: { flex: 1 },
  ok: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: 24,
    borderRadius: 22,
    backgroundColor: palette.brand,
  },
  okText: textStyles.button,
  off: { backgroundColor: palette.disabled },
  offText: { color: palette.quietText },
  tags: { flexDirection: 'row', flexWrap: 'wrap', marginBottom: 12 },
});
