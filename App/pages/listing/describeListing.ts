import type { ProductListingParams } from '@/navigation/params';
import type { CategoryNode, CategoryTitle } from '@/services/category/records';
import type { GoodsState } from '@/store/product/slice';
import { hasAlcoholModule, type CategoryBarEntry } from '@/utils/listing/categoryBar';

interface Menu extends Pick<GoodsState, 'categoriesMap' | 'categoriesReverseMap'> {
  /** The commerce platform's data for a category that may not be in the menu. */
  title?: CategoryTitle;
  /** The category that was opened from the menu last. */
  viewed?: string;
}

const EXCLUSIVE = 'exclusive';
const PROMOTION = 'allPromotionCodes';

/** The category whose subcategories are the tabs: the listed one, or its parent if it has none. */
function tabsOf(code: string, { categoriesMap }: Menu): { parent: string; children: readonly CategoryNode[] } {
  const children = categoriesMap[code] ?? [];
  if (children.length > 0) return { parent: code, children };
  const containsCode = ([, nodes = []]: [string, readonly CategoryNode[] | undefined]) =>
    nodes.some(({ categoryCode }) => categoryCode === code);
  const [parent, siblings = []] = Object.entries(categoriesMap).find(containsCode) ?? [code];
  return { parent, children: siblings };
}

/** The promotion's texts, as passed by the page that opened the listing. */
function promotionOf(promotionData: ProductListingParams['promotionData']) {
  if (typeof promotionData !== 'object') return { description: promotionData };
  const { description, tag = promotionData.tag } = promotionData.promotionData ?? {};
  return {
    name: typeof description === 'string' && description ? description : undefined,
    description: promotionData.data,
    tag: tag?.zuduTagCode,
  };
}

/** The menu's data for a category. A code from a URL may be the name of a property that every object has. */
const placeOf = (code: string, { categoriesReverseMap }: Menu) =>
  Object.hasOwn(categoriesReverseMap, code) ? categoriesReverseMap[code] : undefined;

/** The category's best-selling brands. Only the menu passes them, but other pages and links lead here too. */
const hotBrandsOf = (code: string, { categoriesMap }: Menu) =>
  Object.values(categoriesMap)
    .flatMap((nodes) => nodes ?? [])
    .find(({ categoryCode }) => categoryCode === code)?.hotBrands;

/** Derives what a listing shows from its parameters and the menu. */
export function describeListing(params: ProductListingParams, menu: Menu, allItems: string) {
  const { isExclusive = false, isRedemption = false, ranking, promotionData, promotionTitle } = params;
  const code = isExclusive ? EXCLUSIVE : (params.categoryCode ?? menu.viewed ?? '');
  const isPromo = params.filterType === 'promoType';
  const position = placeOf(code, menu);
  const { parent, children } = position ? tabsOf(code, menu) : { parent: code, children: [] };
  const parentPosition = placeOf(parent, menu);
  const level = params.level ?? position?.level ?? 2;
  const title = menu.title?.code === code ? menu.title.name : undefined;
  const promotion = promotionOf(promotionData);
  return {
    code,
    isPromo,
    promotionTag: promotion.tag,
    isRedemption,
    /** Products that are sold at a special price together with the listed ones. */
    redemptionProducts: (isRedemption && params.redemptionProductList?.products) || [],
    isExclusive,
    isRanking: Boolean(ranking),
    includeInCateTree: position !== undefined,
    name: promotionTitle ?? promotion.name ?? parentPosition?.name ?? title ?? (code ? '' : allItems),
    description: promotion.description,
    isMainCategory: position?.level === 0,
    /** 1 for departments and groups. Their categories open on a new screen, so that the shopper can go back up. */
    comeFromLevel: Math.max(1, level),
    /** The parent category of the tabs, and its place in the menu. */
    levelTwoCateCode: parent,
    level: parentPosition?.level ?? level,
    iconUrl: parentPosition?.iconUrl,
    /** Only departments and groups show them, also after a change of tabs. */
    hotBrands: (position?.level ?? level) < 2 ? (params.hotBrands ?? hotBrandsOf(code, menu)) : undefined,
    categories: children.map((node): CategoryBarEntry => ({ ...node, level: (parentPosition?.level ?? 0) + 1 })),
    /** Whether to show the warning that the law requires on lists with alcohol. */
    showWarning: [params.configJson, position?.configJson, ...children.map(({ configJson }) => configJson)].some(
      hasAlcoholModule,
    ),
    defaultSortType: isPromo ? PROMOTION : 'bestSeller',
  };
}
export type Listing = ReturnType<typeof describeListing>;
