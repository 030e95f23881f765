import type { ProductDetailParams, ProductListingParams, RouteParams } from '../params';

/** The params of the screens that receive all fields of a link. */
type Taken = ProductListingParams & ProductDetailParams & RouteParams['PromotionBrand'];

const readText = (value: string) => value;
const readFlag = (value: string) => value === 'true';
const readList = (value: string) => value.split(',');
/** Names, images and records are loaded from the server, so that a crafted link can't display arbitrary content. */
const ignoreValue = () => undefined;

/** Parses each field of a link, whose values are always strings. */
const readers: Readonly<Record<keyof Taken, (value: string) => unknown>> = {
  brandCode: readText,
  categoryCode: readText,
  code: readText,
  comeFrom: readText,
  filterType: readText,
  item_list_id: readText,
  item_list_name: readText,
  itemCode: readText,
  originalPathValue: readText,
  previous_page: readText,
  searchType: readText,
  storeNumber: readText,
  uxcamEventLabel: readText,

  ignoreSort: readFlag,
  isExclusive: readFlag,
  isRedemption: readFlag,
  ranking: readFlag,

  productCodes: readList,

  baseProductData: ignoreValue,
  configJson: ignoreValue,
  hotBrands: ignoreValue,
  iconUrl: ignoreValue,
  isBypassGetCategories: ignoreValue,
  isExpressDelivery: ignoreValue,
  itemIndex: ignoreValue,
  itemListData: ignoreValue,
  level: ignoreValue,
  name: ignoreValue,
  nexoReferrerData: ignoreValue,
  noAnimation: ignoreValue,
  promotionData: ignoreValue,
  promotionTitle: ignoreValue,
  promotionViewHeight: ignoreValue,
  redemptionProductList: ignoreValue,
  vantroParams: ignoreValue,
  zuduRedemptionsItem: ignoreValue,
};

/** Converts the fields of an external link into the params of its screen. Unknown fields do no harm. */
export const parseLinkFields = (pairs: Readonly<Record<string, string | undefined>>) =>
  Object.fromEntries(
    Object.entries(pairs).map(([name, value = '']) => {
      const read = Object.hasOwn(readers, name) ? readers[name as keyof Taken] : readText;
      return [name, read(value)];
    }),
  );
