import type { ComponentType } from 'react';
import { Alert } from './bodies/Alert';
import { Choose } from './bodies/Choose';
import { CommonErrorMsgPopup } from './bodies/CommonErrorMsgPopup';
import { Confirm } from './bodies/Confirm';
import type { PopupKinds } from './kinds';
import { Modal } from './Modal';
import type { HostOptions } from './ModalContent';
import { type Hide, type PopupKind, type PopupOptions, setPopupOpener } from './Popup';

type Bodies = { [Kind in PopupKind]?: ComponentType<PopupKinds[Kind] & { hidden: Hide }> };

const bodies: Bodies = {
  Confirm,
  ExpressConfirm: Confirm,
  GatewayConfirm: Confirm,
  Alert,
  vopAlert: Alert,
  Choose,
  CommonErrorMsgPopup,
};

const additions: { [Kind in PopupKind]?: HostOptions } = { Choose: { align: 'flex-end' } };

/** Popups that their caller shows when the time has come. */
const waits = (kind: PopupKind) => kind === 'ExpressConfirm' || kind === 'GatewayConfirm';

export function openPopup<Kind extends PopupKind>(kind: Kind, options: PopupOptions<Kind>) {
  const body = bodies[kind];
  const host = new Modal<PopupKinds[Kind]>({ ...(body && { children: body }), ...additions[kind], ...options });
  if (!waits(kind)) host.show();
  return host;
}

setPopupOpener(openPopup);
