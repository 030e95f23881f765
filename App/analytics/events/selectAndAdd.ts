import AppStore from '@/store/AppStore';
import { browseEvents } from './browse';
import { cartEvents } from './cart';
import { callWhenMaterialFullScreenAdOnclick } from './promotions';
import type { AnyItemListRef, Position, Product, Quantity, VantroParams } from './records';

/** Clicks on an advertised product are reported to the advertising platform. */
export function reportAdClick(
  { isMaterialProduct, cm }: Product,
  vantroParams?: VantroParams | null,
  materialToken = AppStore.getState().base.materialToken,
) {
  if (vantroParams?.isVantro || isMaterialProduct) callWhenMaterialFullScreenAdOnclick(cm, materialToken);
}

/** Adding a product to the cart directly from its card also counts as selecting it. */
export function selectItemAndAddToCartEvent(
  product: Product,
  list: AnyItemListRef | undefined,
  position: Position,
  quantity: Quantity,
  materialToken?: string,
  vantroParams?: VantroParams | null,
  index = position.index,
) {
  browseEvents.sendFaSelectItemEventlog(product, list, position);
  reportAdClick(product, vantroParams, materialToken);
  const older = { itemlistId: list?.item_list_id, itemlistName: list?.item_list_name, ...list };
  cartEvents.sendAddToCartEventLog(product, quantity, older, index);
}
