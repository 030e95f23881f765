/*
 * Shows suggested products as a horizontal row of tiles and reports both that the row was seen and
 * which tile was pressed. `SuggestedProducts` reports the view from an effect, while each `Tile`
 * reports its own press and then opens the product page through a module link. The view, the
 * selection and the link take their list data from `getListData`, which ties them to the same
 * list.
 */
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SUGGESTED_PRODUCT } from '@/analytics/events/FAEventNames';
import { productEvents } from '@/analytics/events/productEvents';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { SearchCard } from '@/components/search/SearchCard';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { Product } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getFullProductName, getPDPCode, getProductBrandName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';

/**
 * A function rather than a constant, so the list data is looked up at the moment of each event.
 */
const getListData = () => FAEventLogger.getGeneralItemListData('search');

function Tile({ product, index }: { product: Product; index: number }) {
  const unavailable = useUnavailableProductImage();
  // Only `name` has a default, because it is also sent to analytics and must be a string there.
  const { name = '', contentSizeUnit, images, onClickEvent, accessToken } = product;
  // A product without images has no address here, and the picture falls back to `unavailable`.
  const uri = goodCardSize(images?.[0]?.url);
  // Both events go out before the navigation, while this screen is still the current one.
  const openProduct = () => {
    productEvents().didSelectProducts(product, getListData(), { index });
    // The token goes along only if the product has an `onClickEvent`; otherwise that falsy value
    // is passed on instead.
    FAEventLogger.sendSearchEventLog(name, SUGGESTED_PRODUCT, onClickEvent && accessToken);
    // A shallow copy, so the link parameters hold an object of their own.
    const generalItemListDataForSearch = { ...getListData() };
    handleModuleLink({ params: { contentType: 'PDP', value: getPDPCode(product), generalItemListDataForSearch } });
  };
  return (
    <Touchable
      {...testID(TestIds.searchTextSearchingForProducts)}
      role="link"
      accessibilityLabel={getFullProductName(product)}
      onPress={openProduct}
      style={styles.tile}
    >
      <Image source={uri ? { uri } : unavailable} resizeMode="contain" style={styles.picture} />
      <Text {...testID(TestIds.searchTextMasterBrandName)} numberOfLines={1} style={styles.brand}>
        {getProductBrandName(product)}
      </Text>
      <Text {...testID(TestIds.searchTextMasterProductName)} numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Text numberOfLines={1} style={textStyles.finePrint}>
        {contentSizeUnit}
      </Text>
    </Touchable>
  );
}

/** Products that the shopper may be looking for. */
export function SuggestedProducts({ products }: { products: readonly Product[] }) {
  // Compares `products` by identity: the same array reports once however often the row renders,
  // but an equal new array reports again. Callers should therefore keep the array stable.
  useEffect(() => {
    const { item_list_id, item_list_name } = getListData();
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  }, [products]);
  return (
    <SearchCard title={I18n.t('search.areYouSearchingFor')} titleID={TestIds.searchTextAreYouSearchFor}>
      <HorizontalGoodsList
        data={products}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item, index }) => <Tile product={item} index={index} />}
      />
    </SearchCard>
  );
}

/**
 * Of the width of 90, the border takes 2 and the padding 16, which leaves 72 for the text and the
 * picture of 50.
 */
const styles = StyleSheet.create({
  tile: {
    width: 90,
    alignItems: 'center',
    gap: 2,
    padding: 8,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
  },
  picture: { width: 50, height: 50 },
  brand: { ...textStyles.badge, textAlign: 'center' },
  name: { ...textStyles.badge, textAlign: 'center' },
});
