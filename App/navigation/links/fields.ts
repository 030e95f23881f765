import type { ProductDetailParams, ProductListingParams, RouteParams } from '../params';

/** What the screens take that are told all that a link says. */
type Taken = ProductListingParams & ProductDetailParams & RouteParams['PromotionBrand'];

const text = (value: string) => value;
const yes = (value: string) => value === 'true';
const list = (value: string) => value.split(',');
/** Names, pictures and records come from the shop: a link must not put words into its mouth. */
const ours = () => undefined;

/** What each field is made of what a link says, which is always a text. */
const readers: Readonly<Record<keyof Taken, (value: string) => unknown>> = {
  brandCode: text,
  categoryCode: text,
  code: text,
  comeFrom: text,
  filterType: text,
  item_list_id: text,
  item_list_name: text,
  itemCode: text,
  originalPathValue: text,
  previous_page: text,
  searchType: text,
  storeNumber: text,
  uxcamEventLabel: text,

  ignoreSort: yes,
  isBundlePDP: yes,
  isExclusive: yes,
  isRedemption: yes,
  ranking: yes,

  productCodes: list,

  baseProductData: ours,
  configJson: ours,
  hotBrands: ours,
  iconUrl: ours,
  isBypassGetCategories: ours,
  isExpressDelivery: ours,
  itemIndex: ours,
  itemListData: ours,
  level: ours,
  name: ours,
  nexoReferrerData: ours,
  noAnimation: ours,
  promotionData: ours,
  promotionTitle: ours,
  promotionViewHeight: ours,
  redemptionProductList: ours,
  vantroParams: ours,
  zuduRedemptionsItem: ours,
};

/** The fields that a link from outside gives to its screen. What no screen knows does no harm. */
export const fieldsOfLink = (pairs: Readonly<Record<string, string | undefined>>) =>
  Object.fromEntries(
    Object.entries(pairs).map(([name, value = '']) => {
      const read = Object.hasOwn(readers, name) ? readers[name as keyof Taken] : text;
      return [name, read(value)];
    }),
  );
