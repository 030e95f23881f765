import { Component, type ReactNode } from 'react';
import { featureColors } from '../theme/featureColors';

/** Common durations, in ms. */
export const durations = { LONG: 3500, SHORT: 2000 };

export interface ToastOptions {
  /** Time until the toast closes, in ms; 0 keeps it open until it is hidden. */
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
/** A toast that is rendered as an element. */
export interface RenderedToast extends ToastOptions {
  visible?: boolean;
  children?: ReactNode;
}
export interface ToastView {
  show: Show;
  hide(handle: unknown): void;
  hideAll?(): void;
  place?(toast: RenderedToast): { update(toast: RenderedToast): void; remove(): void };
}

let view: ToastView | undefined;
export const setToastView = (placed: ToastView | undefined) => {
  view = placed;
};

/** Opened with `show`, or rendered as an element, which shows while it is `visible` and is removed on unmount. */
export class Toast extends Component<RenderedToast> {
  /** Distance from the top edge, or from the bottom edge when negative. */
  static positions = { TOP: 20, BOTTOM: -20, CENTER: 0, ABOVE_BOTTOMBAR: -90 };
  static show: Show = (...args) => view?.show(...args);
  static hide = (handle: unknown) => view?.hide(handle);
  static hideAll = () => view?.hideAll?.();

  private placedToast?: ReturnType<NonNullable<ToastView['place']>>;

  override componentDidMount() {
    this.placedToast = view?.place?.(this.props);
  }
  override componentDidUpdate() {
    this.placedToast?.update(this.props);
  }
  override componentWillUnmount() {
    this.placedToast?.remove();
  }
  override render = () => null;
}

/** The usual message in the middle of the screen. */
export const showCenteredToast = (text: string, duration = durations.SHORT) =>
  Toast.show(text, { duration, position: Toast.positions.CENTER, backgroundColor: featureColors.toast.half });
