import { StyleSheet, Text } from 'react-native';
import { Colors, font } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { CartProduct } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { queueAdd } from '@/store/cart/addQueue';
import type { AddContext, AddToCartParams } from '@/store/cart/addRequest';
import { quantityOf } from '@/store/cart/selectors';
import { isExpressMode } from '@/utils/cart/modes';

/**
 * Puts products into the cart, changes their quantities and takes them out. Taps that follow each other go out together;
 * with `isImmediate` they go out at once. `context` is what the control knows of its place in the app.
 */
export const batchAddProduct = (
  context: AddContext,
  request: AddToCartParams,
  { isImmediate = false }: { isImmediate?: boolean } = {},
) => queueAdd({ request, context, confirm: () => confirm(context, request) }, isImmediate);

/** What a button asks for that adds one more piece. */
export function getBatchAddProductParamWithItem(
  item: CartProduct & { itemCode?: string },
  comeFrom?: string,
): AddToCartParams | undefined {
  const itemCode = item.code ?? item.itemCode;
  if (!itemCode) return undefined;
  const { zuduMarkDownPrice, zuduPrice } = item;
  return {
    itemCode,
    quantity: quantityOf(AppStore.getState(), itemCode) + 1,
    facebookEventPrice: (zuduMarkDownPrice ?? zuduPrice)?.value ?? 0,
    comeFrom,
  };
}

const { ABOVE_BOTTOMBAR, BOTTOM } = Toast.positions;

/** Says what has become of the cart. */
function confirm(context: AddContext, request: AddToCartParams) {
  const { toastBottom, redemptionItem, isAdditionalCart } = context;
  const { quantity, inCart, isLast, comeFrom = '', uxcamEventLabel = '' } = request;
  const show = (text: string | React.ReactElement, isLow: unknown = toastBottom, leadsToCart = false) =>
    Toast.show(
      text,
      {
        duration: 2000,
        position: isLow ? BOTTOM : ABOVE_BOTTOMBAR,
        backgroundColor: 'rgba(62, 62, 62, 1)',
        isExpress: isExpressMode(AppStore.getState().cart.currentCart),
      },
      { navigation: 'ProductListings' },
      undefined,
      undefined,
      leadsToCart ? I18n.t('numberStep.goToCart') : undefined,
    );
  if (quantity === 0) return void show(I18n.t(inCart ? 'numberStep.itemsDeleted' : 'numberStep.removedFromCart'));
  if (inCart) return;
  const isFromSheet = uxcamEventLabel === 'redemption_cart_bottom_sheet';
  if (isFromSheet || (redemptionItem && uxcamEventLabel === 'redemption_cart'))
    show(<Offer text={I18n.t('cart.redemptionAddedToCart')} />, false);
  else if (redemptionItem) show(<Offer text={I18n.t('redemption.goToCart')} />, false, true);
  else if (!isAdditionalCart)
    show(
      I18n.t('numberStep.addedToCart'),
      toastBottom || isLast || ['wishList', 'buyItAgain'].includes(comeFrom),
      true,
    );
}

const Offer = ({ text }: { text: string }) => (
  <Text numberOfLines={2} style={styles.text}>
    {text}
  </Text>
);

const styles = StyleSheet.create({ text: { ...font('Roboto-Medium'), fontSize: 14, color: Colors.white } });
