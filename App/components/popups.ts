/*
 * Connects the calls on `Popup` to what appears on the screen. Importing this module has a side
 * effect: it registers the opener, which receives a kind and its options, adds the frame settings
 * and the body of that kind, and builds a `Modal` from them. The modal is shown at once, or
 * returned closed for the caller to show. Undefined comes back when nothing may open, so callers
 * have to allow for that.
 */
import type { ComponentType } from 'react';
import { FeatureFlags } from '@/config/FeatureFlags';
import { FormConfirm } from './form-kit/FormConfirm';
import { Alert } from './popup/bodies/Alert';
import { AppRatingColourPopup } from './popup/bodies/AppRatingColourPopup';
import { CartButton } from './popup/bodies/CartButton';
import { Choose } from './popup/bodies/Choose';
import { CodePushUpdatePopUp } from './popup/bodies/CodePushUpdatePopUp';
import { CommonErrorMsgPopup } from './popup/bodies/CommonErrorMsgPopup';
import { Confirm } from './popup/bodies/Confirm';
import { DeletedPopup } from './popup/bodies/DeletedPopup';
import { DeliveryConsentPopup } from './popup/bodies/DeliveryConsentPopup';
import { DeliveryMethodModal } from './popup/bodies/DeliveryMethodModal';
import { SlientPushModal } from './popup/bodies/SlientPushModal';
import type { PopupKinds } from './popup/kinds';
import { Modal, type ModalOptions } from './popup/Modal';
import type { PopupFrameOptions } from './popup/ModalContent';
import { type HidePopup, type PopupKind, setPopupOpener } from './popup/Popup';
import { reportAlert } from './popup/reportAlert';
import { CartSwipeAndEditTutorialModal } from './popup/tutorials/CartSwipeAndEditTutorialModal';
import { CartTutorialModal } from './popup/tutorials/CartTutorialModal';
import { CompareTutorialModal } from './popup/tutorials/CompareTutorialModal';
import { DeliveryFilterModal } from './popup/tutorials/DeliveryFilterModal';
import { UpdateShowMyListTutorModal } from './popup/tutorials/UpdateShowMyListTutorModal';

/**
 * A body receives the options of its own kind, and `hidden` to close the popup it stands in.
 */
type Body<Options> = ComponentType<Options & { hidden: HidePopup }>;

/** A function, so that this code runs with the first popup and not while the app starts. */
const popupBodies = (): { [Kind in PopupKind]?: Body<PopupKinds[Kind]> } => ({
  Confirm,
  ExpressConfirm: Confirm,
  GatewayConfirm: Confirm,
  Alert,
  vopAlert: Alert,
  Choose,
  WishlistConfirm: FormConfirm,
  DeliveryMethodModal,
  DeliveryFilterModal,
  updateShowMyListTutorModal: UpdateShowMyListTutorModal,
  CartTutorialModal,
  CartSwipeAndEditTutorialModal,
  CompareTutorialModal,
  CartButton,
  Overlay: CartButton,
  DeletedPopup,
  AppRatingColourPopup,
  DeliveryConsentPopup,
  CodePushUpdatePopUp,
  SlientPushModal,
  CommonErrorMsgPopup,
});

const overAll: PopupFrameOptions = { isFullScreen: true };
const ofApp: PopupFrameOptions = { isAppWide: true };
const message: PopupFrameOptions = { role: 'alertdialog' };
/**
 * Kinds that are missing here, such as `WishlistConfirm`, add nothing to the frame. Where two sets
 * are spread together the later one wins, though the present sets share no keys.
 */
const additions: { [Kind in PopupKind]?: PopupFrameOptions } = {
  Confirm: message,
  ExpressConfirm: message,
  GatewayConfirm: message,
  Alert: message,
  vopAlert: message,
  CommonErrorMsgPopup: message,
  DeliveryConsentPopup: message,
  Choose: { align: 'flex-end' },
  DeliveryFilterModal: { ...overAll, ...ofApp, refreshOnLayoutChange: true },
  updateShowMyListTutorModal: { ...overAll, ...ofApp },
  CodePushUpdatePopUp: { ...ofApp, ...message },
  DeletedPopup: { ...ofApp, ...message },
  CartTutorialModal: overAll,
  CartSwipeAndEditTutorialModal: overAll,
  CompareTutorialModal: overAll,
  CartButton: overAll,
  Overlay: overAll,
  SlientPushModal: { ...ofApp, takesFocus: false },
};

/** Whether a popup stays closed until its caller shows it. */
const waits = (kind: PopupKind) =>
  kind === 'ExpressConfirm' ||
  kind === 'GatewayConfirm' ||
  (kind === 'DeliveryConsentPopup' && !FeatureFlags.enableCustomerFeedback());

/**
 * The last delivery filter tour. It is not cleared on closing, so `isOpen()` has to be asked, and
 * not merely whether it is set.
 */
let appTutorial: Modal | undefined;

setPopupOpener((kind, options) => {
  if (kind === 'AppRatingColourPopup' && !FeatureFlags.enableThankYouPageRating()) return undefined;
  // A second tour would lie on top of the first. Other kinds have no such limit here.
  if (kind === 'DeliveryFilterModal' && appTutorial?.isOpen()) return undefined;
  // The order matters: options of the caller come last and override the frame settings, and even
  // the body if they contain `children`. A key passed as undefined overrides as well.
  const popupOptions = { ...additions[kind], children: popupBodies()[kind], ...options } as ModalOptions;
  if (!popupOptions.children) return undefined;

  // Comes after the checks, so an alert that does not open is not reported. `vopAlert` shares the
  // body of `Alert` but is left out by its kind.
  if (kind === 'Alert') reportAlert(options);
  const host = new Modal(popupOptions);
  // For example, `GatewayConfirm` is returned closed and stays so until the caller runs `show()`
  // on the result.
  if (!waits(kind)) host.show();
  if (kind === 'DeliveryFilterModal') appTutorial = host;
  return host;
});
