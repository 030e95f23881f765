/*
 * Turns the server's codes for orders and refunds into progress steps and translated labels. An
 * order code leads straight to a step through a table, except that a paid pick-up order is judged
 * by its parcel. A refund takes two stages: its kind and server state give a display text, and
 * that text then selects the step and the translation. Codes that the tables do not know give
 * undefined or an empty string, so callers have to handle both.
 */
import { I18n } from '@/i18n';

/** The order statuses that the platform sends for display. */
export const ProperStatus = {
  Processing: 'Processing',
  Delivering: 'Delivering',
  ReadyForPickUp: 'Ready For Pick Up',
  Completed: 'Completed',
  Cancelled: 'Cancelled',
  Collected: 'Collected',
  Failed: 'Failed',
  Delivered: 'Delivered',
  Picking: 'Picking',
  NoShow: 'No Show',
} as const;

/** The steps of an order's progress. Step 3 has a different name for delivery and for pick-up. */
export const DeliveryStatus = {
  Processing: 0,
  Confirmed: 1,
  Picking: 2,
  Delivering: 3,
  ReadyForPickUp: 3,
  Completed: 4,
  Cancelled: 5,
} as const;

/**
 * The undefined in the value type makes callers allow for a status that is not in the table.
 */
type Steps = Readonly<Record<string, number | undefined>>;
export const HDDeliveryStatus: Steps = {
  ON_HOLD: DeliveryStatus.Processing,
  CREATED: DeliveryStatus.Confirmed,
  ORDER_PLACED_NOTIFICATION_SENT: DeliveryStatus.Picking,
  WAITING_FOR_CAPTURE: DeliveryStatus.Delivering,
  PAYMENT_CAPTURED: DeliveryStatus.Delivering,
  COMPLETED: DeliveryStatus.Completed,
  CANCELLED: DeliveryStatus.Cancelled,
  ORDER_RECEIVED: DeliveryStatus.Processing,
};
/**
 * PAYMENT_CAPTURED has no entry here because getCnCDeliveryStatus handles it before it looks
 * anything up.
 */
const cncSteps: Steps = {
  ON_HOLD: DeliveryStatus.Processing,
  CREATED: DeliveryStatus.Processing,
  ORDER_PLACED_NOTIFICATION_SENT: DeliveryStatus.Processing,
  WAITING_FOR_CAPTURE: DeliveryStatus.Processing,
  ORDER_RECEIVED: DeliveryStatus.Processing,
  COMPLETED: DeliveryStatus.Completed,
  CANCELLED: DeliveryStatus.Cancelled,
};

/** Once a pick-up order is paid for, its progress depends on the status of its parcel. */
export function getCnCDeliveryStatus(orderStatus: string, consignmentStatus?: string) {
  if (orderStatus !== 'PAYMENT_CAPTURED') return cncSteps[orderStatus];
  // Any parcel status but SHIPPED, even a missing one, counts as ready: PAYMENT_CAPTURED without a
  // parcel gives step 3.
  return consignmentStatus === 'SHIPPED' ? DeliveryStatus.Picking : DeliveryStatus.ReadyForPickUp;
}

export const DELIVERY_MODE_CODE = {
  HomeDelivery: 'HomeDelivery',
  HD: 'HOME',
  CC: 'PickupDelivery-zuvar',
  CCE: 'PickupExpressDelivery-zuvar',
  VirtualProduct: 'VIRTUALPRODUCT',
  DaziZiror: 'DaziZiror',
  CCS: 'PickupStandardDelivery-zuvar',
} as const;
export const DELIVERY_MODE_NAME = { SelfPickUp: 'Self Pick Up', SelfPickUpZt: '自取' } as const;

export const REFUND_TYPE = {
  Replacement: 'Product Replacement',
  Refund: 'Refund',
  Compensation: 'Compensation',
  Return: 'Return Request',
} as const;

/** The platform's statuses of a refund request, in capitals, and those that the app shows. */
export const REFUND_STATUS = {
  RECEIVED: 'RECEIVED',
  REVIEWING: 'REVIEWING',
  REVIEWED: 'REVIEWED',
  APPROVAL_PENDING: 'APPROVAL_PENDING',
  APPROVING: 'APPROVING',
  APPROVED: 'APPROVED',
  WAITING_FOR_REFUND: 'WAITING_FOR_REFUND',
  REVERSING_PAYMENT: 'REVERSING_PAYMENT',
  PAYMENT_REVERSED: 'PAYMENT_REVERSED',
  PAYMENT_REVERSAL_FAILED: 'PAYMENT_REVERSAL_FAILED',
  REJECTED: 'REJECTED',
  Processing: 'Processing',
  Completed: 'Completed',
  Rejected: 'Rejected',
  Progress: 'In Progress',
  Scheduled: 'Scheduled',
} as const;

