/*
 * Lays out the amounts of a cart or an order, from the gross total through deductions and fees to
 * the amount to pay. The amounts come from the price helpers or from fields of the cart. The
 * offers and the points each have a header with their sum, and contents supplied by the caller,
 * which are mounted only while the section is open. `onToggle` lets a surrounding sheet adapt its
 * height to that.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { formatMoney } from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartWsDTO, ConsignmentDelivery } from '@/services/cart/records';
import { isCC } from '@/utils/cart/modes';
import {
  getAmountToPayValue,
  getDiscountValue,
  getEachDeliveryFee,
  getEachDeliveryFeeCharge,
  getPlasticBagChargeFee,
  getRoundingPrice,
  getSmallOrderFee,
  getSubtotalPrice,
  getUnitPriceTotalPrice,
} from '@/utils/cart/prices';
import { TestIds, testID } from '@/utils/testIds';
import { QuestionBtn } from '../QuestionBtn';

interface RowProps {
  label?: string;
  /**
   * Test ID, put on the label's text and not on the whole row.
   */
  labelID?: string;
  value?: string | number;
  /** Shown after the value, or instead of it. */
  children?: ReactNode;
  /**
   * Applied to the label and the value after their own styles, so it overrides them.
   */
  style?: StyleProp<TextStyle>;
}
export const SummaryRow = ({ label, labelID, value, children, style }: RowProps) => (
  <View style={styles.row}>
    <Text {...testID(labelID)} style={[styles.label, style]}>
      {label}
    </Text>
    <Text style={[styles.value, style]}>{value}</Text>
    {children}
  </View>
);

/**
 * The tip opens below the row. Its state is kept here, and is lost when the fee drops to 0 and the
 * row is unmounted.
 */
function SmallOrderFee({ amount }: { amount: number }) {
  const [isTipOpen, setIsTipOpen] = useState(false);
  return (
    <>
      <SummaryRow label={I18n.t('cart$.smallOrderFee')} value={formatMoney(amount)}>
        <QuestionBtn subject={I18n.t('cart$.smallOrderFee')} onPress={() => setIsTipOpen(!isTipOpen)} />
      </SummaryRow>
      {isTipOpen && <Text style={styles.tip}>{I18n.t('express.smallOrderFeePopupMessage')}</Text>}
    </>
  );
}

/** Formats a deduction. Zero gets no minus sign. */
export const formatDeduction = (amount = 0) => `${amount ? '- ' : ''}${formatMoney(amount)}`;

/**
 * The supplier's name wins even if `rozoravoDelivery` is set. With neither, the label is empty and
 * the row shows only the fee.
 */
const delivererOf = ({ supplier, rozoravoDelivery }: ConsignmentDelivery) =>
  supplier?.name ?? (rozoravoDelivery ? I18n.t('delivery.larchMart') : '');

/**
 * Each of these names is a key of `headers`, of the open state and of the props with the contents,
 * so a new section needs an entry in all three.
 */
type Section = 'offers' | 'points';
const headers = {
  offers: { text: 'cart$.receivedOffer', id: TestIds.checkoutButtonSummaryExpand },
  points: { text: 'cart$.eVoucherCashleafPoints', id: TestIds.checkoutButtonSummaryPointsExpand },
} as const;

interface Props extends Readonly<Record<Section, ReactNode>> {
  cart: CartWsDTO;
  /** Called when a section is opened or closed. */
  onToggle?: (isOpen: boolean) => void;
  /** Further rows above the total. */
  children?: ReactNode;
}

/** The order summary, from the full prices down to the amount to pay. */
export function SummaryRows({ cart, onToggle, children, ...sections }: Props) {
  // The flags are independent, so both sections can be open at once.
  const [expandedSections, setExpandedSections] = useState({ offers: false, points: false });
  // A plain function called during rendering. As a component defined here, it would be a new type
  // at each render, and React would remount the header.
  const renderHeader = (section: Section, amount: number) => (
    <Touchable
      {...testID(headers[section].id)}
      aria-expanded={expandedSections[section]}
      visibleSize={28}
      onPress={() => {
        setExpandedSections({ ...expandedSections, [section]: !expandedSections[section] });
        // `expandedSections` still holds the state from before the tap, so its negation is the new
        // state of the tapped section.
        onToggle?.(!expandedSections[section]);
      }}
    >
      <SummaryRow label={I18n.t(headers[section].text)} value={formatDeduction(amount)}>
        {expandedSections[section] ? <ArrowUp type="min" thin /> : <ArrowDown type="min" thin />}
      </SummaryRow>
    </Touchable>
  );
  // If this is -12, the row passes 12 to `formatDeduction`, which adds the minus sign itself.
  const subtotal = getSubtotalPrice(cart);
  // A fee of 0 gets no row, and the same holds for the bag charge.
  const smallOrderFee = getSmallOrderFee(cart);
  const bags = getPlasticBagChargeFee(cart);
  return (
    <>
      <SummaryRow label={I18n.t('cart$.grossTotalLong')} value={formatMoney(getUnitPriceTotalPrice(cart))} />
      {renderHeader('offers', getDiscountValue(cart))}
      {expandedSections.offers && sections.offers}
      {renderHeader('points', cart.cashDiscount?.value ?? 0)}
      {expandedSections.points && sections.points}
      {/* E-vouchers can also pay for the delivery, so the subtotal can be negative. */}
      <SummaryRow
        label={I18n.t('cart$.subtotal')}
        value={subtotal < 0 ? formatDeduction(-subtotal) : formatMoney(subtotal)}
      />
      {/* The platform may send this reduction as a negative amount. */}
      <SummaryRow label={I18n.t('cart$.roundDownAmount')} value={formatDeduction(Math.abs(getRoundingPrice(cart)))} />
      <Text style={styles.heading}>{I18n.t(isCC(cart) ? 'cart$.serviceCharge' : 'cart$.deliveryFee')}</Text>
      {getEachDeliveryFee(cart).map((delivery, index) => (
        <SummaryRow
          key={index}
          label={delivererOf(delivery)}
          value={formatMoney(getEachDeliveryFeeCharge(delivery), false, 2, true)}
        />
      ))}
      {smallOrderFee > 0 && <SmallOrderFee amount={smallOrderFee} />}
      {bags > 0 && <SummaryRow label={I18n.t('cart$.plasticBagCharge')} value={formatMoney(bags)} />}
      {children}
      <View style={styles.rule} />
      <SummaryRow
        label={`${I18n.t('cart$.totalPayment')}(${cart.totalUnitCount ?? 0})`}
        value={formatMoney(getAmountToPayValue(cart))}
        style={styles.total}
      />
    </>
  );
}

/**
 * The automatic left margin in `value` keeps an amount at the right edge even when it wraps onto a
 * line of its own.
 */
const styles = StyleSheet.create({
  // With large font sizes, a long value wraps below its label.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: 8,
    minHeight: 28,
  },
  // The padding separates long labels, and fits into the minimum height if there is only one line.
  label: { ...textStyles.body, flex: 1, minWidth: '27%', paddingVertical: 3 },
  value: { ...textStyles.label, flexShrink: 1, marginLeft: 'auto', textAlign: 'right' },
  heading: { ...textStyles.label, marginTop: 6 },
  tip: { ...textStyles.caption, padding: 8, borderRadius: 6, backgroundColor: palette.fill },
  rule: { height: 1, marginVertical: 8, backgroundColor: palette.line },
  total: textStyles.subheading,
});
