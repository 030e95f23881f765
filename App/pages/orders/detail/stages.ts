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

/** How far an order is on its way to the shopper. It agrees with the badge; `over` is one that never came. */
export const stageOf = (status = ''): Stage => stages[status] ?? 'preparing';
