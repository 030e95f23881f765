const kinds = [
  'Confirm',
  'ExpressConfirm',
  'GatewayConfirm',
  'Modal',
  'Alert',
  'vopAlert',
  'Choose',
  'WishlistConfirm',
  'DeliveryMethodModal',
  'DeliveryFilterModal',
  'updateShowMyListTutorModal',
  'CartTutorialModal',
  'CartSwipeAndEditTutorialModal',
  'CompareTutorialModal',
  'CartButton',
  'Overlay',
  'DeletedPopup',
  'AppRatingColourPopup',
  'DeliveryConsentPopup',
  'CodePushUpdatePopUp',
  'SlientPushModal',
  'CommonErrorMsgPopup',
] as const;
export type PopupKind = (typeof kinds)[number];

export type Hide = (done?: () => void) => void;
export interface PopupOptions {
  /** A popup closes only when its caller calls `hidden`, so each caller gives the callbacks that do. */
  onOk?: (hidden: Hide, ...values: unknown[]) => void;
  onCancel?: (hidden: Hide, ...values: unknown[]) => void;
  [option: string]: unknown;
}
export interface PopupHost {
  show(): void;
  hidden: Hide;
}
type Open = (kind: PopupKind, options: PopupOptions) => PopupHost | undefined;

let open: Open | undefined;
/** Whoever draws the popups registers here, so that workers and services can open one without importing it. */
export const setPopupOpener = (opener: Open | undefined) => void (open = opener);

export const Popup = Object.fromEntries(
  kinds.map((kind) => [kind, (options: PopupOptions) => open?.(kind, options)]),
) as Record<PopupKind, (options: PopupOptions) => PopupHost | undefined>;
