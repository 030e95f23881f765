import type { PopupKinds } from './kinds';
import type { HostOptions } from './ModalContent';

export type PopupKind = keyof PopupKinds;
export type PopupOptions<Kind extends PopupKind> = HostOptions & PopupKinds[Kind];

/** Closes the popup; `done` runs when it has gone. */
export type Hide = (done?: () => void) => void;
export interface PopupHost {
  isOpen(): boolean;
  show(): void;
  hidden: Hide;
}

type Open = <Kind extends PopupKind>(kind: Kind, options: PopupOptions<Kind>) => PopupHost | undefined;
let open: Open | undefined;
/** Whoever draws the popups registers here, so that workers and services can open one without importing it. */
export const setPopupOpener = (opener: Open | undefined) => void (open = opener);

const opening =
  <Kind extends PopupKind>(kind: Kind) =>
  (options: PopupOptions<Kind>) =>
    open?.(kind, options);

/** A popup closes only when its caller calls `hidden`, so each caller gives the callbacks that do. */
export const Popup = {
  Confirm: opening('Confirm'),
  ExpressConfirm: opening('ExpressConfirm'),
  GatewayConfirm: opening('GatewayConfirm'),
  Modal: opening('Modal'),
  Alert: opening('Alert'),
  vopAlert: opening('vopAlert'),
  Choose: opening('Choose'),
  CommonErrorMsgPopup: opening('CommonErrorMsgPopup'),
};
