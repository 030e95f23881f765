import type { Breadcrumb } from '@/services/product/pageRecords';
import type { Product } from '@/services/product/records';

// Product data comes from several systems, which use different names for the same fields.

export const getPDPCode = (product?: Product) => product?.code ?? product?.productCode ?? '';
export const getPDPProductName = (product?: Product) => product?.name ?? product?.productName ?? '';

export const getProductBrandName = ({ masterBrand, brandName }: Product = {}) =>
  masterBrand?.name || masterBrand?.category?.name || brandName || '';
export { getProductBrandName as getPDPBrandName };
/** The product's name with its brand. */
export const getFullProductName = (product: Product) =>
  `${getProductBrandName(product)} ${getPDPProductName(product)}`.trim();

/** The full name with the size, for labels that have to tell the sizes of a product apart. */
export const getProductLabel = (product: Product) =>
  [getFullProductName(product), product.contentSizeUnit].filter(Boolean).join(' ');

/** The names of a product's categories, cut to the maximum length for analytics. */
export const getCategoryName = ({ categories }: Product = {}) =>
  (categories?.flatMap(({ name }) => name || []) ?? []).join('|').slice(0, 100);

/** The codes at the end of the URLs. */
export const getPDPBreadcrumbCodes = (breadcrumbs?: readonly Breadcrumb[] | null) =>
  breadcrumbs?.map(({ url = '' }) => url.slice(url.lastIndexOf('/') + 1)) ?? [];

const isCategory = ({ url }: Breadcrumb) => url?.split('/').some((part) => part === 'c' || part === 'lc');
/** The names of those breadcrumbs that are categories. */
export const getTaxonomy = (breadcrumbs?: readonly Breadcrumb[] | null) =>
  breadcrumbs?.filter(isCategory).flatMap(({ name }) => name || []) ?? [];
