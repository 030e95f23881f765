import { ProperStatus } from '@/utils/orders/OrderStatusModel';

type Stage = 'preparing' | 'underWay' | 'done' | 'over';

const stages: Readonly<Record<string, Stage | undefined>> = {
  [ProperStatus.Delivering]: 'underWay',
  [ProperStatus.ReadyForPickUp]: 'underWay',
  [ProperStatus.Completed]: 'done',
  [ProperStatus.Collected]: 'done',
  [ProperStatus.Delivered]: 'done',
  [ProperStatus.Cancelled]: 'over',
  [ProperStatus.Failed]: 'over',
  [ProperStatus.NoShow]: 'over',
};

/** The delivery stage of an order, consistent with its status badge. `over`: cancelled, failed or never picked up. */
export const deliveryStageOf = (status = ''): Stage => stages[status] ?? 'preparing';
