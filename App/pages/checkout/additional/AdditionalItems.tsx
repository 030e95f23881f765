/*
 * Shows the cart's products as a horizontal strip of pictures, below a bar that leads to the page
 * of selected items and above a note about the terms. The entries come from the store and the
 * loading state from the caller; whether the terms sheet is open is the one thing kept here. The
 * note opens the sheet, and the sheet closes itself through close. During loading the bar can
 * still be pressed, while the count, the strip and the note wait.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ArrowForWard } from '@/components/icons';
import { Image, ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Shimmer } from '@/components/loading/Shimmer';
import { AdditionalTerms, AdditionalTermsNote } from '@/components/orders/AdditionalTerms';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

/** Products to be added to an order that has already been placed. */
export function AdditionalItems({ isLoading }: { isLoading: boolean }) {
  const navigation = useAppNavigation();
  // The fallback stands outside the selector, since a new array made inside it would look like a
  // change on each store update. The count in the bar is that of cart lines, not pieces: one line
  // with quantity 5 shows as (1).
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries) ?? [];
  const [isOpen, setIsOpen] = useState(false);
  // Takes no argument, so whatever the sheet passes to setShow, it can close itself but not open
  // itself.
  const close = () => setIsOpen(false);
  // The sheet stands outside the loading branch and so stays mounted if loading starts while it is
  // open.
  return (
    <>
      <Touchable
        {...testID(TestIds.checkoutButtonAddtionalOrderSelectedItems)}
        onPress={() => navigation.navigate('CheckoutPageAdditionalOrderSelectedItems')}
        style={styles.bar}
      >
        <Text {...testID(TestIds.txtDeliveryTitle)} style={styles.title}>
          {I18n.t('additionalOrder.selectedItems')} {!isLoading && `(${entries.length})`}
        </Text>
        <ArrowForWard thin type="min" />
      </Touchable>
      {isLoading ? (
        <View style={styles.waiting}>
          <Shimmer width={150} />
        </View>
      ) : (
        <>
          <ScrollView
            horizontal
            tabIndex={0}
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.strip}
          >
            {entries.map(({ product, entryNumber }) => (
              <ProductImage
                key={entryNumber}
                uri={cartEntryData(product, entryComponent.IMAGE)}
                accessibilityLabel={product?.name}
                style={styles.picture}
              />
            ))}
          </ScrollView>
          <View style={styles.note}>
            <Image source={Images.information} style={styles.icon} />
            <View style={styles.text}>
              <AdditionalTermsNote open={() => setIsOpen(true)} />
            </View>
          </View>
        </>
      )}
      <ConfirmActionSheet show={isOpen} showButton={false} setShow={close} backgroundOnPress={close}>
        <AdditionalTerms />
      </ConfirmActionSheet>
    </>
  );
}

/**
 * The height of waiting is the sum of the others: 70 for a picture and 12 below it, 16 for the
 * icon and 12 below that, 110 in all. Change them together.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  title: { ...textStyles.subheading, flex: 1 },
  /** The same height as the loaded content. */
  waiting: { height: 110 },
  strip: { gap: 8, paddingBottom: 12 },
  picture: { width: 70, height: 70, borderRadius: 8 },
  note: { flexDirection: 'row', gap: 8, paddingBottom: 12 },
  icon: { width: 16, height: 16 },
  text: { flex: 1 },
});
