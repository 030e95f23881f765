/** The number of each mark, which identifies its image. */
const GoodsMarkNumbers = {
  bestIcon: 1,
  newIcon: 2,
  organicIcon: 3,
  gultenFeeIcon: 4,
  healthySaltIcon: 5,
  hormoneFreeIcon: 6,
  cleanBeautyIcon: 7,
  betterPackagingIcon: 8,
  healthyFatIcon: 9,
  healthyCalorieIcon: 10,
  onlineExclusiveIcon: 11,
  fairTradeIcon: 12,
  refillIcon: 13,
  greenProductsIcon: 14,
  betterIngredientsIcon: 15,
  crustaceanIcon: 16,
  cornFreeIcon: 17,
  fishFreeIcon: 18,
  healthySugarIcon: 19,
  daziZirorIcon: 20,
  rozoravoIcon: 21,
  halvardIcon: 22,
  exclusiveIcon: 23,
  supplierDeliveryIcon: 24,
  sustainableIcon: 25,
  zuduIsRozoravoWineIcon: 26,
  zuduHalal: 27,
  zuduChilledIcon: 28,
  zuduFrozenIcon: 29,
  zuduReadyMealsIcon: 30,
  zuduByeByeMicrobeadsIcon: 31,
} as const;
export default GoodsMarkNumbers;

/**
 * What a component needs to draw one mark: a key to translate and a number to find the image.
 */
export interface ProductMark {
  /** The text key of its name. */
  label: string;
  goodsMarkNum: number;
}

/**
 * Any of these flags leads to the same single mark, so a product with both the refill and the
 * biodegradable flag is marked once.
 */
const SUSTAINABLE = [
  'zuduIsCleanBeautIcon',
  'zuduIsRefillIcon',
  'zuduIsBetterIngredientsIcon',
  'zuduIsBetterPackagingIcon',
  'zuduIsSustainableSeafoodIcon',
  'zuduIsBiodegradableIcon',
  'zuduIsSustainableIcon',
];
/** Flags whose marks are shown last. */
const OTHERS = {
  zuduIsGlutenFreeIcon: 'gultenFeeIcon',
  zuduIsRozoravoIcon: 'rozoravoIcon',
  crustacean: 'crustaceanIcon',
  healthyFat: 'healthyFatIcon',
  healthySalt: 'healthySaltIcon',
  healthySugar: 'healthySugarIcon',
  healthyCalorie: 'healthyCalorieIcon',
  greenProducts: 'greenProductsIcon',
  countryOfOrigin: 'fairTradeIcon',
  zuduIsDonateIcon: 'daziZirorIcon',
  zuduIsHalvardIcon: 'halvardIcon',
  zuduIsRozoravoWineIcon: 'zuduIsRozoravoWineIcon',
} as const;

/** Converts the flags of a product to marks. Each method adds the mark of its kind, if the product has it. */
export class UdaMasksGenerator {
  /**
   * Marks are appended, so the order in which the add methods are called is the order of display.
   * Calling a method twice would add its mark twice.
   */
  readonly marks: ProductMark[] = [];
  /**
   * As a set, it ignores repeated flags and makes their order in the record irrelevant.
   */
  private readonly flags: ReadonlySet<string>;

  /**
   * The default covers undefined but not null, which getMarksByArr replaces before it gets here.
   */
  constructor(flags: readonly string[] = []) {
    this.flags = new Set(flags);
  }

  /**
   * The label comes from the flag and the number from the mark's name, which often differ:
   * zuduIsGlutenFreeIcon gives the label "goodsDetail.zuduIsGlutenFreeIcon" with number 4. Without
   * the flag nothing is added.
   */
  private add(flag: string, name: keyof typeof GoodsMarkNumbers) {
    if (this.flags.has(flag)) this.marks.push({ label: `goodsDetail.${flag}`, goodsMarkNum: GoodsMarkNumbers[name] });
  }

  addZuduOnlineExclusiveIcon() {
    this.add('zuduIsOnlineExclusiveIcon', 'onlineExclusiveIcon');
  }
  addZuduNewInIcon() {
    this.add('zuduNewInIcon', 'newIcon');
  }
  addZuduExclusiveIcon() {
    this.add('zuduIsTivelIcon', 'exclusiveIcon');
  }
  addZuduSupplierDeliveryIcon() {
    this.add('zuduIsSddIcon', 'supplierDeliveryIcon');
  }
  addZuduBestSellerIcon() {
    this.add('zudubestSellerIcon', 'bestIcon');
  }
  addZuduOrganicIcon() {
    this.add('zuduIsOrganicIcon', 'organicIcon');
  }
  addZuduHormonesFreeIcon() {
    this.add('zuduIsHormonesFreeIcon', 'hormoneFreeIcon');
  }

