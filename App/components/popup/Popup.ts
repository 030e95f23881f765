import type { PopupKinds } from './kinds';
import type { PopupFrameOptions } from './ModalContent';

export type PopupKind = keyof PopupKinds;
export type OptionsOf<Kind extends PopupKind> = PopupFrameOptions & PopupKinds[Kind];

/** Closes the popup; `done` is called once it has been removed. */
export type HidePopup = (done?: () => void) => void;
export interface PopupHandle {
  show(): void;
  hidden: HidePopup;
  /** False as soon as it starts to close. */
  isOpen?(): boolean;
}

export interface TutorialOptions {
  lang?: string;
  onOk: (hidden: HidePopup) => void;
}

/** Options that all kinds of popups have in common. */
export interface PopupOptions extends PopupFrameOptions {
  onOk?: (hidden: HidePopup, ...values: never[]) => void;
  onCancel?: (hidden: HidePopup, ...values: never[]) => void;
}
type Open = (kind: PopupKind, options: PopupOptions) => PopupHandle | undefined;

let open: Open | undefined;
/** The module that renders popups registers here, so that workers and services can open one without importing it. */
export const setPopupOpener = (opener: Open | undefined) => {
  open = opener;
};

const kind =
  <Kind extends PopupKind>(name: Kind) =>
  (options: OptionsOf<Kind>) =>
    open?.(name, options);

/** A popup closes only when its caller calls `hidden`, so every caller has to pass callbacks that do. */
export const Popup = {
  Confirm: kind('Confirm'),
  ExpressConfirm: kind('ExpressConfirm'),
  GatewayConfirm: kind('GatewayConfirm'),
  Modal: kind('Modal'),
  Alert: kind('Alert'),
  vopAlert: kind('vopAlert'),
  Choose: kind('Choose'),
  WishlistConfirm: kind('WishlistConfirm'),
  DeliveryMethodModal: kind('DeliveryMethodModal'),
  DeliveryFilterModal: kind('DeliveryFilterModal'),
  updateShowMyListTutorModal: kind('updateShowMyListTutorModal'),
  CartTutorialModal: kind('CartTutorialModal'),
  CartSwipeAndEditTutorialModal: kind('CartSwipeAndEditTutorialModal'),
  CompareTutorialModal: kind('CompareTutorialModal'),
  CartButton: kind('CartButton'),
  Overlay: kind('Overlay'),
  DeletedPopup: kind('DeletedPopup'),
  AppRatingColourPopup: kind('AppRatingColourPopup'),
  DeliveryConsentPopup: kind('DeliveryConsentPopup'),
  CodePushUpdatePopUp: kind('CodePushUpdatePopUp'),
  SlientPushModal: kind('SlientPushModal'),
  CommonErrorMsgPopup: kind('CommonErrorMsgPopup'),
};
