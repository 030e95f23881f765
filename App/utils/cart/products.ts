import { EnvConfig } from '@/config/EnvConfig';
import type { CartEntry, CartProduct, CartWsDTO } from '@/services/cart/records';
import { stripBpPrefix } from './ids';

export const entryComponent = {
  Code: 'code',
  IMAGE: 'image',
  ORGINAL_PRICE: 'orginaprice',
  PROMOTION_PRICE: 'promotionprice',
  MEMBER_PRICE: 'memberprice',
  FINAL_PRICE: 'finalprice',
  PRODUCT_NAME: 'name',
  IS_LOWSTOCK: 'lowInStock',
  IS_OUTOFSTOCK: 'outOfStock',
  SIZE: 'contentSizeUnit',
  STOCK_LEVEL: 'stockLevel',
  MAX_ORDER_QUANTITY: 'maxOrderQuantity',
  PROMOTION: 'promotionFirstTag',
} as const;

/** The URL of an image; a path gets the shop's media host. */
export const mediaUrl = (url?: string) => (!url || url.includes('http') ? url : EnvConfig.HYBRIS_K7_MEDIA_URL + url);

/** How each field is read from a product. */
const readers = {
  code: ({ code }: CartProduct) => code,
  image: ({ images, imageMap }: CartProduct) =>
    mediaUrl(
      images?.find(({ format }) => format === 'product')?.url ??
        imageMap?.find(({ key }) => key === 'product')?.value?.url,
    ),
  orginaprice: ({ zuduPrice }: CartProduct) => zuduPrice?.value,
  promotionprice: ({ zuduMarkDownPrice }: CartProduct) => zuduMarkDownPrice?.value,
  memberprice: ({ zuduMarkDownMemPrice }: CartProduct) => zuduMarkDownMemPrice,
  finalprice: ({ zuduMarkDownPrice, zuduPrice }: CartProduct) => zuduMarkDownPrice?.value || zuduPrice?.value,
  name: ({ masterBrand, name, zuduProductName }: CartProduct) =>
    masterBrand?.name ? `${masterBrand.name} ${name ?? ''}` : zuduProductName || name || '',
  lowInStock: ({ stock }: CartProduct) => ['lowInStock', 'lowStock'].includes(stock?.stockLevelStatus ?? ''),
  outOfStock: ({ stock, maxOrderQuantity }: CartProduct) =>
    stock?.stockLevelStatus === 'outOfStock' || stock?.stockLevel === 0 || (maxOrderQuantity ?? 1) <= 0,
  contentSizeUnit: ({ contentSizeUnit }: CartProduct) => contentSizeUnit,
  stockLevel: ({ stock }: CartProduct) => stock?.stockLevel,
  maxOrderQuantity: ({ zuduMaxOrderQuantity }: CartProduct) => zuduMaxOrderQuantity,
  promotionFirstTag: ({ promotionFirstTag }: CartProduct) => promotionFirstTag ?? '',
};
type Readers = typeof readers;

/**
 * One field of a product, by its key in `entryComponent`. Without a product it is undefined, except for the promotion
 * text, which is empty.
 */
export const cartEntryData = <Key extends keyof Readers>(product: CartProduct | null | undefined, key: Key) =>
  (product || key === 'promotionFirstTag' ? readers[key](product ?? {}) : undefined) as
    | ReturnType<Readers[Key]>
    | undefined;

/** The name without the brand. */
export const getProductName = ({ name, zuduProductName }: CartProduct = {}) => name || zuduProductName || '';

/** The full name with the size, for labels that have to tell the sizes of a product apart. */
export const getCartProductLabel = (product?: CartProduct) =>
  [cartEntryData(product, entryComponent.PRODUCT_NAME), product?.contentSizeUnit].filter(Boolean).join(' ');

/** The line of a product, by its code with or without "BP_". Free gifts that come with the order don't count. */
export const checkAlreadyInCart = (cart: CartWsDTO | undefined, code: string) =>
  cart?.entries?.find(({ product, isGwp }) => !isGwp && product?.code === stripBpPrefix(code));

/** How many of a line's items the shopper buys. The others are donated. */
export const boughtOf = ({ purchasedQuantity, quantity = 0, donationQuantity = 0 }: CartEntry = {}) =>
  purchasedQuantity ?? quantity - donationQuantity;

const codesOf = (entries: CartWsDTO['entries']) => entries?.flatMap(({ product }) => product?.code ?? []) ?? [];

/** Products that the shopper added, as opposed to those that the shop added automatically. */
export const addedToCartProductCodes = (cart?: CartWsDTO) =>
  codesOf(cart?.entries?.filter(({ userAddedQuantity = 0 }) => userAddedQuantity > 0));

/** The product whose redemption offers the cart page shows. */
export const getMinProductCode = (cart?: CartWsDTO) =>
  codesOf(cart?.entries?.filter(({ isSDD }) => isSDD === false)).toSorted((a, b) => Number(a) - Number(b))[0];
