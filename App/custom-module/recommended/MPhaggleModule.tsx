import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { callWhenMaterialFullScreenAdOnclick, callWhenMaterialFullScreenAdShow } from '@/analytics/events/promotions';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ProductCardRow } from '@/components/product/row/ProductRow';
import type { ShowProducts } from '@/components/product/row/useLatestLoad';
import { handleFullScreenAdLink } from '@/navigation/links/DeepLinkRouter';
import type { MaterialAdData, MaterialBid } from '@/services/home/advertising';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import GoodsActions from '@/store/product/slice';
import SearchActions from '@/store/search/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { APP_ROZORAVO_PLPOC, getLocalized } from '@/utils/home/moduleConfig';
import { SortType } from '@/utils/listing/SortType';
import { carouselBox, CarouselHeader } from '../products/CarouselHeader';
import { BUY_IT_AGAIN_PATH, loadedProductsOf, searchProducts, showBuyItAgain } from '../products/sources';
import { useProductTabs } from '../products/useProductTabs';
import { useReportEachView } from '../products/useReportListView';
import type { CustomModuleProps } from '../props';
import { useLoadOnFocus } from '../useProductsOnFocus';

const SLOT_NAME = 'LongCarouselBanner';
const CARD = { width: 138, minHeight: 308, imageSize: 122 };

interface Advertisement {
  bid: MaterialBid;
  token?: string;
  products: readonly Product[];
}

const codeOf = (code = '') => stripBpPrefix(code);

/** Sorts the products by the first advertiser's codes, and adds the click URL of its advertiser to each. */
function sortByBids(products: readonly Product[], bids: readonly MaterialBid[]) {
  const order = (bids[0]?.adm?.item_codes ?? []).map(codeOf);
  const positionOf = ({ defaultVariantCode, code }: Product) => order.indexOf(codeOf(defaultVariantCode ?? code));
  const clickOf = ({ code }: Product) =>
    bids.findLast(({ adm }) => adm?.item_codes?.some((item) => codeOf(item) === codeOf(code)))?.cm?.[0];
  return products
    .map((product) => ({ ...product, cm: clickOf(product) }))
    .toSorted((a, b) => positionOf(a) - positionOf(b));
}

/** The newest advertisement for the current delivery place, with its products. */
function useAdvertisement({ config: { categoryCode }, ...host }: CustomModuleProps) {
  const isFocused = useIsFocused();
  const [advertisement, setAdvertisement] = useState<Advertisement>();
  const newestLoad = useRef(0);
  useLoadOnFocus({ lang: host.lang, isFocus: host.isFocus ?? isFocused }, () => {
    if (!categoryCode) return;
    const load = ++newestLoad.current;
    const handleBids = (data?: MaterialAdData) => {
      const bids = data?.seatbid?.[0]?.bid ?? [];
      const [bid] = bids;
      if (!bid || load !== newestLoad.current) return;
      const token = AppStore.getState().base.materialToken;
      const showProducts = (products: readonly Product[] = []) => {
        if (load === newestLoad.current) setAdvertisement({ bid, token, products: sortByBids(products, bids) });
      };
      const codes = bids.flatMap(({ adm }) => adm?.item_codes ?? []);
      if (codes.length === 0) return showProducts();
      // Unlike `searchGoodsList`, this search neither reports a failure to the shopper nor changes the filters of a
      // list on screen.
      AppStore.dispatch(
        SearchActions.searchProductList(
          0,
          codes.length,
          codes.join(' '),
          (found) => showProducts(found.products),
          false,
          { fields: 'PRODUCT_CAROUSEL' },
          false,
          undefined,
          () => showProducts(),
          true,
          true,
        ),
      );
    };
    AppStore.dispatch(CustomModuleActions.getMaterialProduct(categoryCode, SLOT_NAME, handleBids));
  });
  return advertisement;
}

/**
 * The products chosen by the shop's staff. They are not shown, only reported to analytics; the advertiser's are shown
 * instead.
 */
