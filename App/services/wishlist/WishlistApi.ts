/*
 * Builds and sends the requests for wishlists, back-in-stock alerts and earlier purchases. Paths
 * go through `wishlistUrl` and most variable query values through `queryOf`, while the settings of
 * a call travel as `$config` within its params. Calls with `newApi: true` are typed as an
 * `ApiResult` around the data, and the others, such as those through `send`, as the bare answer.
 * Nothing is stored here, so callers update their own lists after a change.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { counted } from '@/services/cart/linesApi';
import { MemberClient } from '@/services/http/clients';
import type { ApiError, ApiResult, CallOptions, HybrisError } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import type { Product, ProductSearchResult } from '@/services/product/records';
import { SearchClient } from '@/services/product/searchClient';
import { stripBpPrefix } from '@/utils/cart/ids';
import type {
  BuyItAgainQuery,
  NotifyMePage,
  NotifyMeQuery,
  ProductsForWishlist,
  SharedWishlist,
  WishlistSearchResult,
  WishlistInfo,
  WishlistPage,
  WishlistPageQuery,
  WishlistSearch,
} from './records';

/** Codes may come from a link, so each is encoded as one path segment. */
const wishlistUrl = (...parts: readonly string[]) => buildPath(EnvConfig.HybrisK7Schema, ...parts);
/**
 * Encodes the values but not the names, so names must be plain literals. For example, `{
 * wishlistName: 'a&b' }` becomes `?wishlistName=a%26b`.
 */
const queryOf = (fields: Readonly<Record<string, string>>) =>
  `?${Object.entries(fields)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')}`;
/**
 * Creating and deleting an alert share this URL, so both must name the same product code and
 * notification type to mean the same alert.
 */
const interestsUrl = (userId: string, productCode: string) =>
  wishlistUrl('users', userId, 'productinterests') + queryOf({ productCode, notificationType: 'BACK_IN_STOCK' });

const options = ($config: CallOptions) => ({ params: { $config } });
/**
 * The settings, including any `data`, go into the second argument and the HTTP method into the
 * third. `newApi` is not set here, so `T` describes the whole answer and not the content of an
 * `ApiResult`.
 */
async function send<T>(method: 'post' | 'put' | 'patch', url: string, config: CallOptions) {
  return MemberClient.json<T>(url, options(config), { method });
}

