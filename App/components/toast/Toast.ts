import { Component, type ReactNode } from 'react';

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
interface PlacedToast extends ToastOptions {
  /** It fades in and out as this changes. */
  visible?: boolean;
  children?: ReactNode;
}
export interface ToastView {
  show: Show;
  hide(handle: unknown): void;
  /** Opens one that follows its owner's properties. */
  place?(toast: PlacedToast): { update(toast: PlacedToast): void; remove(): void };
}

let view: ToastView | undefined;
export const setToastView = (placed: ToastView | undefined) => void (view = placed);

/** A short message over everything: called for with `show`, or placed as an element that stays until its owner hides it. */
export class Toast extends Component<PlacedToast> {
  /** Distance from the top edge, or from the bottom edge when negative. */
  static positions = { TOP: 20, BOTTOM: -20, CENTER: 0, ABOVE_BOTTOMBAR: -90 };
  static show: Show = (...args) => view?.show(...args);
  static hide = (handle: unknown) => view?.hide(handle);

  private placed?: ReturnType<NonNullable<ToastView['place']>>;
  override componentDidMount() {
    this.placed = view?.place?.(this.props);
  }
  override componentDidUpdate() {
    this.placed?.update(this.props);
  }
  override componentWillUnmount() {
    this.placed?.remove();
  }
  override render = () => null;
}