const { Processing, Completed, Rejected, Progress, Scheduled } = REFUND_STATUS;

/**
 * A state belongs in just one of these two lists. If it were in both, the later spread in
 * refundStates would win and show it as completed.
 */
const EXAMINED = ['RECEIVED', 'REVIEWING', 'REVIEWED', 'APPROVAL_PENDING', 'APPROVING'];
const REFUNDED = ['APPROVED', 'WAITING_FOR_REFUND', 'REVERSING_PAYMENT', 'PAYMENT_REVERSED'];
/**
 * `open` is the text for a request that is still undecided or unpaid. REVIEWED therefore becomes
 * "Processing" for a compensation but "In Progress" for a refund.
 */
const refundStates = (open: string): Readonly<Record<string, string | undefined>> => ({
  ...Object.fromEntries(EXAMINED.map((state) => [state, open])),
  ...Object.fromEntries(REFUNDED.map((state) => [state, Completed])),
  // The money has not been returned yet.
  PAYMENT_REVERSAL_FAILED: open,
  REJECTED: Rejected,
});
/**
 * `other` is shown for a server state that `states` does not list. A replacement that is APPROVING
 * gets an empty text this way, while an unknown state of a return request gets "Processing".
 */
const displayStates: Readonly<Record<string, { states: Readonly<Record<string, string | undefined>>; other: string }>> =
  {
    [REFUND_TYPE.Compensation]: { states: refundStates(Processing), other: '' },
    [REFUND_TYPE.Refund]: { states: refundStates(Progress), other: '' },
    [REFUND_TYPE.Return]: { states: refundStates(Progress), other: Processing },
    [REFUND_TYPE.Replacement]: {
      states: {
        RECEIVED: Progress,
        REVIEWING: Progress,
        REVIEWED: Scheduled,
        APPROVAL_PENDING: Scheduled,
        APPROVED: Scheduled,
        REJECTED: Rejected,
      },
      other: '',
    },
  };
export function getRefundStatus(kind: string, serverState = '') {
  const shown = displayStates[kind];
  // An unknown kind gives undefined, but a known kind with an unknown or missing state gives its
  // `other` text, which may be empty.
  return shown && (shown.states[serverState] ?? shown.other);
}

/** The step in a refund's progress bar. */
export function getReturnDeliveryStatus(displayState?: string) {
  // Takes the result of getRefundStatus, not a server state. Texts not named here, such as "In
  // Progress", "Rejected" or an empty one, lead to step 2.
  if (displayState === Completed || displayState === Scheduled) return DeliveryStatus.Completed;
  return displayState === Processing ? DeliveryStatus.Processing : DeliveryStatus.Picking;
}

const createStepLabels =
  (...keys: Parameters<typeof I18n.t>[0][]) =>
  (station: number) => {
    // The position of a key is its station, and a station past the last key gives undefined. The
    // translation is looked up on each call, so a label follows a later change of language.
    const key = keys[station];
    return key && I18n.t(key);
  };
/**
 * Stations count the labels from 0 to 2. They are not the values of DeliveryStatus, where
 * Completed is 4 and would find no label here.
 */
export const getDeliveryStatusName = createStepLabels(
  'order.deliveryStatus0',
  'order.deliveryStatus3',
  'order.deliveryStatus4',
);
export { getDeliveryStatusName as getHdDeliveryStatusName };
export const getCncDeliveryStatusName = createStepLabels(
  'order.deliveryStatus0',
  'order.deliveryStatus6',
  'order.deliveryStatus4',
);

const refundTexts = {
  [Processing]: 'order.returnStatus1',
  [Completed]: 'order.returnStatus2',
  [Rejected]: 'order.returnStatus3',
  [Progress]: 'order.returnStatus4',
  [Scheduled]: 'order.returnStatus5',
} as const;
/**
 * Narrows the text to a key of refundTexts, so that the lookup below compiles without a cast.
 */
const isShown = (state: string): state is keyof typeof refundTexts => state in refundTexts;
export function getStatusTranslate(displayState?: string) {
  // No status gives undefined, whereas a status without a translation gives an empty string.
  if (!displayState) return undefined;
  return isShown(displayState) ? I18n.t(refundTexts[displayState]) : '';
}

/** The name of a step in a refund's progress bar. */
export function getRefundStatusName(station: number, kind: string) {
  // Without this check, an unknown kind would get the labels of an ordinary refund.
  if (!(kind in displayStates)) return undefined;
  return createStepLabels(
    'order.returnStatus4',
    kind === REFUND_TYPE.Replacement ? 'order.returnStatus5' : 'order.returnStatus2',
  )(station);
}
