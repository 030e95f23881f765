/*
 * Works out how wide a product card may be from the window's width, and gets its margins from
 * `getItemSpaceProps`, using the same position and spacing for both.
 */
import { useWindowDimensions } from 'react-native';
import { getItemSpaceProps, type ListPadding } from './rows';

/** A card's position in the product list, and the spacing there. */
export interface CardPosition {
  columns?: number;
  horizontal?: boolean;
  index?: number;
  adjustIndex?: number;
  productListLength?: number;
  isLeftItem?: boolean;
  isRightItem?: boolean;
  flatListPadding?: ListPadding;
  itemLeftRightSpacing?: number;
  itemTopBottomSpacing?: number;
}

/** The width and margins of a product card at its position. */
export function useProductController({
  columns = 1,
  horizontal,
  adjustIndex,
  productListLength,
  isLeftItem,
  isRightItem,
  flatListPadding,
  itemLeftRightSpacing = 0,
  itemTopBottomSpacing,
}: CardPosition) {
  const { width } = useWindowDimensions();
  // A card at an edge gives up only half the spacing. With a width of 400, 2 columns, padding 10
  // and spacing 8, it is 186 wide, and other cards are 182.
  const spacing = isLeftItem || isRightItem ? itemLeftRightSpacing / 2 : itemLeftRightSpacing;
  return {
    viewWidth: width / columns - (flatListPadding?.padding ?? 0) - spacing,
    itemSpacing: getItemSpaceProps(
      horizontal,
      adjustIndex,
      productListLength,
      isLeftItem,
      isRightItem,
      columns,
      flatListPadding,
      itemLeftRightSpacing,
      itemTopBottomSpacing,
    ),
  };
}
