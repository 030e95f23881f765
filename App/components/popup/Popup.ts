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

let openPopup: Open | undefined;
/** The module that renders popups registers here, so that workers and services can open one without importing it. */
export const setPopupOpener = (opener: Open | undefined) => {
  openPopup = opener;
};

const createOpener =
  <Kind extends PopupKind>(name: Kind) =>
  (options: OptionsOf<Kind>) =>
    openPopup?.(name, options);

/** A popup closes only when its caller calls `hidden`, so every caller has to pass callbacks that do. */
export const Popup = {
  Confirm: createOpener('Confirm'),
  ExpressConfirm: createOpener('ExpressConfirm'),
  GatewayConfirm: createOpener('GatewayConfirm'),
  Modal: createOpener('Modal'),
  Alert: createOpener('Alert'),
  vopAlert: createOpener('vopAlert'),
  Choose: createOpener('Choose'),
  WishlistConfirm: createOpener('WishlistConfirm'),
  DeliveryMethodModal: createOpener('DeliveryMethodModal'),
  DeliveryFilterModal: createOpener('DeliveryFilterModal'),
  updateShowMyListTutorModal: createOpener('updateShowMyListTutorModal'),
  CartTutorialModal: createOpener('CartTutorialModal'),
  CartSwipeAndEditTutorialModal: createOpener('CartSwipeAndEditTutorialModal'),
  CompareTutorialModal: createOpener('CompareTutorialModal'),
  CartButton: createOpener('CartButton'),
  Overlay: createOpener('Overlay'),
  DeletedPopup: createOpener('DeletedPopup'),
  AppRatingColourPopup: createOpener('AppRatingColourPopup'),
  DeliveryConsentPopup: createOpener('DeliveryConsentPopup'),
  CodePushUpdatePopUp: createOpener('CodePushUpdatePopUp'),
  SlientPushModal: createOpener('SlientPushModal'),
  CommonErrorMsgPopup: createOpener('CommonErrorMsgPopup'),
};
