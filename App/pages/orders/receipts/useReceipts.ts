/*
 * Fetches one month's submitted physical orders a page at a time, through a paged list whose key
 * joins year, month and language. Each load merges the month's date range with the page number,
 * and resolves with the items and the next page's number, or with nothing if the request fails or
 * brings no data.
 */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { usePagedList } from '@/components/kit/usePagedList';
import { OrderApi } from '@/services/orders/OrderApi';
import type { PhysicalOrder } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { monthDateRange } from './months';

/** The member's receipts of one month. */
export function useReceipts(year: number, month: number) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const list = usePagedList<PhysicalOrder, number>({
    key: `${year}-${month} ${lang}`,
    idOf: ({ order, receiptNum }) => order ?? receiptNum,
    load(currentPage = 1, resolve) {
      const query = { ...monthDateRange(year, month), fields: 'FULL', orderStatus: 'Submitted', currentPage };
      void OrderApi.getPhysicalOrderHistoryList(query).then(
        ({ data }) => {
          if (!data) return resolve();
          const { page = currentPage, totalPages = 0 } = (data.pagination ?? {}) as {
            page?: number;
            totalPages?: number;
          };
          // Page 2 of 3 gives 3 as the next page; page 3 of 3, or an answer without pagination
          // (totalPages 0), gives undefined.
          resolve({ items: data.orderHistory, next: totalPages > page ? page + 1 : undefined });
        },
        () => resolve(),
      );
    },
  });
  const { refresh } = list;
  useEffect(refresh, [refresh]);
  return list;
}
