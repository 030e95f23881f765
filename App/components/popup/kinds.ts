import type { ComponentType } from 'react';
import type { WishlistConfirmOptions } from '@/components/form-kit/FormConfirm';
import type { AlertOptions } from './bodies/Alert';
import type { AppRatingOptions } from './bodies/AppRatingColourPopup';
import type { CartMenuOptions } from './bodies/CartButton';
import type { ChooseOptions } from './bodies/Choose';
import type { CodePushUpdateOptions } from './bodies/CodePushUpdatePopUp';
import type { CommonErrorMsgOptions } from './bodies/CommonErrorMsgPopup';
import type { ConfirmOptions } from './bodies/Confirm';
import type { DeletedOptions } from './bodies/DeletedPopup';
import type { DeliveryConsentOptions } from './bodies/DeliveryConsentPopup';
import type { DeliveryMethodOptions } from './bodies/DeliveryMethodModal';
import type { SlientPushOptions } from './bodies/SlientPushModal';
import type { HidePopup, TutorialOptions } from './Popup';
import type { SwipeTutorialOptions } from './tutorials/CartSwipeAndEditTutorialModal';
import type { CartTutorialOptions } from './tutorials/CartTutorialModal';
import type { AppTutorialOptions } from './tutorials/DeliveryFilterModal';

/** Details of an alert for analytics. */
interface AlertReport {
  delivery_method?: string;
  eventLabel?: string;
  error_code?: string | number;
  content_group?: string;
}

export interface PopupKinds {
  Confirm: ConfirmOptions;
  ExpressConfirm: ConfirmOptions;
  GatewayConfirm: ConfirmOptions;
  Modal: { children: ComponentType<{ hidden: HidePopup }> };
  Alert: AlertOptions & AlertReport;
  vopAlert: AlertOptions;
  Choose: ChooseOptions;
  WishlistConfirm: WishlistConfirmOptions;
  DeliveryMethodModal: DeliveryMethodOptions;
  DeliveryFilterModal: AppTutorialOptions;
  updateShowMyListTutorModal: TutorialOptions;
  CartTutorialModal: CartTutorialOptions;
  CartSwipeAndEditTutorialModal: SwipeTutorialOptions;
  CompareTutorialModal: TutorialOptions & { marginTop?: number };
  CartButton: CartMenuOptions;
  Overlay: CartMenuOptions;
  DeletedPopup: DeletedOptions;
  AppRatingColourPopup: AppRatingOptions;
  DeliveryConsentPopup: DeliveryConsentOptions;
  CodePushUpdatePopUp: CodePushUpdateOptions;
  SlientPushModal: SlientPushOptions;
  CommonErrorMsgPopup: CommonErrorMsgOptions;
}
