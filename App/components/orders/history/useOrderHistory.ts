import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { usePagedList } from '@/components/kit/usePagedList';
import { OrderApi } from '@/services/orders/OrderApi';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { useNewDay } from '@/utils/resume/appState';

export const ORDERS_PAGE_SIZE = 10;

/**
 * The member's orders with one of these delivery modes (separated by commas), newest first, and the details of the
 * latest order.
 */
export function useOrderHistory(deliveryModeType: string) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const list = usePagedList<Order, number>({
    key: `${lang} ${deliveryModeType}`,
    // The platform's lists may omit `code`.
    idOf: ({ displayCode }) => displayCode,
    load: (currentPage = 0, resolve) =>
      void OrderApi.getOrderHistoryList({
        currentPage,
        pageSize: ORDERS_PAGE_SIZE,
        fields: 'FULL',
        deliveryModeType,
      }).then(
        ({ data }) => {
          if (!data) return resolve();
          const pages = data.pagination?.totalPages ?? data.numOfPages ?? 0;
          resolve({ items: data.orders, next: currentPage + 1 < pages ? currentPage + 1 : undefined });
        },
        () => resolve(),
      ),
  });
  // By then, most orders have been packed or delivered.
  useNewDay(list.refresh);
  const recent = useAnswer({
    key: lang ?? '',
    request: () => OrderApi.getRecentOrder({ fields: 'FULL', lang: lang === 'ZT' ? 'zh_hk' : 'en_hk', curr: 'HKD' }),
  });
  return { ...list, recentOrder: recent.answer?.data };
}
