import type { ProductListingParams } from '@/navigation/params';
import type { CategoryNode, CategoryTitle } from '@/services/category/records';
import type { GoodsState } from '@/store/product/slice';
import { hasAlcoholModule, type CategoryBarEntry } from '@/utils/listing/categoryBar';

interface Menu extends Pick<GoodsState, 'categoriesMap' | 'categoriesReverseMap'> {
  /** The commerce platform's record of a category that the menu may not have. */
  title?: CategoryTitle;
  /** The category that was opened from the menu last. */
  viewed?: string;
}

const EXCLUSIVE = 'exclusive';
const PROMOTION = 'allPromotionCodes';

/** The category that the tabs belong to: the listed one, or the one above it when nothing is below the listed one. */
function tabsOf(code: string, { categoriesMap }: Menu): { parent: string; children: readonly CategoryNode[] } {
  const children = categoriesMap[code] ?? [];
  if (children.length > 0) return { parent: code, children };
  const isHere = ([, nodes = []]: [string, readonly CategoryNode[] | undefined]) =>
    nodes.some(({ categoryCode }) => categoryCode === code);
  const [parent, siblings = []] = Object.entries(categoriesMap).find(isHere) ?? [code];
  return { parent, children: siblings };
}

/** What the place that led here knows of the promotion. */
function promotionOf(given: ProductListingParams['promotionData']) {
  if (typeof given !== 'object') return { description: given };
  const { description, tag = given.tag } = given.promotionData ?? {};
  return {
    name: typeof description === 'string' && description ? description : undefined,
    description: given.data,
    tag: tag?.zuduTagCode,
  };
}

/** Codes come from addresses, and may be the names of what every object has. */
const placeOf = (code: string, { categoriesReverseMap }: Menu) =>
  Object.hasOwn(categoriesReverseMap, code) ? categoriesReverseMap[code] : undefined;

/** What a listing shows, told by how it was opened and by what is known of the menu. */
export function describeListing(params: ProductListingParams, menu: Menu, allItems: string) {
  const { isExclusive = false, isRedemption = false, ranking, promotionData, promotionTitle } = params;
  const code = isExclusive ? EXCLUSIVE : (params.categoryCode ?? menu.viewed ?? '');
  const isPromo = params.filterType === 'promoType';
  const place = placeOf(code, menu);
  const { parent, children } = place ? tabsOf(code, menu) : { parent: code, children: [] };
  const above = placeOf(parent, menu);
  const isMainCategory = above?.level === 0;
  const level = params.level ?? place?.level ?? 2;
  const title = menu.title?.code === code ? menu.title.name : undefined;
  const promotion = promotionOf(promotionData);
  return {
    code,
    isPromo,
    promotionTag: promotion.tag,
    isRedemption,
    /** What is sold at a special price together with these products. */
    redemptionProducts: (isRedemption && params.redemptionProductList?.products) || [],
    isExclusive,
    isRanking: Boolean(ranking),
    includeInCateTree: place !== undefined,
    name: promotionTitle ?? promotion.name ?? above?.name ?? title ?? (code ? '' : allItems),
    description: promotion.description,
    isMainCategory,
    /** From a department or a group of it the shopper goes down to a listing of its own, and can come back up. */
    comeFromLevel: Math.max(1, level),
    /** The category that the tabs belong to, with its place in the menu. */
    levelTwoCateCode: parent,
    level: above?.level ?? level,
    iconUrl: above?.iconUrl,
    categories: children.map((node): CategoryBarEntry => ({ ...node, level: (above?.level ?? 0) + 1 })),
    /** The law requires a warning on lists with alcohol. */
    showWarning: [params.configJson, place?.configJson, ...children.map(({ configJson }) => configJson)].some(
      hasAlcoholModule,
    ),
    defaultSortType: isPromo ? PROMOTION : 'bestSeller',
  };
}
export type Listing = ReturnType<typeof describeListing>;
