import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { inLanguage } from '@/i18n';
import { memberNumberOf } from '@/services/http/headers';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import type { RootState } from '@/store/reducers';
import { isCC as isCollected, isHD as isDelivered, isHDE } from '@/utils/cart/modes';
import { runWhenIdle } from '@/utils/home/runWhenIdle';
import { useBoughtBefore } from '../members/useBoughtBefore';
import type { CustomModuleProps } from '../props';
import { AmazonTile } from './AmazonTile';
import { buildAmazonTileConfig, tileComponents, type AmazonTileConfig } from './buildAmazonTileConfig';
import {
  getExclusiveProductCodes,
  getNewInProducts,
  searchProductsByCodes,
  toCodeArray,
  uniqueCodes,
  type Stock,
} from './tileProducts';
import { useFavouriteBrand } from './useFavouriteBrand';

const MIN_PRODUCTS = 3;
const noTiles: readonly never[] = [];

const selectMember = ({ base: { isLogin, profileInfo } }: RootState) =>
  isLogin ? String(memberNumberOf(profileInfo) ?? '') : undefined;

/** The cart's delivery method and place. Other changes to the cart do not re-render the tiles. */
const selectDelivery = ({ cart: { currentCart: cart } }: RootState) => ({
  isHD: isDelivered(cart),
  isCC: isCollected(cart),
  isExpress: isHDE(cart),
  district: cart.selectedDistrict,
  storeNumber: isCollected(cart) ? cart.pickupStore?.zuduStoreNumber : undefined,
});

/**
 * Whether the page of recently viewed products has any. Unless the shop lets it ask the recommendation service, as the
 * tile does, it only lists those viewed on this device.
 */
const hasViewedPage = ({ base: { buConfig }, search }: RootState) =>
  buConfig?.NEXO?.RECENTLY_VIEW_ENABLE === true || search.viewedProductsCode.length > 0;

/** Where products have to be in stock; undefined while that is unknown. */
function stockOf({ isHD, isCC, storeNumber }: ReturnType<typeof selectDelivery>): Stock | undefined {
  if (isCC) return storeNumber ? { stockDeliveryMode: 'ClickAndCollect', storeNumber } : undefined;
  return isHD ? { stockDeliveryMode: 'HomeDelivery' } : undefined;
}

async function productsOf({ type }: AmazonTileConfig, memberNumber: string, stock: Stock) {
  if (type === 'new-in') return getNewInProducts(stock);
  if (type === 'recently-viewed') {
    const viewedProducts = await NexoClient.getRecentlyView();
    return searchProductsByCodes(uniqueCodes(toCodeArray(viewedProducts?.productCode)), false, stock);
  }
  const { buConfig } = AppStore.getState().base;
  return searchProductsByCodes(await getExclusiveProductCodes(buConfig, memberNumber), true, stock);
}

type Found = Readonly<Record<string, readonly Product[] | undefined>>;

/**
 * The products of all tiles except the favourite brand. They are loaded again only for another member, delivery place
 * or language, or after a failure.
 */
function useTiles(tiles: readonly AmazonTileConfig[], loadKey: string | undefined, member: string, stock?: Stock) {
  const [tileProducts, setTileProducts] = useState<Found>({});
  const lastKey = useRef<string>(undefined);
  const retryKey = useRetryKey();
  useEffect(
    () => () => {
      lastKey.current = undefined;
    },
    [],
  );
  useEffect(() => {
    if (!loadKey || !stock || tiles.length === 0 || lastKey.current === loadKey) return;
    lastKey.current = loadKey;
    const loads = tiles.map(
      async (tile) => [tile.id, await productsOf(tile, member, stock).catch(() => undefined)] as const,
    );
    void Promise.all(loads).then((lists) => {
      if (lastKey.current !== loadKey) return;
      setTileProducts(Object.fromEntries(lists));
      // The next visit tries again, or the return of the connection.
      if (lists.some(([, products]) => !products)) lastKey.current = undefined;
    });
  }, [tiles, loadKey, member, stock, retryKey]);
  return tileProducts;
}

/** Reports the tiles one at a time while the module is visible, each once per visit to the page. */
function useSeenTiles(isFocus: boolean, isViewable: boolean, tiles: readonly { id: string; report: () => void }[]) {
  const reported = useRef(new Set<string>());
  useEffect(() => {
    if (!isFocus) reported.current.clear();
    if (!isFocus || !isViewable) return undefined;
    let cancelReport = () => {};
    const reportNext = () => {
      const next = tiles.find(({ id }) => !reported.current.has(id));
      if (!next) return;
      reported.current.add(next.id);
      next.report();
      cancelReport = runWhenIdle(reportNext);
    };
    cancelReport = runWhenIdle(reportNext);
    return () => cancelReport();
  }, [isFocus, isViewable, tiles]);
}

const TileSeparator = () => <View style={{ width: 8 }} />;

