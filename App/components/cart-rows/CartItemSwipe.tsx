import { memo, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { SwipeRow } from '@/components/kit/SwipeRow';
import { palette, featureColors } from '@/components/theme';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import { getAppliedPromotionsMulipleLongMessage } from '@/utils/cart/offers';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { BtnList } from './BtnList';
import CartItemFreeGift from './CartItemFreeGift';
import CartItemOffer from './CartItemOffer';
import { CartItemSimple } from './CartItemSimple';
import type { CartRow } from './cartRows';
import { useRowSettings } from './RowSettings';

interface RowProps {
  row: CartRow;
  /** Position in its group. */
  index: number;
  isFA: boolean;
}

function Gift({ row: { line, quantity, outOfStock, problem } }: RowProps) {
  return (
    <CartItemFreeGift
      data={line.product}
      quantity={quantity}
      totalPrice={line.totalPrice}
      isGwp={line.isGwp}
      outOfStock={outOfStock || cartEntryData(line.product, entryComponent.IS_OUTOFSTOCK) === true}
      problem={problem}
      toolTipsData={getAppliedPromotionsMulipleLongMessage(line)}
    />
  );
}

/** Memoized, so that a row re-renders only when its own data changes. */
const CartSwipableItem = memo(
  (props: RowProps) => {
    const { row } = props;
    const { cameFrom, comeFrom } = useRowSettings();
    // The offers of a shared cart are those of its sender. All other lines use `CartItemOffer`, even without offers:
    // switching components when the first offer arrives would discard a quantity that is being typed.
    const Body = row.isGift ? Gift : comeFrom === 'ShareList' ? CartItemSimple : CartItemOffer;
    return (
      <View
        {...testID(TestIds.btnCartProduct)}
        style={[
          !row.isFirst && styles.below,
          row.isBad && styles.bad,
          row.beginsBad && styles.begins,
          row.endsBad && styles.ends,
        ]}
      >
        <SwipeRow
          actions={!cameFrom && !comeFrom && !row.isGift && <BtnList {...props} />}
          onOpen={() => UxcamEvents.cartSwipingEvent(isExpressNow(AppStore.getState()))}
        >
          <Body {...props} />
        </SwipeRow>
      </View>
    );
  },
  (before, after) => before.index === after.index && before.isFA === after.isFA && shallowEqual(before.row, after.row),
);

interface Props {
  /** Created by `cartRows`. A long group can be rendered in chunks. */
  rows: readonly CartRow[];
  /** How many of the group's rows are above these. */
  from?: number;
  isFA?: boolean;
  ListHeaderComponent?: ReactElement | false;
}

/** The lines of a group. Swiping one to the left reveals its buttons. */
export const CartItemSwipe = ({ rows, from = 0, isFA = false, ListHeaderComponent }: Props) => (
  <>
    {ListHeaderComponent}
    {rows.map((row, index) => (
      <CartSwipableItem key={row.key} row={row} index={from + index} isFA={isFA} />
    ))}
  </>
);

const styles = StyleSheet.create({
  below: { borderTopWidth: 1, borderTopColor: palette.line },
  bad: { backgroundColor: featureColors.cart.badLine },
  begins: { borderTopWidth: 1, borderTopColor: featureColors.forms.error },
  ends: { borderBottomWidth: 1, borderBottomColor: featureColors.forms.error },
});
