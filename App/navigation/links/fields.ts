import type { ProductDetailParams, ProductListingParams, RouteParams } from '../params';

/** The params of the screens that receive all fields of a link. */
type Taken = ProductListingParams & ProductDetailParams & RouteParams['PromotionBrand'];

const text = (value: string) => value;
const yes = (value: string) => value === 'true';
const list = (value: string) => value.split(',');
/** Names, images and records are loaded from the server, so that a crafted link can't display arbitrary content. */
const ours = () => undefined;

/** Parses each field of a link, whose values are always strings. */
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

/** Converts the fields of an external link into the params of its screen. Unknown fields do no harm. */
export const parseLinkFields = (pairs: Readonly<Record<string, string | undefined>>) =>
  Object.fromEntries(
    Object.entries(pairs).map(([name, value = '']) => {
      const read = Object.hasOwn(readers, name) ? readers[name as keyof Taken] : text;
      return [name, read(value)];
    }),
  );
