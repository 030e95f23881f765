import { I18n } from '@/i18n';
import type { BuConfig } from '@/services/base/records';
import type { Product } from '@/services/product/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { offerText } from '@/utils/money';
import { getMarksByArr } from './marks';

type MultiBuy = NonNullable<Product['zuduFirstMultiBuyDatas']>[number];

/** What it costs without any offer. */
export const getPDPMarkDownPriceValue = ({ zuduPrice, price, priceData }: Product = {}) =>
  zuduPrice?.value ?? price?.value ?? priceData?.value ?? 0;

/** What the flash sale asks, unless it has run out. It is for home delivery only. */
export const flashSalePriceOf = ({ flashSalePrice }: Product, isCollected: boolean) =>
  isCollected || flashSalePrice?.remainingQuota === 0 ? undefined : flashSalePrice?.flashSalePriceData;

export const isMarkDownPrice = ({ zuduPrice, zuduMarkDownPrice }: Product) =>
  Boolean(zuduPrice && zuduMarkDownPrice) && zuduPrice?.value !== zuduMarkDownPrice?.value;

/** What several pieces cost together, "$44.90 / 2 pcs". */
export const multiBuyText = ({ totalDiscountedPrice: price, quantity }: MultiBuy = {}) =>
  price?.value && quantity ? `${offerText(price.value)} / ${quantity} ${I18n.t('goodsCard.unitOfPromotion')}` : '';

/** The offer that a card names under its picture. */
export function getProductImgBottomTagText({ zuduFirstMultiBuyDatas, topPromotion, promotionFirstTag }: Product) {
  const [multiBuy] = zuduFirstMultiBuyDatas ?? [];
  return (multiBuy ? multiBuyText(multiBuy) || topPromotion?.badge?.description : promotionFirstTag) || '';
}

const DONATED = 'zuduIsDonateIcon';

/** The two marks that a card has room for. The one for donations shows only during a campaign. */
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
  cartEntryData(product, entryComponent.IMAGE);
