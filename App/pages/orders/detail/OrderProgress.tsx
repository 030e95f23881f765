import { useSelector } from 'react-redux';
import { I18n, isEnglish } from '@/i18n';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { formatDeviceTime } from '@/utils/dates/clock';
import { ProgressSteps } from './ProgressSteps';
import { deliveryStageOf } from './stages';

const STEP_BY_STAGE = { preparing: 1, underWay: 2, done: 3 } as const;

/** The progress of an order in three steps. Orders that are cancelled, failed or never picked up have none. */
export function OrderProgress({ order }: { order: Order }) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const stage = deliveryStageOf(order.properStatus);
  if (stage === 'over') return null;
  const currentStep = STEP_BY_STAGE[stage];
  const { created, arrivalDate, pickedUpDate, shippedDate, deliveryConfirmDate } = order;
  const steps = isCC(order)
    ? ([
        ['order.deliveryStatus0', created],
        ['order.deliveryStatus6', arrivalDate],
        ['order.deliveryStatus8', pickedUpDate],
      ] as const)
    : ([
        ['order.deliveryStatus0', created],
        ['order.deliveryStatus3', shippedDate],
        ['order.deliveryStatus4', deliveryConfirmDate],
      ] as const);
  const pattern = isEnglish(lang) ? 'YYYY/MM/DD' : 'YYYY年MM月DD日';
  return (
    <ProgressSteps
      reachedCount={currentStep}
      steps={steps.map(([title, date], index) => ({
        title: I18n.t(title),
        date: date && index !== currentStep ? formatDeviceTime(date, pattern) : undefined,
        isDimmed: index >= currentStep,
      }))}
    />
  );
}
