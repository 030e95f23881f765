import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { usePagedList } from '@/components/kit/usePagedList';
import { FeatureFlags } from '@/config/FeatureFlags';
import { OrderApi } from '@/services/orders/OrderApi';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';

const PAGE = 10;
const WAYS = ['HOME', 'PICKUP_IN_STORE', 'PICKUP_EXPRESS', 'PICKUP_MIXED'];

/** The member's orders, the newest first, and all that is known of the latest one. */
export function useOrderHistory() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const deliveryModeType = [...WAYS, ...(FeatureFlags.enableCustomerFeedback() ? ['HOME_EXPRESS'] : [])].join(',');
  const list = usePagedList<Order, number>({
    key: `${lang} ${deliveryModeType}`,
    idOf: ({ code }) => code,
    load: (currentPage = 0, end) =>
      void OrderApi.getOrderHistoryList({ currentPage, pageSize: PAGE, fields: 'FULL', deliveryModeType }).then(
        ({ data }) => {
          if (!data?.orders) return end();
          const pages = data.pagination?.totalPages ?? data.numOfPages ?? 0;
          end({ items: data.orders, next: currentPage + 1 < pages ? currentPage + 1 : undefined });
        },
        () => end(),
      ),
  });
  const { refresh } = list;
  useEffect(refresh, [refresh]);
  const recent = useAnswer({
    key: lang ?? '',
    ask: () => OrderApi.getRecentOrder({ fields: 'FULL', lang: lang === 'ZT' ? 'zh_hk' : 'en_hk', curr: 'HKD' }),
  });
  return { ...list, recentOrder: recent.answer?.data };
}
