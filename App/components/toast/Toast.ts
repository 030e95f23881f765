import type { ReactNode } from 'react';

export interface ToastOptions {
  /** How long it stays, in ms; 0 keeps it until it is hidden. */
  duration?: number;
  position?: number;
  delay?: number;
  animation?: boolean;
  opacity?: number;
  backgroundColor?: string;
  textColor?: string;
  hideOnPress?: boolean;
  keyboardAvoiding?: boolean;
  isExpress?: boolean;
  customAction?: () => void;
  onShow?: () => void;
  onShown?: () => void;
  onHide?: () => void;
  onHidden?: () => void;
}

type Show = (
  message: ReactNode,
  options?: ToastOptions,
  context?: { navigation?: string },
  items?: unknown,
  notifyFlag?: boolean,
  action?: ReactNode,
  reserved?: unknown,
  cartQuantityUpdateSuccess?: boolean,
  compact?: boolean,
) => unknown;
export interface ToastView {
  show: Show;
  hide(handle: unknown): void;
}

let view: ToastView | undefined;
export const setToastView = (placed: ToastView | undefined) => void (view = placed);

const show: Show = (...args) => view?.show(...args);

export const Toast = {
  /** Distance from the top edge, or from the bottom edge when negative. */
  positions: { TOP: 20, BOTTOM: -20, CENTER: 0, ABOVE_BOTTOMBAR: -90 },
  show,
  hide: (handle: unknown) => view?.hide(handle),
};
