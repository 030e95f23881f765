import type { ComponentType } from 'react';
import type { AlertOptions } from './bodies/Alert';
import type { ChooseOptions } from './bodies/Choose';
import type { CommonErrorMsgOptions } from './bodies/CommonErrorMsgPopup';
import type { ConfirmOptions } from './bodies/Confirm';
import type { Hide } from './Popup';

type Body<Options> = ComponentType<Options & { hidden: Hide }>;

/** What the reports are told of an alert. */
interface AlertReport {
  delivery_method?: string;
  eventLabel?: string;
  error_code?: string | number;
  content_group?: string;
}

/** Each kind of popup with the options that its body takes. */
export interface PopupKinds {
  Confirm: ConfirmOptions;
  ExpressConfirm: ConfirmOptions;
  GatewayConfirm: ConfirmOptions;
  Modal: { children: Body<object> };
  Alert: AlertOptions & AlertReport;
  vopAlert: AlertOptions;
  Choose: ChooseOptions;
  CommonErrorMsgPopup: CommonErrorMsgOptions;
}
