import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import type { ItemListRef } from '@/analytics/events/records';
import { reportAdClick } from '@/analytics/events/selectAndAdd';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { promptForDeliveryIfNeeded } from '@/components/cart/promptForDeliveryIfNeeded';
import { currentRoute } from '@/navigation/NavigationService';
import type { ProductDetailParams } from '@/navigation/params';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import { getProductName } from '@/utils/cart/products';
import { getPlpCardItemCode } from '@/utils/listing/cells';
import type { GoodsCardProps } from './cardProps';

/** Parameters that any screen may have. */
interface Around {
  searchType?: string;
  level?: number;
}
/** On a product's page, `searchType` is about that product only: the products that it recommends were not searched for. */
function screenParams(): Around {
  const { name, params = {} } = currentRoute() ?? {};
  return name === 'ProductDetail' ? {} : params;
}

export const listPositionOf = ({ itemIndex, positionIndex, index }: GoodsCardProps) =>
  itemIndex ?? positionIndex ?? index;

function categoryList({ categoryNameLevels = [] }: Product) {
  const categoryCodes = categoryNameLevels.map(({ code = '' }) => code);
  const categoryNames = categoryNameLevels.map(({ name = '' }) => name);
  const source = screenParams().level === 1 ? 'listCategory' : 'subCategory';
  return FAEventLogger.getGeneralItemListData(source, { categoryCodes, categoryNames });
}
const listOf = ({ itemListData, data }: GoodsCardProps) => itemListData ?? categoryList(data);
function reportedList(card: GoodsCardProps): ItemListRef {
  const { searchType } = screenParams();
  return searchType ? { item_list_id: searchType, item_list_name: searchType } : listOf(card);
}

/** Reports a tap in a list of products, and returns the parameters for the product page. */
export function selectInList(card: GoodsCardProps): ProductDetailParams {
  const { data: product, vantroParams } = card;
  const itemIndex = listPositionOf(card);
  productEvents().didSelectProducts(product, reportedList(card), { index: itemIndex }, vantroParams);
  return {
    itemCode: getPlpCardItemCode(product),
    itemListData: listOf(card),
    itemIndex,
    searchType: screenParams().searchType,
    vantroParams,
    baseProductData: product,
  };
}

/** Like `selectInList`, for a card. The recommendation service learns from it, too. */
export function selectProduct(card: GoodsCardProps): ProductDetailParams {
  const { data: product } = card;
  if (card.isUnreported) return { itemCode: getPlpCardItemCode(product), baseProductData: product };
  const index = listPositionOf(card);
  NexoClient.postNexoProductClick(
    product,
    { positionIndex: index },
    { recommendation_id: card.nexo?.recommendation_id ?? '' },
  );
  reportAdClick(product);
  UxcamEvents.viewProductEvent({ productName: getProductName(product) }, card.uxcamEventLabel);
  if (card.nexoClickSearchResultDetail)
    NexoClient.postNexoClickSearchResult(product, {
      ...card.nexoClickSearchResultDetail,
      searchCategoryPath: product.gtmCategoryPath,
      targetPath: product.url,
      imageId: '',
      positionIndex: index,
    });
  return selectInList(card);
}

/** Changes the quantity in the cart. A shopper who has not chosen a delivery place is asked first. */
export function changeCartQuantity(
  card: GoodsCardProps,
  quantity: number,
  onAddToCart: (request: AddToCartParams) => void,
  resetQuantity: () => void,
) {
  const { data: product, vantroParams, uxcamEventLabel, isUnreported } = card;
  const { itemCodeToQuantityMap } = AppStore.getState().cart;
  const itemCode = getPlpCardItemCode(product);
  const oldQuantity = itemCodeToQuantityMap[itemCode] ?? 0;
  const itemIndex = listPositionOf(card);
  // Another screen may be focused by the time the cart responds.
  const list = isUnreported ? undefined : reportedList(card);
  const request: AddToCartParams = {
    itemCode,
    quantity,
    itemIndex,
    hideMsg: quantity > 0 && quantity < oldQuantity,
    facebookEventPrice: (product.zuduMarkDownPrice ?? product.zuduPrice)?.value ?? 0,
    data: product,
    reportAdded: (added) =>
      productEvents().didAddToCartEvent(product, added, itemIndex, list, isUnreported, vantroParams),
  };

  if (promptForDeliveryIfNeeded(request, resetQuantity)) return;
  AppStore.dispatch(BaseActions.setShowModal(false));
  AppStore.dispatch(BaseActions.setAppUpdated(true));
  onAddToCart({ ...request, uxcamEventLabel });
}
