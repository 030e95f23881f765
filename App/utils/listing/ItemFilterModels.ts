/** Kinds of lists that can be filtered. */
export const TypeOfItemFilter = {
  Brand: 'brand',
  Category: 'category',
  /** Has no bar for sorting and filtering. */
  BuyItAgain: 'buy_it_again',
  Wish_List: 'wish_list',
  New_Arrivals: 'new_arrivals',
  Best_Sellers: 'best_seller',
  Item_Theme: 'item_theme',
  Search: 'search',
  SUBSCRIBE: 'subscribe',
  NEXT_PURCHASE: 'next_purchase',
  PROMOTION: 'promotion',
  REORDER: 'reorder',
  NotifyMe: 'Notify_me',
} as const;
export type TypeOfItemFilter = (typeof TypeOfItemFilter)[keyof typeof TypeOfItemFilter];

/** The list that a filter panel belongs to. */
export interface ConditionOfItemFilter {
  value?: string;
  type?: TypeOfItemFilter;
  categoryCode?: string;
  [field: string]: unknown;
}

// One choice in a filter each.

interface Choice {
  id?: number;
  name?: string;
}
interface Counted extends Choice {
  num?: number;
}
export interface ItemBrand extends Choice {
  imgUrl?: string;
}
export interface Category extends Counted {
  imgUrl?: string;
}
export type Offer = Counted;
export type AdvanceType = Counted;
export interface Origin extends Choice {
  num?: string;
}
export interface AdvanceColour extends Choice {
  colorString?: string;
}
export interface AdvanceSize extends Choice {
  unit?: number;
}
export interface AdvancedOptions {
  type?: AdvanceType;
  colour?: AdvanceColour;
  size?: AdvanceSize;
}
export interface PriceLimit {
  min?: number;
  max?: number;
}
export interface ItemCondition {
  categoryId?: number;
  fromOrder?: boolean;
}