export function AmazonTilesSection(props: CustomModuleProps) {
  const { config, lang, cmsResponse, pageIndex, categoryCode = '', isFocus = false, isViewable = false } = props;
  const categoryName = props.categoryNameEn || props.titleEn || '';
  const delivery = useSelector(selectDelivery, shallowEqual);
  const stock = useMemo(() => stockOf(delivery), [delivery]);
  const member = useSelector(selectMember);
  const canOpenViewed = useSelector(hasViewedPage);
  const navigation = useAppNavigation();

  const tiles = useMemo(
    () => buildAmazonTileConfig(config.itemList, tileComponents(cmsResponse), lang),
    [config.itemList, cmsResponse, lang],
  );
  const [ordinary, favourite] = useMemo(
    () => [
      tiles.filter(({ type }) => type !== 'favourite-brand'),
      tiles.find(({ type }) => type === 'favourite-brand'),
    ],
    [tiles],
  );
  const mayLoad = isFocus && stock && member !== '';
  const keyOf = (...parts: unknown[]) =>
    mayLoad
      ? [...parts, member, lang, delivery.district, stock.storeNumber, stock.stockDeliveryMode].join('|')
      : undefined;
  const tileProducts = useTiles(ordinary, keyOf(...ordinary.map(({ id }) => id)), member ?? '', stock);
  const drawn = useFavouriteBrand({
    isFocus,
    isHomeRouteFocused: props.isHomeRouteFocused,
    memberNumber: member ?? '',
    loadKey: favourite && keyOf(pageIndex, favourite.id),
    stock,
  });

  const visibleTiles = useMemo(
    () =>
      tiles
        .map((tile) => {
          const { brand, products = noTiles } = (tile === favourite && drawn) || { products: tileProducts[tile.id] };
          const { brand_name_en: en, brand_name_zh_hk: zt } = brand ?? {};
          const name = inLanguage({ en: en || zt, zt: zt || en }, lang);
          const section = [tile.titleEn || tile.title, ...(brand ? [en ?? brand.brand] : [])].join('_');
          const page = { categoryCode, categoryName, section };
          return {
            ...tile,
            products,
            destination: tile.type === 'recently-viewed' && !canOpenViewed ? undefined : tile.destination,
            title: name ? `${tile.title} ${name}` : tile.title,
            destinationParams: brand ? { brandCode: brand.brand, name } : tile.destinationParams,
            itemListData: FAEventLogger.getGeneralItemListData('homepage_amazonTiles', page),
            listing: FAEventLogger.getHomePagePlpNavigationParams({ ...page, source: 'amazonTiles' }),
          };
        })
        .filter(({ products, minimumProducts = MIN_PRODUCTS }) => products.length >= minimumProducts),
    [tiles, favourite, drawn, tileProducts, canOpenViewed, lang, categoryCode, categoryName],
  );
  type Shown = (typeof visibleTiles)[number];

  useSeenTiles(
    isFocus,
    isViewable,
    useMemo(
      () =>
        visibleTiles.map(({ id, products, itemListData: { item_list_id, item_list_name } }) => ({
          id,
          report: () => FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products }),
        })),
      [visibleTiles],
    ),
  );

  // The tile that was removed may have been the visible one.
  const row = useRef<FlatList<Shown>>(null);
  const previousIds = useRef<readonly string[]>([]);
  useEffect(() => {
    const ids = visibleTiles.map(({ id }) => id);
    if (previousIds.current.some((id) => !ids.includes(id)))
      row.current?.scrollToOffset({ offset: 0, animated: false });
    previousIds.current = ids;
  }, [visibleTiles]);

  const { isHD, isCC, isExpress } = delivery;
  const renderItem = useCallback(
    ({ item: { itemListData, destination, destinationParams, listing, ...item } }: { item: Shown }) => {
      const openProduct = (product: Product, index: number) => {
        if (!product.code) return;
        productEvents().didSelectProducts(product, itemListData, { index });
        const productParams = { itemListData, itemIndex: index, baseProductData: product };
        navigation.singlePush('ProductDetail', { itemCode: product.code, ...productParams });
      };
      const openAll = () => {
        const source = { itemListData: listing, previous_page: listing.previous_page };
        const { brandCode, name } = destinationParams ?? {};
        if (destination !== 'PromotionBrand') {
          if (destination) navigation.singlePush(destination, { ...destinationParams, ...source });
        } else if (brandCode) navigation.singlePush(destination, { brandCode, name, ...source });
      };
      return (
        <AmazonTile
          {...item}
          {...{ isHD, isCC, isExpress }}
          onPressProduct={openProduct}
          onPressViewMore={destination && openAll}
        />
      );
    },
    [navigation, isHD, isCC, isExpress],
  );
  return (
    <FlatList
      ref={row}
      horizontal
      data={visibleTiles}
      keyExtractor={keyOfTile}
      showsHorizontalScrollIndicator={false}
      ItemSeparatorComponent={TileSeparator}
      style={styles.row}
      contentContainerStyle={styles.content}
      renderItem={renderItem}
    />
  );
}

const keyOfTile = ({ id }: { id: string }, index: number) => `${id}-${index}`;
const styles = StyleSheet.create({ row: { marginBottom: 16 }, content: { paddingHorizontal: 10 } });

/** Personal tiles, for members who have bought something before. */
export default function AmazonTilesModule(props: CustomModuleProps) {
  const { products, total = 0 } = useBoughtBefore(1);
  return (products.length > 0 || total > 0) && <AmazonTilesSection {...props} />;
}
