/** Kinds of lists that can be filtered. */
export const TypeOfItemFilter = {
  Brand: 'brand',
  Category: 'category',
  /** Has no sort and filter bar. */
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

/** The list that a filter panel belongs to, and further details for its panels. */
export class ConditionOfItemFilter {
  value = '';
  type: TypeOfItemFilter | '' = '';
  categoryCode = '';
  [field: string]: unknown;

  constructor(given: object) {
    Object.assign(this, given);
  }
}

// Each class is one choice in a filter, and only copies the fields that it declares.

class Choice {
  id?: number;
  name?: string;

  constructor({ id, name }: Choice) {
    this.id = id;
    this.name = name;
  }
}
class Counted extends Choice {
  num?: number;

  constructor(given: Counted) {
    super(given);
    this.num = given.num;
  }
}
export class Offer extends Counted {}
export class AdvanceType extends Counted {}
export class Category extends Counted {
  imgUrl?: string;

  constructor(given: Category) {
    super(given);
    this.imgUrl = given.imgUrl;
  }
}
export class ItemBrand extends Choice {
  imgUrl?: string;

  constructor(given: ItemBrand) {
    super(given);
    this.imgUrl = given.imgUrl;
  }
}
export class Origin extends Choice {
  num?: string;

  constructor(given: Origin) {
    super(given);
    this.num = given.num;
  }
}
export class AdvanceColour extends Choice {
  colorString?: string;

  constructor({ name = '', ...given }: AdvanceColour) {
    super({ ...given, name });
    this.colorString = given.colorString;
  }
}
export class AdvanceSize extends Choice {
  unit?: number;

  constructor(given: AdvanceSize) {
    super(given);
    this.unit = given.unit;
  }
}
export class AdvancedOptions {
  constructor(
    readonly type?: AdvanceType,
    readonly colour?: AdvanceColour,
    readonly size?: AdvanceSize,
  ) {}
}
export class PriceLimit {
  min?: number;
  max?: number;

  constructor({ min, max }: PriceLimit) {
    this.min = min;
    this.max = max;
  }
}
export class ItemCondition {
  readonly fromOrder: boolean;

  constructor(
    readonly categoryId = 0,
    fromOrder?: unknown,
  ) {
    this.fromOrder = Boolean(fromOrder);
  }
}
