/*
 * Shows the order summary in a bottom sheet that adapts to its content. The first height is
 * computed for closed sections and limits the scroll area. When `SummaryRows` reports a toggle,
 * `calcHeight` gives a new height, which goes to the sheet through its context and to the scroll
 * area through local state. `InnerList` and `Points` build the contents of the sections from the
 * cart in the store.
 */
import { useContext, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { ConfirmActionSheetContext } from '@/components/popup/sheet/context';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CartWsDTO } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { getEnjoyedOffers, getExtraLoyaltyPointEarnedCart } from '@/utils/cart/offers';
import { calcHeight } from './calcHeight';
import { formatDeduction, SummaryRow, SummaryRows } from './SummaryRows';

export { calcHeight };

interface ListProps<Row> {
  dataList?: readonly Row[];
  title?: string;
  subTitle?: string;
  /**
   * Has to set a `key` on what it returns, because it is passed directly to `map`.
   */
  callback: (row: Row, index: number) => ReactNode;
  /** The rows have icons, and are not indented. */
  icon?: boolean;
  /**
   * Turns on the row for redeemed points, which also needs a `pointRedeem` other than 0 and no
   * `icon`.
   */
  redeemPoint?: boolean;
  pointRedeem?: number;
  redeemValue?: number;
}

/** A section of a summary, hidden if it has no rows. */
export function InnerList<Row>({ dataList, title, subTitle, callback, icon, ...redeemed }: ListProps<Row>) {
  if (!dataList?.length) return null;
  const { redeemPoint, pointRedeem, redeemValue = 0 } = redeemed;
  return (
    <View style={!icon && styles.section}>
      {!!title && <Text style={styles.title}>{title}</Text>}
      {redeemPoint && !icon && !!pointRedeem && (
        <SummaryRow
          label={`${I18n.t('cart$.redeemedPoint')} (${pointRedeem} ${I18n.t('cart$.pts')})`}
          value={formatDeduction(redeemValue)}
        />
      )}
      {!!subTitle && <Text style={styles.subTitle}>{subTitle}</Text>}
      {dataList.map(callback)}
    </View>
  );
}

/** E-vouchers, points and stamps that the order redeems or earns. */
export function Points({ cart }: { cart: CartWsDTO }) {
  const buConfig = useSelector(({ base }: RootState) => base.buConfig);
  const { rewardLoyaltyPoints: basic = 0, redeemLoyaltyPoints, payWithPointsMoneyValue, earnedEStamps } = cart;
  // Without basic points there are no rows, whatever the extra points are. Otherwise each amount
  // above 0 gets its own row: 120 basic and 30 extra points give two rows, 120 and 0 give one. An
  // extra amount that is not a number fails the comparison and is dropped.
  const earned = basic
    ? [basic, Number(getExtraLoyaltyPointEarnedCart(cart, buConfig))].filter((points) => points > 0)
    : [];
  return (
    <>
      <InnerList
        title={I18n.t('cart$.eVoucher')}
        dataList={getEnjoyedOffers(cart, 'eVoucher')}
        callback={({ desc, value }, index) => <SummaryRow key={index} label={desc} value={value} />}
      />
      <InnerList
        title={I18n.t('cart$.cashleafPoints')}
        subTitle={I18n.t('cart$.earned')}
        redeemPoint
        pointRedeem={redeemLoyaltyPoints}
        redeemValue={payWithPointsMoneyValue?.value}
        dataList={earned}
        callback={(points, index) => (
          <SummaryRow key={index} value={`${points} ${I18n.t('cart$.earnedUnit').trim()}`} />
        )}
      />
      <InnerList
        icon
        dataList={earnedEStamps?.entries}
        callback={({ name, balance }, index) => (
          <View key={index} style={styles.stamp}>
            <Image source={Images.eStampIcon} style={styles.icon} />
            <View style={styles.fill}>
              <SummaryRow label={name} value={balance} />
            </View>
          </View>
        )}
      />
    </>
  );
}

function Child({ height: initial }: { height: number }) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const window = useWindowDimensions();
  const { setHeight: resize } = useContext(ConfirmActionSheetContext);
  // Takes the prop only on mounting. Later heights come from `fitHeight`, so a new `height` from
  // the parent has no effect until the child is mounted again.
  const [height, setHeight] = useState(initial);
  const fitHeight = (isOpen: boolean) => {
    // With a window height of 800 and three promotions as the only extra rows, opening gives 560 +
    // 37 + 3 * 20 = 657, which is under the limit of 700. The scroll area then gets at most 657 -
    // 100 = 557.
    const next = calcHeight(cart, isOpen, false, window.height);
    resize(next);
    setHeight(next);
  };
  return (
    <>
      <Text role="heading" style={styles.heading}>
        {I18n.t('orderSummary')}
      </Text>
      <ScrollView style={{ maxHeight: height - 100 }} contentContainerStyle={styles.content}>
        <SummaryRows
          cart={cart}
          onToggle={fitHeight}
          offers={
            <InnerList
              title={I18n.t('cart$.promotion')}
              dataList={cart.appliedPromotions}
              callback={({ message, amount }, index) => (
                <SummaryRow key={index} label={message} value={formatDeduction(amount?.value)} />
              )}
            />
          }
          points={<Points cart={cart} />}
        />
      </ScrollView>
    </>
  );
}

interface Props {
  show: boolean;
  /**
   * Reaches the sheet twice, as `onCancel` and as `setShow`.
   */
  onCancel?: () => void;
  onOk?: () => void;
  onClose?: () => void;
}

/** The checkout's bottom sheet with the order summary. */
export default function CheckoutSummary({ onClose, ...props }: Props) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const window = useWindowDimensions();
  // In a window 600 high, `calcHeight` returns 600 - 100 = 500 instead of 560, and that is below
  // the other bound of 540.
  const height = Math.min(0.9 * window.height, calcHeight(cart, false, false, window.height));
  return (
    <ConfirmActionSheet {...props} showButton={false} setShow={props.onCancel} backgroundOnPress={onClose}>
      <Child height={height} />
    </ConfirmActionSheet>
  );
}

/**
 * The `minHeight` of 38 in `stamp` equals the row height that `calcHeight` reserves for a stamp,
 * so the two have to change together.
 */
const styles = StyleSheet.create({
  heading: { ...textStyles.heading, marginBottom: 8, textAlign: 'center' },
  content: { paddingHorizontal: 20, paddingBottom: 20 },
  section: { paddingLeft: 12 },
  title: { ...textStyles.label, marginTop: 4 },
  subTitle: textStyles.caption,
  stamp: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 38 },
  icon: { width: 24, height: 24 },
  fill: { flex: 1 },
});
