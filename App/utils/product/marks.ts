/** Every mark has a number, by which the pictures know it. */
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

export interface ProductMark {
  /** The key of its name. */
  label: string;
  goodsMarkNum: number;
}

/** The flags that products carry, in the order in which their marks are shown. */
const FLAGS: Readonly<Record<string, keyof typeof GoodsMarkNumbers>> = {
  zuduIsOnlineExclusiveIcon: 'onlineExclusiveIcon',
  zuduNewInIcon: 'newIcon',
  zuduIsTivelIcon: 'exclusiveIcon',
  zuduIsSddIcon: 'supplierDeliveryIcon',
  zudubestSellerIcon: 'bestIcon',
  zuduIsOrganicIcon: 'organicIcon',
  zuduIsHormonesFreeIcon: 'hormoneFreeIcon',
  zuduIsCleanBeautIcon: 'sustainableIcon',
  zuduIsRefillIcon: 'sustainableIcon',
  zuduIsBetterIngredientsIcon: 'sustainableIcon',
  zuduIsBetterPackagingIcon: 'sustainableIcon',
  zuduIsSustainableSeafoodIcon: 'sustainableIcon',
  zuduIsBiodegradableIcon: 'sustainableIcon',
  zuduIsSustainableIcon: 'sustainableIcon',
  zuduChilledIcon: 'zuduChilledIcon',
  zuduFrozenIcon: 'zuduFrozenIcon',
  zuduReadyMealsIcon: 'zuduReadyMealsIcon',
  zuduHalal: 'zuduHalal',
  zuduByeByeMicrobeadsIcon: 'zuduByeByeMicrobeadsIcon',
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
};
const TEMPERATURES = ['zuduChilledIcon', 'zuduFrozenIcon', 'zuduReadyMealsIcon'];

/** One mark of each kind: a product is sustainable once, and kept at one temperature. */
export function getMarksByArr(flags?: readonly string[] | null): ProductMark[] {
  const kinds = new Map<string, ProductMark>();
  for (const [flag, name] of Object.entries(FLAGS)) {
    const kind = TEMPERATURES.includes(name) ? 'temperature' : name;
    if (!flags?.includes(flag) || kinds.has(kind)) continue;
    const label = name === 'sustainableIcon' ? 'zuduIsSustainableIcon' : flag;
    kinds.set(kind, { label: `goodsDetail.${label}`, goodsMarkNum: GoodsMarkNumbers[name] });
  }
  return [...kinds.values()];
}

/** Older records have a field for each mark. */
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
export const getMarks = (product: Readonly<Record<string, unknown>>) =>
  Object.entries(FIELDS).flatMap(([field, name]) => (product[field] ? [GoodsMarkNumbers[name]] : []));