function useSource(props: CustomModuleProps, isShown: boolean) {
  const { config, lang, isFromHomePage } = props;
  const { itemList, mode, productCodes, categoryCodes } = config;
  const [hasRanks, setHasRanks] = useState(false);
  const linkOf = (index: number) => getLocalized((itemList[index] ?? config).targetConfigV2, lang);

  function loadProducts(index: number, show: ShowProducts, isFresh: boolean) {
    const item = itemList[index] ?? config;
    const link = linkOf(index);
    if (link?.name === APP_ROZORAVO_PLPOC && itemList[index]?.ranking) setHasRanks(true);
    const loadedProducts = isFresh ? undefined : loadedProductsOf(link?.id);
    const [category] = item.categoryCodes ?? [];
    if (loadedProducts) show(loadedProducts);
    else if (link?.path === BUY_IT_AGAIN_PATH) void showBuyItAgain(show);
    else if (link?.id && mode === 'ProductCarouselWithBanner')
      searchProducts(config, show, {
        sort: isFromHomePage && categoryCodes?.length ? SortType.Popularity : undefined,
        keepsOrder: Boolean(productCodes?.length),
      });
    else if (link?.id && mode === 'ProductTitleWithTags' && category) {
      const request = { currentPage: 0, categoryCode: category, filterOOS: true };
      AppStore.dispatch(GoodsActions.getGoodsList(request, (found = []) => show(found)));
    } else show([]);
  }
  const { tab, selectTab, shown } = useProductTabs(props, {
    mayLoad: isShown,
    load: loadProducts,
    isPersonal: (index) => linkOf(index)?.path === BUY_IT_AGAIN_PATH,
  });
  const { categoryCode = '', titleEn = '' } = props;
  const section = getLocalized(config.targetConfigV2, lang)?.label ?? '';
  const list = FAEventLogger.getGeneralItemListData('homepage', { categoryCode, categoryName: titleEn, section });
  useReportEachView(shown.products, list, isShown);
  return { tab, selectTab, hasRanks };
}

/** An advertiser's banner, with products that belong to it. */
export default function MPhaggleModule(props: CustomModuleProps) {
  const { config, lang, titleEn } = props;
  const isFocused = useIsFocused();
  const isInFront = props.isFocus ?? isFocused;
  const advertisement = useAdvertisement(props);
  const { tab, selectTab, hasRanks } = useSource(props, Boolean(advertisement));
  const { adm, pm, cm } = advertisement?.bid ?? {};

  const pageIndex = adm?.page_index === '' ? undefined : adm?.page_index;
  const slotOf = (url?: string) =>
    FAEventLogger.getVantroParams(url, adm?.page_category || SLOT_NAME, pageIndex ?? tab + 1);
  const countView = useEffectEvent(() => {
    const [url] = pm ?? [];
    if (url) callWhenMaterialFullScreenAdShow(url, advertisement?.token, slotOf(url));
  });
  useEffect(() => {
    if (isInFront && advertisement) countView();
  }, [isInFront, advertisement]);

  if (!advertisement) return null;
  const { products } = advertisement;
  const [image] = adm?.pic_urls ?? [];
  const openAdvertisement = () => {
    const [url] = cm ?? [];
    if (!url) return;
    callWhenMaterialFullScreenAdOnclick(url, advertisement.token, slotOf(url));
    handleFullScreenAdLink(adm?.landing_page);
  };
  if (!image && products.length === 0) return null;
  return (
    <View style={carouselBox}>
      {config.mode === 'ProductTitleWithTags' ? (
        <CarouselHeader
          config={{ ...config, uri: { [lang]: image } }}
          lang={lang}
          pills={config.itemList}
          active={tab}
          onSelect={selectTab}
          linked={[]}
          listing={{}}
          onOpen={openAdvertisement}
        />
      ) : (
        !!image && (
          <Touchable
            role="link"
            accessibilityLabel={adm?.title || getLocalized(config.title, lang)}
            onPress={openAdvertisement}
          >
            <Image source={{ uri: image }} resizeMode="cover" style={styles.banner} />
          </Touchable>
        )
      )}
      {products.length > 0 && (
        <ProductCardRow
          products={products}
          card={CARD}
          componentId="MPhaggleModule"
          hasRanks={hasRanks}
          vantroParams={{
            isVantro: true,
            item_list_id: config.title?.en ? `homepage_${titleEn}_vantro carousel_${config.title.en}` : 'not set',
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 5.546875 },
});
