import type {
  CmsComponent,
  CmsSlot,
  DeliveryMethods,
  MultiBuy,
  Promotions,
  RedemptionList,
  ReviewPage,
  VirtualProductTerms,
} from '@/services/product/pageRecords';
import type { Product, ProductSearchResult, StockStatus } from '@/services/product/records';
import type { FlagshipStore, FlashSaleDetail, HashTags } from '@/services/promotions/records';
import type { ReportListView } from './reports';

/** The data of a product's page, besides the product itself. Each field is undefined until it has loaded. */
export interface ProductPageData {
  /** The shop has no such product. */
  isUnknown?: boolean;
  /** The stock at the cart's destination. */
  stock?: StockStatus;
  /** Empty if the product is in no flash sale. */
  flashSale?: FlashSaleDetail;
  /** The earliest delivery slot, or why there is none. */
  deliverySlot?: string;
  deliveryMethods?: DeliveryMethods;
  /** The editors' texts about each delivery method, by its code. */
  deliveryModes?: Readonly<Record<string, CmsComponent>>;
  /** The warnings that the law requires for products for adults. */
  ageWarnings?: readonly CmsSlot[];
  promotions?: Promotions;
  multiBuy?: MultiBuy;
  /** Products that are sold at a special price together with this one. */
  redemption?: RedemptionList;
  terms?: readonly VirtualProductTerms[];
  reviews?: ReviewPage;
  /** The brand's own store within the shop, if there is one. */
  flagshipStore?: FlagshipStore;
  category?: { code: string; name?: string };
  hashTags?: HashTags;
  sameBrand?: ProductSearchResult;
  related?: ProductSearchResult;
  boughtTogether?: ProductSearchResult;
  comboSet?: readonly Product[];
  similar?: readonly Product[];
}

/** Returns a function that accepts a fact when it arrives. Facts that arrive too late are dropped. */
export type ReceiveData = <Name extends keyof ProductPageData>(name: Name) => (fact: ProductPageData[Name]) => void;

export interface Asking {
  itemCode: string;
  isExpress: boolean;
  receive: ReceiveData;
  reportListView: ReportListView;
}
