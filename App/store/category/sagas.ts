/*
 * Loads the category menu, the express menu derived from it, and the category titles into the
 * store, and links categories to home page tabs. Both menus are built from one shared request that
 * is kept per language, so pages that need it together cause a single call. Before it waits, a
 * load takes a check from `requests` under its own key, and it stores its outcome only while it is
 * the newest under that key. Failures end as a status in the store, and real `Error` objects are
 * also thrown on.
 */
import { all, call, put, select } from 'typed-redux-saga';
import { inLanguage } from '@/i18n';
import { CategoryApi } from '@/services/category/CategoryApi';
import type { CategoryNode, MultiCategory } from '@/services/category/records';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { DeliveryModeType } from '@/utils/cart/modes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { expressStore } from '../cart/selectors';
import CustomModuleActions from '../home/slice';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import CategoryActions from './slice';

type Action<Name extends keyof typeof CategoryActions> = ReturnType<(typeof CategoryActions)[Name]>;

/** Only the newest of several loads counts: it may be in another language, or for another store. */
const requests = createLatestGuard();

/**
 * An entry without a category code stays in `codes` as undefined, so an index in `codes` is also a
 * home page number.
 */
const tabs = ({ customModuleStore: { homeConfig, homePageNumber } }: RootState) => ({
  codes: (homeConfig as readonly { categoryCode?: string }[]).map(({ categoryCode }) => categoryCode),
  current: homePageNumber,
});

/** An answer without a menu is a failure. */
async function loadMenu() {
  const { data } = await CategoryApi.getCategories();
  // This is a plain object and not an `Error`, so the sagas below turn it into an error status
  // without throwing it on.
  if (!data) throw { message: '' } satisfies ApiError;
  return data;
}

/**
 * The newest menu request. The usual and the express menu are both built from it, and several pages need it at the same
 * time.
 */
let newestMenu: { lang: string; answer: ReturnType<typeof loadMenu> } | undefined;
const isInOtherLanguage = () => newestMenu !== undefined && newestMenu.lang !== commerceLanguage();

function shareMenuRequest(refresh: boolean) {
  // An answered request is kept too, so an express load that comes later reuses the menu without
  // another call.
  if (newestMenu && !isInOtherLanguage() && !refresh) return newestMenu.answer;
  const request = { lang: commerceLanguage(), answer: loadMenu() };
  newestMenu = request;
  // A failed request is forgotten, so the next call tries again. The comparison keeps a late
  // failure from removing a newer request. Callers hold the original promise and still see the
  // failure.
  request.answer.catch(() => {
    if (newestMenu === request) newestMenu = undefined;
  });
  return request.answer;
}

/** Loads the category menu into the store. */
export function* getCategories({ refresh }: Pick<Action<'getCategories'>, 'refresh'>) {
  const { categories } = yield* select(({ category }: RootState) => category);
  if (categories && !isInOtherLanguage() && !refresh) return;
  // This comes after the early return, because a call that loads nothing must not make a running
  // load outdated.
  const isNewest = requests.start('menu');
  yield* put(CategoryActions.setStatus('loading'));
  try {
    const menu = yield* call(shareMenuRequest, refresh);
    if (!isNewest()) return;
    // The tabs are read after the wait, since the shopper may have changed tabs meanwhile.
    const { codes, current } = yield* select(tabs);
    const code = codes[current];
    // With tab codes A, none, C and tab 2 selected, a menu of C, A gives 0. A tab without a code
    // also gives 0, and a code that the menu lacks gives -1. No category code is passed, so the
    // worker of the same name leaves the home page tab alone.
    yield* put(
      CategoryActions.setCategoryPageNumber(code ? menu.findIndex(({ categoryCode }) => categoryCode === code) : 0),
    );
    // This also sets the status to "done", so the page number has to be stored before it.
    yield* put(CategoryActions.setCategories(menu));
    yield* put(GoodsActions.getCategoriesSuccess(menu));
  } catch (error) {
    if (isNewest()) yield* put(CategoryActions.setStatus('error'));
    if (error instanceof Error) throw error;
  }
}

const subcategoriesOf = ({ allSubcategories }: MultiCategory) => allSubcategories ?? [];
/**
 * The codes of a category that has products, and of its subcategories that have some. Only the lowest of the three
 * levels has a `count`.
 */
