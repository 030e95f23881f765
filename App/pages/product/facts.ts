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

/** What the shop tells of a product beside the product itself. Each fact is missing until it has come. */
export interface Facts {
  /** The shop has no such product. */
  isUnknown?: boolean;
  /** The stock at the cart's destination. */
  stock?: StockStatus;
  /** Empty when the product takes part in no flash sale. */
  flashSale?: FlashSaleDetail;
  /** The first slot in which it can be delivered, or why there is none. */
  deliverySlot?: string;
  deliveryMethods?: DeliveryMethods;
  /** What the shop's staff write of each delivery method, by its code. */
  deliveryModes?: Readonly<Record<string, CmsComponent>>;
  /** What the law asks for beside things for adults. */
  ageWarnings?: readonly CmsSlot[];
  promotions?: Promotions;
  multiBuy?: MultiBuy;
  /** What is sold at a special price together with the product. */
  redemption?: RedemptionList;
  terms?: readonly VirtualProductTerms[];
  reviews?: ReviewPage;
  /** The store that its maker has within the shop, if there is one. */
  flagshipStore?: FlagshipStore;
  /** The category that it is in. */
  category?: { code: string; name?: string };
  hashTags?: HashTags;
  sameBrand?: ProductSearchResult;
  related?: ProductSearchResult;
  boughtTogether?: ProductSearchResult;
  comboSet?: readonly Product[];
  similar?: readonly Product[];
}

/** Returns a function that accepts a fact when it arrives. Facts that arrive too late are dropped. */
export type Tell = <Name extends keyof Facts>(name: Name) => (fact: Facts[Name]) => void;
