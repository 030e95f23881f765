/*
 * Lists the coupons of one type from the Redux store and shows the details of a tapped one in the
 * same place. A tap first writes the coupon's ID to the store and then switches the view with
 * local state; going back only resets that state.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CouponDetailSheet, type CouponSheetSource } from '@/components/coupons/CouponDetailSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import GrabCouponActions from '@/store/coupons/grabSlice';
import type { RootState } from '@/store/reducers';
import { GrabCouponItem } from './GrabCouponItem';

/** All coupons of one type; a tap shows a coupon's details. */
export function CategorySheet({ title, comeFrom }: { title: string; comeFrom: CouponSheetSource }) {
  // Holds coupons of all types. `title` is both the `discountType` to filter by and the
  // translation key of the heading, so callers pass the raw type, such as 'FREE_DELIVERY'.
  const coupons = useSelector(({ grabCoupon }: RootState) => grabCoupon.grabCouponList);
  const [isOpen, setIsOpen] = useState(false);
  const openCoupon = ({ couponID = '' }) => {
    // `CouponDetailSheet` gets no ID as a prop here and takes the coupon from the store, so the ID
    // has to be set along with opening it.
    AppStore.dispatch(GrabCouponActions.setCouponId(couponID));
    setIsOpen(true);
  };
  return (
    <View style={styles.sheet}>
      {isOpen && <CouponDetailSheet comeFrom={comeFrom} category={title} goBack={() => setIsOpen(false)} />}
      {/* Hidden instead of unmounted, to keep the scroll position. */}
      <View style={[styles.sheet, isOpen && styles.hidden]}>
        <Text role="heading" style={styles.title}>
          {I18n.textOf(title)}
        </Text>
        <FlatList
          data={coupons.filter(({ discountType }) => discountType === title)}
          keyExtractor={({ voucherCode }, index) => voucherCode ?? String(index)}
          renderItem={({ item }) => <GrabCouponItem horizontal data={item} handleItemCallback={openCoupon} />}
          style={styles.list}
          contentContainerStyle={styles.content}
        />
      </View>
    </View>
  );
}

/**
 * `hidden` also takes the list out of the layout, which leaves the full height to the details.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  hidden: { display: 'none' },
  title: { ...textStyles.heading, marginTop: 4, marginBottom: 16, textAlign: 'center' },
  list: { backgroundColor: palette.brandTint },
  content: { gap: 12, padding: 16 },
});
