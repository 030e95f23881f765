/*
 * Draws one product of a wishlist and, while products are being selected, lays a checkbox over it.
 * The presence of isChecked switches the mode: the product is then made passive, and the checkbox
 * reports changes through tick together with the product it belongs to.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import { ListedProduct } from '@/components/product/ListedProduct';
import type { Product } from '@/services/product/records';
import { getFullProductName } from '@/utils/product/names';
import { WishlistCheckbox } from './WishlistCheckbox';

interface Props {
  product: Product;
  /** Position in the list, counted from 1. */
  place: number;
  itemListData: ItemListRef;
  /**
   * The row is memoized, so this function and tick should keep their identity between renders; a
   * new function each time would redraw every row.
   */
  remove: (product: Product) => void;
  /** Undefined unless products are being selected. */
  isChecked?: boolean;
  tick: (product: Product, isTicked: boolean) => void;
}

/** A product of the list. In selection mode, a tap anywhere on it selects it. */
export const WishlistRow = memo(({ product, place, itemListData, remove, isChecked, tick }: Props) => {
  // Compares with undefined and not for truth, because false means that selection is on and this
  // product is not ticked.
  const isSelecting = isChecked !== undefined;
  return (
    <View style={isSelecting && styles.beside}>
      <ListedProduct
        product={product}
        place={place}
        itemListData={itemListData}
        comeFrom="wishList"
        remove={remove}
        isPassive={isSelecting}
      />
      {isSelecting && (
        <WishlistCheckbox
          checked={isChecked}
          accessibilityLabel={getFullProductName(product)}
          onChange={(isChecked) => tick(product, isChecked)}
          style={styles.tick}
        />
      )}
    </View>
  );
});

/**
 * The padding makes room on the left for the checkbox, while the inset of 0 stretches its touch
 * area over the whole row.
 */
const styles = StyleSheet.create({ beside: { paddingLeft: 34 }, tick: { position: 'absolute', inset: 0 } });