/** Wishlists and back-in-stock alerts. */
export const WishlistApi = {
  // Asks for the lists by ascending creation time and without their entries. The products of a
  // list are loaded page by page with `getSelectedWishListItems`.
  getWishList: async () => {
    const { data } = await MemberClient.get<ApiResult<{ wishlists?: readonly WishlistInfo[] } | ''>>(
      wishlistUrl('wishlist', 'wishlists') + '?isSkipEntry=true&sort=creationtime:asc',
      options({ newApi: true, action: '获取wishlist列表' }),
    );
    // Without a body, it is unknown which lists the member has.
    if (!data) throw { message: '' } satisfies ApiError;
    // The check above has ruled out the empty string, so callers get an object, although its
    // `wishlists` may still be undefined.
    return { data };
  },
  /** Creates the default list if the member does not have it yet. */
  getDefaultWishList: () =>
    MemberClient.get<ApiResult<WishlistInfo | undefined>>(
      wishlistUrl('wishlist') + '?curr=HKD',
      options({ newApi: true, action: '获取wishlist列表' }),
    ),
  // The name is free text from the member and is sent in the query, so it has to pass through
  // `queryOf`.
  createWishlist: async (name: string) =>
    send<WishlistInfo>('post', wishlistUrl('wishlist') + queryOf({ wishlistName: name }), { action: 'createWishlist' }),
  // The code is needed twice: the path selects the list, and the body repeats it next to the new
  // name.
  renameWishlist: async (name: string, code: string) =>
    send('patch', wishlistUrl('wishlist', code), { data: { code, name } }),
  deleteWishlist: (code: string) =>
    MemberClient.delete<ApiResult<unknown>>(
      wishlistUrl('wishlist', code),
      options({ newApi: true, action: '删除wishlist' }),
    ),
  /** One page of a list's products. Page numbers start at 0. */
  getSelectedWishListItems: ({ wishlistCode, page, pageSize }: WishlistPageQuery) =>
    MemberClient.get<ApiResult<WishlistPage | undefined>>(
      wishlistUrl('wishlist', wishlistCode, String(page), String(pageSize)) + '?fields=FULL',
      options({ newApi: true, action: '获取wishlist选中列表' }),
    ),
  /** Searches the products of one list. */
  getWishlistDetailsWithQuery: ({ wishlistId, page, pageSize, query = '', fields, sort = '' }: WishlistSearch) =>
    MemberClient.get<ApiResult<WishlistSearchResult | undefined>>(
      wishlistUrl('wishlist', 's', wishlistId, String(page), String(pageSize)) + queryOf({ q: query, fields, sort }),
      options({ newApi: true, action: 'getWishlistDetailsWithQuery' }),
    ),
  // The codes are in the path and are also sent as params, beside `$config`.
  removeItemFromWishlist: (entry: { wishlistCode: string; productCode: string }) =>
    MemberClient.delete<ApiResult<unknown>>(wishlistUrl('wishlist', entry.wishlistCode, 'entries', entry.productCode), {
      params: { ...entry, $config: { newApi: true, action: '从wishlist删除所选商品' } },
    }),
  /** Creates a token that lets anybody open the list. */
  createShareWishList: async (code: string) =>
    send<{ code?: string }>('put', wishlistUrl('wishlist', code, 'createSharedWishlist'), {
      action: 'share wishlist Id',
    }),
  // The answer can carry `errors`, so callers should look at them even when the promise resolves.
  addItemToWishlist: ({ wishlistCode, productCode }: { wishlistCode: string; productCode: string }) =>
    MemberClient.json<ApiResult<{ errors?: readonly HybrisError[]; product?: Product } | undefined>>(
      wishlistUrl('wishlist', wishlistCode, 'entries', productCode),
      options({ newApi: true, action: '新增wishlist' }),
      { method: 'post' },
    ),
  /** Moves products to another list. A single product has its own endpoint. */
  moveToWishlist: async (
    oriWishListId: string,
    newWishListId: string,
    productCodes: string | readonly string[],
    isRemoveEntries?: boolean,
  ) =>
    typeof productCodes === 'string'
      ? send('patch', wishlistUrl('wishlist', oriWishListId, newWishListId, stripBpPrefix(productCodes)), { data: {} })
      : send('patch', wishlistUrl('wishlist', oriWishListId, newWishListId), {
          data: { oriWishListId, newWishListId, isRemoveEntries, productCodes },
        }),

  // Takes the code from a share link instead of the list's own code. The answer is the list
  // itself, without the `ApiResult` that `getSelectedWishListItems` returns.
  getShareWishList: async (shareId: string, page: number, pageSize: number) =>
    MemberClient.json<SharedWishlist>(
      wishlistUrl('wishlist', 'share', shareId, String(page), String(pageSize)) + '?fields=FULL',
      options({ action: 'get share wishlist Id' }),
      { method: 'get' },
    ),
  // The body repeats the three IDs of the path. The order of the path matters: the list after
  // `shareList` is the source, and the one after `toWishList` is the target.
  shareCartMoveToWishlist: async (cartId: string, oriWishListId: string, newWishListId: string) =>
    send(
      'post',
      wishlistUrl('users', 'current', 'carts', cartId, 'shareList', oriWishListId, 'toWishList', newWishListId) +
        queryOf({ lang: 'zh_HK', curr: 'HKD' }),
      { data: { cartId, oriWishListId, newWishListId } },
    ),
  ...counted({
    /** With `isRemoveEntries`, the products are also removed from the cart. */
    addProductsToWishlist: async (
      userId: string,
      cartId: string,
      { wishlistCode, productCodeList }: ProductsForWishlist,
    ) =>
      send('post', wishlistUrl('wishlist', 'users', userId, 'carts', cartId, 'add', 'to', wishlistCode), {
        data: { ...productCodeList },
      }),
    // `isRemove=false` is fixed, so the request asks for the products to stay in the wishlist when
    // they are added to the cart.
    addWishlistEntriesToCart: async (cartId: string, wishlistCode: string) =>
      send(
        'put',
        wishlistUrl('wishlist', 'users', 'current', 'carts', cartId, 'add', 'from', wishlistCode) + '?isRemove=false',
        {
          action: 'addWishlistEntriesToCart',
        },
      ),
  }),

  /** The member's back-in-stock alerts. */
  getNotifyMe: ({ userId, queryParam = {} }: { userId: string; queryParam?: NotifyMeQuery }) => {
    // A limit or page size of 0 is left out like a missing one, but page 0 is the first page and
    // must be sent. So `{ currentPage: 0, pageSize: 0 }` sends just `currentPage`.
    const { maxNoOfProducts, currentPage, pageSize } = queryParam;
    return MemberClient.get<ApiResult<NotifyMePage | undefined>>(wishlistUrl('users', userId, 'productinterests'), {
      params: {
        fields: 'ASIA_DEFAULT',
        sort: 'stockLevelStatus',
        ...(maxNoOfProducts && { maxNoOfProducts }),
        ...(currentPage !== undefined && { currentPage }),
        ...(pageSize && { pageSize }),
        $config: { newApi: true, action: '获取notifyme列表' },
      },
    });
  },
  /** Creates a back-in-stock alert. */
  createProductInterest: async (userId: string, productCode: string) =>
    send('post', interestsUrl(userId, productCode), { action: 'createProductInterest' }),
  removeItemFromProductInterest: async ({ userId, productCode }: { userId: string; productCode: string }) =>
    MemberClient.delete<ApiResult<unknown>>(
      interestsUrl(userId, productCode),
      options({ newApi: true, action: 'delete from notify me' }),
    ),

  /** The member's most recent purchases. */
  getBuyItAgain: (userId: string) =>
    MemberClient.get<ApiResult<ProductSearchResult | undefined>>(
      wishlistUrl('users', userId, 'buyItAgain'),
      options({ newApi: true, action: '获取buyItAgain列表' }),
    ),
  /** All products that the member has bought. Page numbers start at 0. */
  getBuyItAgainList: ({ isFilter: _, ...params }: BuyItAgainQuery) => {
    // Removes all colons at the end, then shortens two at the start to one. For example,
    // `::recentPurchased:` becomes `:recentPurchased`, and a text of colons alone becomes empty. A
    // missing text stays undefined.
    const [query, sort] = [params.query, params.sort].map((text) => text?.replace(/:+$/, '').replace(/^::/, ':'));
    // `query` and `sort` must follow the spread, or the raw texts would replace the cleaned ones.
    // The sort `recentPurchased` is expressed by sending no sort. `isFilter` was taken out above,
    // because it concerns the app and not the server.
    return SearchClient.get<ApiResult<ProductSearchResult>>(wishlistUrl('users', 'current', 'buyItAgain'), {
      params: {
        ...params,
        query,
        sort: sort === 'recentPurchased' ? undefined : sort,
        fields: 'FULL',
        $config: { newApi: true, isPublic: false, action: 'get BuyItAgainList' },
      },
    });
  },
};
