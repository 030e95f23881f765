import type { ReactNode } from 'react';
import { I18n } from '@/i18n';
import { currentRoute } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import { isExpressMode } from '@/utils/cart/modes';
import { Popup, type HidePopup, type PopupHandle } from './Popup';

export interface AlertError {
  content?: ReactNode;
  title?: ReactNode;
  cancelText?: string;
  /** Called when the only button is pressed. */
  confirmButton?: () => void;
  newHTMLRendering?: boolean;
  /** The error code and page group for the analytics event. */
  error_code?: string | number;
  content_group?: string;
  eventLabel?: string;
  /** Whether the login has expired. Shown above another alert, because its button leads to the login. */
  tokenExp?: boolean;
  /**
   * Shows the alert even on the maintenance page, and above another one, and keeps it open until it is read, because the
   * shopper must know how a payment ended.
   */
  isPaymentAlert?: boolean;
}

let openAlerts: readonly { kind: 'payment' | 'login' | 'other'; popup: PopupHandle | undefined }[] = [];

/** Shows an error. Further errors are dropped while the alert is open, since failures often occur in bursts. */
export function alertError({ content, title = '', confirmButton, isPaymentAlert, ...options }: AlertError) {
  const kind = isPaymentAlert ? 'payment' : options.tokenExp ? 'login' : 'other';
  openAlerts = openAlerts.filter(({ popup }) => popup?.isOpen?.());
  if (!content || openAlerts.some((alert) => kind === 'other' || alert.kind === kind)) return;
  // The maintenance page opens automatically, and explains why the tap had no other effect.
  if (!isPaymentAlert && currentRoute()?.name === 'MaintainPage') return;
  const close = (hidden: HidePopup) => {
    // The button's action may show another alert, which would be dropped while this one counts as open.
    openAlerts = openAlerts.filter((alert) => alert.popup !== popup);
    confirmButton?.();
    hidden();
  };
  const popup = Popup.Alert({
    animationType: 'fade',
    content,
    title,
    ...options,
    isAppWide: isPaymentAlert,
    isExpressMode: isExpressMode(AppStore.getState().cart.currentCart),
    onOk: close,
    onCancel: close,
  });
  openAlerts = [...openAlerts, { kind, popup }];
}

/** Closes error alerts that no longer apply, for example after a successful payment. */
export function closeAlert() {
  for (const { popup } of openAlerts) popup?.hidden();
  openAlerts = [];
}

export function alertMsg(
  { content = '', title = '' }: { content?: ReactNode; title?: ReactNode },
  onClose?: () => void,
) {
  Popup.Alert({
    content,
    title,
    onCancel(hidden) {
      onClose?.();
      hidden();
    },
  });
}

type Question = Omit<Parameters<typeof Popup.Confirm>[0], 'onOk' | 'onCancel' | 'onDismissed'>;
/**
 * Asks the shopper a yes/no question. An empty `cancelText` leaves only one button. Closing without an answer means no.
 */
export const askForConfirmation = (question: Question) =>
  new Promise<boolean>((resolve) => {
    const answerWith = (isAgreed: boolean) => (hidden: HidePopup) => {
      hidden();
      resolve(isAgreed);
    };
    Popup.Confirm({
      animationType: 'fade',
      ...question,
      onOk: answerWith(true),
      onCancel: answerWith(false),
      onDismissed: () => resolve(false),
    });
  });

let tooMax: PopupHandle | undefined;

/** Explains that the quantity exceeds the limit. A burst of rejections opens only one alert. */
export function showTooMax(onClose?: () => void) {
  if (tooMax?.isOpen?.()) return;
  const close = (hidden: HidePopup) => {
    hidden();
    onClose?.();
  };
  tooMax = Popup.Alert({
    animationType: 'fade',
    content: I18n.t('numberStep.valueTooMaxTitle'),
    cancelText: I18n.t('ok'),
    onOk: close,
    onCancel: close,
    isExpressMode: isExpressMode(AppStore.getState().cart.currentCart),
    error_code: '2400001',
  });
}
