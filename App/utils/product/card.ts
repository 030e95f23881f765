import { I18n } from '@/i18n';
import type { BuConfig } from '@/services/base/records';
import type { Product } from '@/services/product/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { formatAmount } from '@/utils/money';
import { getMarksByArr } from './marks';

type MultiBuy = NonNullable<Product['zuduFirstMultiBuyDatas']>[number];

/** The price without any offer. */
export const getPDPMarkDownPriceValue = ({ zuduPrice, price, priceData }: Product = {}) =>
  zuduPrice?.value ?? price?.value ?? priceData?.value ?? 0;

/** The flash sale price, unless the sale is sold out. It only applies to home delivery. */
export const flashSalePriceOf = ({ flashSalePrice }: Product, isCollected: boolean) =>
  isCollected || flashSalePrice?.remainingQuota === 0 ? undefined : flashSalePrice?.flashSalePriceData;

export const isMarkDownPrice = ({ zuduPrice, zuduMarkDownPrice }: Product) =>
  Boolean(zuduPrice && zuduMarkDownPrice) && zuduPrice?.value !== zuduMarkDownPrice?.value;
/** The reduced price. Products that are not reduced can have one as well, which equals their regular price. */
export const markDownPriceOf = (product: Product) => (isMarkDownPrice(product) ? product.zuduMarkDownPrice : undefined);

/** The price of several items together, such as "$44.90 / 2 pcs". */
export const multiBuyText = ({ totalDiscountedPrice: price, quantity }: MultiBuy = {}) =>
  price?.value && quantity ? `${formatAmount(price.value)} / ${quantity} ${I18n.t('goodsCard.unitOfPromotion')}` : '';

/** The offer below the image of a product card. */
export function getProductImgBottomTagText({ zuduFirstMultiBuyDatas, topPromotion, promotionFirstTag }: Product) {
  const [multiBuy] = zuduFirstMultiBuyDatas ?? [];
  return (multiBuy ? multiBuyText(multiBuy) || topPromotion?.badge?.description : promotionFirstTag) || '';
}

const DONATED = 'zuduIsDonateIcon';

/** The two badges that a card has room for. The one for donations is only shown during a campaign. */
export function getProductBadgeArr(
  flags: readonly string[] | null | undefined,
  currentCampaign?: { valid?: unknown },
  buConfig?: BuConfig,
) {
  const isDonating = currentCampaign?.valid === true && buConfig?.MEAL_BANK?.IS_MEAL_BANK_ENABLED === true;
  return getMarksByArr(flags?.filter((flag) => isDonating || flag !== DONATED)).slice(0, 2);
}

export const getRegularProductFrontImageSource = (product?: Product) =>
  product?.regularProductFrontImages?.find(({ format }) => format === 'product')?.url ||
  cartEntryData(product, entryComponent.IMAGE) ||
  // The images of some lists have no format.
  product?.images?.[0]?.url;
