/*
 * Chooses between two kinds of promotion grid and loads their products. The tabbed kind takes
 * products from the store, from earlier purchases or from a search; the exclusive kind first asks
 * for a member's product codes and then searches for those. Both give a load function to
 * `useProductTabs`, which returns the products to show, and both draw them with `ProductGridBox`.
 * Every loader answers through its `show` callback, where null stands for nothing to offer and an
 * empty list for a tab without products.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ShowProducts } from '@/components/product/row/useLatestLoad';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { memberNumberOf } from '@/services/http/headers';
import type { ExclusiveProducts } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { getLocalized } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import { withLanguageParams, localizedText } from './links';
import { ProductGridBox } from './ProductGridBox';
import { ExclusiveTitle, TabTitles } from './PromotionHeader';
import { BUY_IT_AGAIN_PATH, loadedProductsOf, searchProducts, showBuyItAgain } from './sources';
import { useProductTabs } from './useProductTabs';

/** Two rows of three. */
const TWO_ROWS = 6;

const listingFrom = ({ categoryCode = '', titleEn }: CustomModuleProps, section: string) =>
  FAEventLogger.getHomePagePlpNavigationParams({ categoryCode, categoryName: titleEn, section });

/** Products below a row of tabs. */
function TabbedGrid(props: CustomModuleProps) {
  const { config, lang } = props;
  const { itemList, mode, handle } = config;
  const [hasRanks, setHasRanks] = useState(false);
  const linkOf = (index: number) => getLocalized(itemList[index]?.targetConfigV2, lang);
  // Also false for an index without a tab or link, since the path is then undefined.
  const isBoughtBefore = (index: number) => linkOf(index)?.path === BUY_IT_AGAIN_PATH;

  // The sources are tried in order: products already in the store, earlier purchases, then a
  // search. A fresh load skips the store, so that new prices or another delivery place reach the
  // shopper. A tab with neither product codes nor a link ID gets an empty list at once, which ends
  // the waiting.
  function loadProducts(index: number, show: ShowProducts, isFresh: boolean) {
    const item = itemList[index];
    const link = linkOf(index);
    if (item?.ranking) setHasRanks(true);
    const loadedProducts = isFresh ? undefined : loadedProductsOf(link?.id);
    if (loadedProducts) show(loadedProducts);
    else if (isBoughtBefore(index)) void showBuyItAgain(show);
    else if (item && link && (item.productCodes || link.id))
      searchProducts(item, (found) => show(mode === 'twoRows' ? found.slice(0, TWO_ROWS) : found), {
        hasRanks: item.ranking === true,
      });
    else show([]);
  }
  const { tab, selectTab, shown, isLogin } = useProductTabs(props, { load: loadProducts, isPersonal: isBoughtBefore });

  // A title is added only if the tab has one in this language, so an empty one cannot replace the
  // link's own. The ranking is passed on even when it is false.
  function openAll() {
    const item = itemList[tab];
    const link = linkOf(tab);
    if (!item || !link) return;
    const title = item.title?.[lang];
    handle(
      withLanguageParams(link, lang, {
        ...(title && { title }),
        ...(item.ranking !== undefined && { productRanking: item.ranking }),
        ...listingFrom(props, localizedText(item.title, lang)),
      }),
    );
  }

  const [first] = itemList;
  // With earlier purchases in the first tab, the whole module is hidden for guests and after a
  // null answer. Undefined products do not hide it, because they are still loading.
  if (!first || (isBoughtBefore(0) && (!isLogin || shown.products === null))) return null;
  // The link is offered while `load` is 0, whatever the products are. After that it needs at least
  // one product and a tab other than earlier purchases.
  const hasMore = shown.load === 0 || (Boolean(shown.products?.length) && !isBoughtBefore(tab));
  return (
    <ProductGridBox
      {...props}
      shown={shown}
      hasRanks={hasRanks}
      section={localizedText(first.title, lang)}
      title={<TabTitles items={itemList} lang={lang} active={tab} onSelect={selectTab} />}
      viewAllLabel={I18n.t('accessibility_spotlight_button')}
      openAll={hasMore ? openAll : undefined}
    />
  );
}

/**
 * The codes in the format that searches expect. If the service names `products`, their codes are joined into one
 * string.
 */
function codesOf({ products, recommends = [] }: ExclusiveProducts) {
  const productCodeOf = (product: (typeof recommends)[number]) =>
    typeof product === 'string' ? product : (product.base_product ?? '');
  // Named products with codes 1 and 2 give ['1,2'], while the recommendations 1 and 2 give ['1',
  // '2']. Two empty lists give an empty array, which the caller checks for.
  return products?.length ? [products.map(productCodeOf).join(',')] : recommends.map(productCodeOf);
}

/** Products that were chosen for one member. Hidden if there are none. */
function ExclusiveGrid(props: CustomModuleProps) {
  const { limitNum } = props.config;
  const member = useSelector(({ base }: RootState) => memberNumberOf(base.profileInfo));
  // The codes behind the products on screen, for the listing page. They are stored in full: with a
  // limit of 2 and three codes, the grid shows two products and the listing gets all three codes.
  const [productCodes, setProductCodes] = useState<readonly string[]>([]);

  function loadProducts(_: number, show: ShowProducts) {
    if (!member) return;
    const { dispatch } = AppStore;
    dispatch(
      SearchActions.getExclusiveProducts(String(member), (answer) => {
        const codes = codesOf(answer);
        // A search without codes would find all products.
        if (codes.length === 0) return void show(null);
        searchProducts({ productCodes: codes }, (found) => {
          // `show` tells whether it took the products. Codes of a refused answer are dropped, so
          // the listing matches what is on screen.
          if (show(found.slice(0, limitNum))) setProductCodes(codes);
        });
      }),
    );
  }
  const { shown, isLogin } = useProductTabs(props, {
    load: loadProducts,
    followsLogin: false,
    // The module has no tabs of its own, so every index counts as personal.
    isPersonal: () => true,
  });

  // Covers guests, products on their way, a null answer and an empty list, so this box appears
  // without a placeholder.
  if (!isLogin || !shown.products?.length) return null;
  // Analytics gets the English text in every language.
  const section = I18n.translations['en-US']?.['customModule.exclusiveForYou'] ?? '';
  return (
    <ProductGridBox
      {...props}
      shown={shown}
      section={section}
      title={<ExclusiveTitle />}
      viewAllLabel={I18n.t('accessibility_exclusive_for_you_button')}
      openAll={() =>
        NavigationService.navigate('ProductListing', {
          isExclusive: true,
          productCodes,
          ignoreSort: true,
          ...listingFrom(props, section),
        })
      }
    />
  );
}

/**
 * The two kinds call different hooks, so each is a component of its own and the order of hooks
 * stays constant.
 */
export const PromotionGridModule = (props: CustomModuleProps) =>
  props.config.isExclusive ? <ExclusiveGrid {...props} /> : <TabbedGrid {...props} />;
