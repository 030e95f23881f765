/*
 * Loads product lists in two ways, along with the texts for them. Categories, brands and topics
 * are searched through `SearchClient` with the id in the path, while best sellers, new arrivals
 * and a promotion's goods go through `PublicClient.json` with their fields in `$config.data`.
 * `transferData` renames filters in place, so each method hands it a fresh object and the caller's
 * request stays unchanged.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import type { ProductSearchResult } from '@/services/product/records';
import { SearchClient } from '@/services/product/searchClient';
import type { BundleInfo, ProductPage, PromotionInfo, TopicInfo } from './records';
import { transferData } from './transferData';

type Request = Readonly<Record<string, unknown>>;
type TopicList = ProductSearchResult & { categoryHierarchyData?: { name?: string } };

const callConfig = (action: string) => ({ $config: { action } });

/** Products of a category, a brand or a topic. */
const search = async (id: string, action: string, params: Request) =>
  SearchClient.get<ApiResult<TopicList>>(buildPath(`${EnvConfig.HybrisSchema}/products`, id), {
    params: { ...params, $config: { newApi: true, action } },
  });

const post = async (path: string, action: string, data: Request) =>
  PublicClient.json<ProductPage>(path, { params: { $config: { action, data } } });

const ITEMS = '/item/v1.0.0/app/items';
const PROMOTIONS = '/item/v1.0.0/app/promos';
const listOf = (isNew: boolean) => `${ITEMS}/${isNew ? 'newlines' : 'best_seller'}`;

/** Product lists that the shop's staff maintain, and the texts above them. */
export const lists = {
  // With `productRanking`, the remaining fields in `more` are dropped. Otherwise they are sent,
  // but `query` comes after them and can't be overridden. For example, `{ id, brand: 'x' }` sends
  // `brand` "x", `query` ":bestSeller", `type` "Cat" and `currentPage` 0.
  getGoodsSpecial: ({ id, productRanking, type = 'Cat', ...more }: Request & { id: string; type?: string }) =>
    search(id, 'Get Special Goods', {
      ...(productRanking
        ? { query: ':lmtProductRanking:isInStock:true', sort: 'lmtProductRanking' }
        : { ...more, query: ':bestSeller' }),
      type,
      currentPage: 0,
    }),
  // `totalCount` is removed so that it isn't sent. A `type` in the request overrides "brand",
  // because it is spread later.
  getTopicDetail: ({ topicId, totalCount: _, ...more }: Request & { topicId: string; totalCount?: number }) =>
    search(topicId, 'Get Topic Detail', { type: 'brand', ...transferData(more) }),
  getTopicList: ({ id, ...more }: Request & { id: string }) => search(id, 'Get Topic List', transferData(more)),

  /** "bestSellers" or "newArrivals" */
  getGoodsPromotion: (key: string) =>
    post(listOf(key === 'newArrivals'), 'Get Promotion Goods', { pageSize: 20, pageNo: 1 }),
  // Expects "New Arrivals", whereas `getGoodsPromotion` expects "newArrivals". Any other value
  // selects the best sellers in both.
  getPromotionGoods: ({ promotionType, ...more }: Request & { promotionType?: string }) =>
    post(listOf(promotionType === 'New Arrivals'), 'Get Promotion Goods', transferData(more)),

  getPlpInfo: async (promoId: string) =>
    PublicClient.get<{ success?: boolean; data?: PromotionInfo }>(buildPath(PROMOTIONS, promoId), {
      params: callConfig('Get Promotion'),
    }),
  // The copy protects the caller's object from the renaming. `promoId` is used in the path and
  // also stays in the data.
  getPlpGoods: async (request: Request & { promoId: string }) =>
    post(buildPath(PROMOTIONS, request.promoId, 'item_list'), 'Get Goods of Promotion', transferData({ ...request })),
  getTopicInfo: async (topicId: string) =>
    PublicClient.get<{ success?: boolean; data?: TopicInfo }>(buildPath('/item_topic', topicId), {
      params: callConfig('Get Topic'),
    }),
  getBundleInfo: async () =>
    PublicClient.get<{ success?: boolean; data?: BundleInfo }>('/mtool/v1.0.0/app/bundles', {
      params: callConfig('Get Bundles'),
    }),
};