  addZuduSustainableIcon() {
    // This pushes the mark itself because `add` would build the label from whichever flag was
    // found, and the group shares one label.
    if (SUSTAINABLE.some((flag) => this.flags.has(flag)))
      this.marks.push({
        label: 'goodsDetail.zuduIsSustainableIcon',
        goodsMarkNum: GoodsMarkNumbers.sustainableIcon,
      });
  }
  /** A product is stored at one temperature, so it gets only one of these marks. */
  addZuduTemperatureIcon() {
    // The order is the priority: a product flagged as both frozen and chilled is marked as
    // chilled. The literal types let each entry serve as a key of GoodsMarkNumbers too.
    const kinds = ['zuduChilledIcon', 'zuduFrozenIcon', 'zuduReadyMealsIcon'] as const;
    const found = kinds.find((one) => this.flags.has(one));
    if (found) this.add(found, found);
  }
  addZuduHalalIcon() {
    this.add('zuduHalal', 'zuduHalal');
  }
  addzuduByeByeMicrobeadsIcon() {
    this.add('zuduByeByeMicrobeadsIcon', 'zuduByeByeMicrobeadsIcon');
  }

  addNonPrioritizedIcon() {
    // The entries come in the order in which OTHERS lists them, so moving a line there changes the
    // display: healthyFat precedes healthySalt whatever the order of the flags.
    for (const [flag, name] of Object.entries(OTHERS)) this.add(flag, name);
  }
}

/** The marks of a product in the order in which they are shown. */
export function getMarksByArr(flags?: readonly string[] | null): readonly ProductMark[] {
  const generator = new UdaMasksGenerator(flags ?? []);
  // The order of these calls is the priority of the marks. getProductBadgeArr keeps only the first
  // two, so moving a call can change which badges a card shows. With zuduHalal, zuduNewInIcon and
  // crustacean the result is numbers 2, 27 and 16, and the card drops the last.
  generator.addZuduOnlineExclusiveIcon();
  generator.addZuduNewInIcon();
  generator.addZuduExclusiveIcon();
  generator.addZuduSupplierDeliveryIcon();
  generator.addZuduBestSellerIcon();
  generator.addZuduOrganicIcon();
  generator.addZuduHormonesFreeIcon();
  generator.addZuduSustainableIcon();
  generator.addZuduTemperatureIcon();
  generator.addZuduHalalIcon();
  generator.addzuduByeByeMicrobeadsIcon();
  generator.addNonPrioritizedIcon();
  return generator.marks;
}

/** Older records have a separate field for each mark. */
const FIELDS: Readonly<Record<string, keyof typeof GoodsMarkNumbers>> = {
  newProduct: 'newIcon',
  bestSeller: 'bestIcon',
  lmtOrganic: 'organicIcon',
  lmtGlutenFree: 'gultenFeeIcon',
  lmtDairyFree: 'onlineExclusiveIcon',
  zuduIsHormonesFreeIcon: 'hormoneFreeIcon',
  lmtEggsFree: 'betterIngredientsIcon',
  zuduChilledIcon: 'zuduChilledIcon',
  zuduFrozenIcon: 'zuduFrozenIcon',
  zuduReadyMealsIcon: 'zuduReadyMealsIcon',
  lmtSoyaFree: 'cleanBeautyIcon',
  zuduHalal: 'zuduHalal',
  lmtNutsFree: 'refillIcon',
  lmtPeanutsFree: 'betterPackagingIcon',
  lmtFishFree: 'fishFreeIcon',
  lmtCornFree: 'cornFreeIcon',
  lmtCrustacean: 'crustaceanIcon',
  lmtHealthyFatOptions: 'healthyFatIcon',
  lmtHealthySaltOptions: 'healthySaltIcon',
  lmtHealthySugarOptions: 'healthySugarIcon',
  lmtHealthyCalorieOptions: 'healthyCalorieIcon',
  lmtGreenProducts: 'greenProductsIcon',
  lmtFairTrade: 'fairTradeIcon',
  zuduIsRozoravoWineIcon: 'zuduIsRozoravoWineIcon',
};
/**
 * Gives only the image numbers, in the order of FIELDS, for fields with a truthy value. A record
 * with bestSeller and newProduct gives [2, 1]. Unlike the generator, it does not limit the
 * temperature marks to one, so chilled and frozen together give [28, 29].
 */
export const getMarks = (product: Readonly<Record<string, unknown>>) =>
  Object.entries(FIELDS).flatMap(([field, name]) => (product[field] ? [GoodsMarkNumbers[name]] : []));
