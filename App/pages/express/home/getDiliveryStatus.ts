import { I18n } from '@/i18n';
import { Images } from '@/images';
import { OrderApi } from '@/services/orders/OrderApi';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';

const QUERY = { currentPage: 0, pageSize: 10, fields: 'FULL', deliveryModeType: 'HOME_EXPRESS' };

const steps = {
  [ProperStatus.Processing]: { text: 'order.deliveryStatus0', icon: Images.preparing },
  [ProperStatus.Picking]: { text: 'order.orderStatus6', icon: Images.ready_for_ship },
  [ProperStatus.Delivering]: { text: 'order.deliveryStatus3', icon: Images.delivering },
} as const;
const isOnItsWay = (status = ''): status is keyof typeof steps => status in steps;

interface Status {
  text?: string;
  icon?: typeof Images.preparing;
  // Only set for a single order.
  status?: string;
  code?: string;
}

/**
 * The status of the member's express orders that are on their way. A single one is only found if it is the newest
 * order.
 */
export async function getDiliveryStatus(): Promise<Status> {
  const orders = await OrderApi.getOrderHistoryList(QUERY).then(
    ({ data }) => data?.orders ?? [],
    () => [],
  );
  if (orders.filter(({ properStatus }) => isOnItsWay(properStatus)).length > 1)
    return { text: I18n.t('order.deliveryStatus10'), icon: Images.track_all };
  const [{ properStatus: status, trimmedOrderCode: code } = {}] = orders;
  if (!isOnItsWay(status)) return {};
  const { text, icon } = steps[status];
  return { text: I18n.t(text), icon, status, code };
}
