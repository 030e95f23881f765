import type { BuConfig } from '@/services/base/records';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import type { ExclusiveProducts } from '@/services/product/searchRecords';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { stripBpPrefix } from '@/utils/cart/ids';
import { SortType } from '@/utils/listing/SortType';

/** As many as fit into a tile. */
const PAGE_SIZE = 4;

type Code = string | null | undefined;
export const normalizeCode = (code?: Code) => stripBpPrefix((code ?? '').trim());
/** Codes arrive as a list, or as one comma-separated string. */
export const toCodeArray = <One>(codes: string | readonly One[] | null = []): readonly (string | One)[] =>
  typeof codes === 'string' ? codes.split(',') : (codes ?? []);
export const uniqueCodes = (codes: readonly Code[]) => [...new Set(codes.map(normalizeCode))].filter(Boolean);

/** Where the products have to be in stock. */
export interface Stock {
  stockDeliveryMode: string;
  storeNumber?: string;
}

const search = async (request: object, { stockDeliveryMode, storeNumber }: Stock) => {
  const stockParams = { stockDeliveryMode, ...(storeNumber && { storeNumber }) };
  const answer = await ProductApi.searchProductList({ pageSize: PAGE_SIZE, ...request, ...stockParams });
  return (normalizeSearchResult(answer).products ?? []).slice(0, PAGE_SIZE);
};

/** Up to four of these products, in the order of `codes`. If there are more, the server chooses. */
export async function searchProductsByCodes(codes: readonly string[], filterOOS: boolean, stock: Stock) {
  if (codes.length === 0) return [];
  const products = await search(
    { currentPage: 0, query: codes.join(' '), fields: 'FULL', ignoreSort: true, filterOOS, sort: 'productCode' },
    stock,
  );
  const byCode = new Map(products.map((product) => [normalizeCode(product.code), product]));
  return codes.flatMap((code): Product[] => {
    const product = byCode.get(normalizeCode(code));
    return product ? [product] : [];
  });
}

export const getNewInProducts = async (stock: Stock) =>
  search(
    {
      fields: 'PRODUCT_CAROUSEL',
      query: ':bestSeller:allCategories:newIn',
      sort: 'new',
      filterOOS: true,
      ignoreSort: false,
      productCodeOnly: false,
      curr: 'HKD',
    },
    stock,
  );

export const getBrandProducts = async (brand: string, stock: Stock) =>
  search(
    {
      currentPage: 0,
      query: `:bestSeller:productBrandCode:${brand}`,
      sort: SortType.Popularity,
      curr: 'HKD',
      fields: 'FULL',
      filterOOS: true,
    },
    stock,
  );

type Chosen = NonNullable<ExclusiveProducts['products']>[number];
const codeOf = (product: Chosen) =>
  typeof product === 'string' ? product : product?.base_product || product?.productCode || product?.code;

/** The codes of the products that the recommendation service has chosen for a member. */
export async function getExclusiveProductCodes(buConfig: BuConfig | undefined, memberNumber: string) {
  if (!memberNumber) return [];
  const answer = await ProductApi.getExclusiveProducts({ buConfig, memberNumber });
  const { recommends, products = [] } = answer ?? {};
  return uniqueCodes([...toCodeArray(recommends), ...products].map(codeOf));
}
