/*
 * Keeps named Sentry contexts with what the app last did: the latest server call, screen, product
 * and product list. They go through setContext, which redacts the fields first, and a new call
 * under the same name replaces the previous values. The two product functions are wrapped by
 * allInBackground, while the others run at once.
 */
import { Sentry } from '@/platform/sdk/sentry';
import { redact } from '@/utils/redact';
import { allInBackground } from '../client/allInBackground';

const setContext = (name: string, fields: Readonly<Record<string, unknown>>) => Sentry.setContext(name, redact(fields));

/** Adds the last server call to all following reports. */
export const callApiInfo = (name: string, method?: string, url?: string, acceptLanguage?: string) =>
  setContext(name, { method, url, acceptLanguage });

/**
 * Routes Home and Cart give pages as Home/Cart, and no routes give an empty text.
 */
export const getActiveRouteName = (currentRouteName: string, routes: readonly { routeName: string }[]) =>
  setContext('View Page', { currentRouteName, pages: routes.map(({ routeName }) => routeName).join('/') });

/**
 * Uses the device's local time without padding, so 09:05:02.030 reads 9:5:2:30.
 */
export function getCurrentDateTime(at = new Date()) {
  const date = [at.getFullYear(), at.getMonth() + 1, at.getDate()].join('/');
  const time = [at.getHours(), at.getMinutes(), at.getSeconds(), at.getMilliseconds()].join(':');
  return `Date(yyyy/mm/dd):${date} | Time:${time}`;
}

interface Product {
  code?: string;
  name?: string;
  igcBrandName?: string;
  url?: string;
}
interface ProductList {
  breadcrumbs?: readonly { facetCode?: string; facetValueCode?: string; facetValueName?: string }[];
  currentQuery?: { url?: string };
  pagination?: { pageSize?: number; currentPage?: number; sort?: string };
}

/** Adds the last loaded product or product list to all following reports. */
export const { productDetailInfo, productListInfo } = allInBackground({
  productDetailInfo: ({ code, name, igcBrandName, url }: Product) =>
    setContext('Product Detail Page Info', {
      productCode: code,
      productName: name,
      productBrandName: igcBrandName,
      url,
      dateTime: getCurrentDateTime(),
    }),
  productListInfo({ breadcrumbs, currentQuery, pagination }: ProductList) {
    // Without a category among the filters, the ID and name are set to null.
    const category = breadcrumbs?.find(({ facetCode }) => facetCode === 'category');
    setContext('Product List Page Info', {
      id: category?.facetValueCode ?? null,
      name: category?.facetValueName ?? null,
      url: currentQuery?.url,
      pageSize: pagination?.pageSize,
      currentPage: pagination?.currentPage,
      sort: pagination?.sort,
      dateTime: getCurrentDateTime(),
    });
  },
});
