import { currentRoute } from '@/navigation/NavigationService';

export interface LoadingView {
  /** With the water drop the overlay is visible; without it, it only blocks touches. */
  show(isWaterDrop: boolean): void;
  hidden(): void;
  /** While pinned, `hidden` leaves it open, and so does going back to another screen. */
  pin(always: boolean): void;
}

let view: LoadingView | undefined;
export const setLoadingView = (placed: LoadingView | undefined) => void (view = placed);

let isPinned = false;
function pin(always: boolean) {
  isPinned = always;
  view?.pin(always);
}

let holders: readonly { screen?: string }[] = [];
/** To be called when the screens have changed. Each screen handles its own loading. */
export function letGo() {
  const screen = currentRoute()?.key;
  holders = holders.filter((holder) => holder.screen === screen);
}

type Show = (block?: boolean) => void;
interface Facade {
  show: (isWaterDrop?: boolean, block?: boolean) => void;
  showTransparent: Show;
  showGrey: Show;
  showWater: () => void;
  showAlways: () => void;
  /** Covers the app until what it gives back is called, whatever else ends meanwhile and calls `hidden`. */
  hold: () => () => void;
  hidden: () => void;
  hideAlways: () => void;
  /** Whether something is running that must not be disturbed. */
  isPinned: () => boolean;
}

/**
 * The overlay that covers the whole app; it always blocks touches, even if `block` is false. Calls do not nest: one
 * `hidden` closes it, so call that in every outcome. It goes with the screen that the shopper leaves by the back key;
 * `showAlways` is for what must not be disturbed there either, such as a payment.
 */
export const Loading: Facade = {
  show: (isWaterDrop = false) => view?.show(isWaterDrop),
  showTransparent: () => view?.show(false),
  showGrey: () => view?.show(false),
  showWater: () => view?.show(true),
  showAlways() {
    pin(true);
    view?.show(true);
  },
  hold() {
    const own = { screen: currentRoute()?.key };
    holders = [...holders, own];
    view?.show(true);
    return () => {
      holders = holders.filter((holder) => holder !== own);
      Loading.hidden();
    };
  },
  hidden() {
    if (!holders.length) view?.hidden();
  },
  hideAlways() {
    pin(false);
    view?.hidden();
  },
  isPinned: () => isPinned,
};