function stockedCodesOf(category: MultiCategory, levels = 2): readonly string[] {
  const { code, count } = category;
  // A category without a code drops its whole branch. The `{}` that stands for an answer without
  // categories ends here too.
  if (!code) return [];
  if (levels === 0) return count && count !== '0' ? [code] : [];
  const codes = subcategoriesOf(category).flatMap((child) => stockedCodesOf(child, levels - 1));
  // If A contains B and E, B contains C (count "3") and D ("0"), and E contains F ("0"), the
  // result is A, B, C. E goes because nothing below it is in stock.
  return codes.length > 0 ? [code, ...codes] : [];
}

/**
 * Copies each node whose list it shortens, because the same menu objects are also stored as the
 * usual menu. Nodes on the third level are returned as they are.
 */
const pruneCategories = (
  nodes: readonly CategoryNode[],
  codes: ReadonlySet<string | undefined>,
  levels = 2,
): CategoryNode[] =>
  nodes
    .filter(({ categoryCode }) => codes.has(categoryCode))
    .map((node) =>
      levels > 0 && node.subCategoryList
        ? { ...node, subCategoryList: pruneCategories(node.subCategoryList, codes, levels - 1) }
        : node,
    );

/** The store and language of the newest request for the express menu. */
let newestExpressLoad = { place: '', isRunning: false };

/** Loads the menu without the categories that the cart's store has no express products for. */
export function* getExpressCategories({ refresh }: Pick<Action<'getExpressCategories'>, 'refresh'>) {
  const storeNumber = yield* select(expressStore);
  const { expressStatus } = yield* select(({ category }: RootState) => category);
  const place = `${storeNumber} ${commerceLanguage()}`;
  // After an error the status is not "done" and nothing is running, so the next call loads again
  // even for the same store and language.
  if (!refresh && place === newestExpressLoad.place && (newestExpressLoad.isRunning || expressStatus === 'done'))
    return;
  // Each load has its own object, so an older load that ends late clears its own flag and not that
  // of the newer one.
  const expressLoad = { place, isRunning: true };
  newestExpressLoad = expressLoad;
  const isNewest = requests.start('express');
  yield* put(CategoryActions.setExpressStatus('loading'));
  try {
    const menu = yield* call(shareMenuRequest, refresh);
    if (menu.length === 0) throw { message: '' } satisfies ApiError;
    // The requests run in parallel, and one failure fails the whole load, so a partly checked menu
    // is never stored.
    const advertisements = yield* all(
      menu.flatMap(({ categoryCode }) =>
        categoryCode
          ? [call(CategoryApi.getMultiCategories, categoryCode, storeNumber, DeliveryModeType.HDE, true)]
          : [],
      ),
    );
    const codes = new Set(advertisements.flatMap((answer) => stockedCodesOf(answer.data.categories?.[0] ?? {})));
    if (isNewest()) yield* put(CategoryActions.setExpressCategories(pruneCategories(menu, codes)));
  } catch (error) {
    if (isNewest()) yield* put(CategoryActions.setExpressStatus('error'));
    if (error instanceof Error) throw error;
  } finally {
    expressLoad.isRunning = false;
  }
}

/** If the category has a tab on the home page, selects that tab. */
export function* setCategoryPageNumber({ categoryCode }: Action<'setCategoryPageNumber'>) {
  const { codes, current } = yield* select(tabs);
  const tab = categoryCode ? codes.indexOf(categoryCode) : -1;
  if (tab >= 0 && tab !== current) yield* put(CustomModuleActions.setHomePageNumber(tab));
}

const WHOLE_SHOP = '1';

export function* getCategoriesTitle({ params }: Action<'getCategoriesTitle'>) {
  if (!params) return;
  const isNewest = requests.start('title');
  const lang = inLanguage({ en: 'EN', zt: 'zh_HK' });
  // The conversion makes the number 1 and the text "1" count as the same category.
  const options = String(params) === WHOLE_SHOP ? { level: '0' } : undefined;
  try {
    const answer = yield* call(CategoryApi.setCategoriesTitle, options, params, lang);
    if (isNewest()) yield* put(CategoryActions.getCategoriesTitleSuccess(answer));
  } catch (error) {
    if (isNewest()) yield* put(CategoryActions.setStatus('error'));
    if (error instanceof Error) throw error;
  }
}

export function* getCurrentViewedCategory({ params }: Action<'getCurrentViewedCategory'>) {
  yield* put(CategoryActions.setCurrentViewedCategory(params));
}

export const workers = {
  getCategories,
  getExpressCategories,
  setCategoryPageNumber,
  getCategoriesTitle,
  getCurrentViewedCategory,
} satisfies Workers<typeof CategoryActions>;
