import { currentRoute } from '@/navigation/NavigationService';

export interface LoadingView {
  /** With `isWaterDrop` the overlay is visible; otherwise it only blocks touches. */
  show(isWaterDrop: boolean): void;
  hidden(): void;
  /** While pinned, the overlay ignores `hidden`, and stays open when the shopper goes back. */
  pin(always: boolean): void;
}

let view: LoadingView | undefined;
export const setLoadingView = (placed: LoadingView | undefined) => {
  view = placed;
};

let isPinned = false;
function pin(always: boolean) {
  isPinned = always;
  view?.pin(always);
}

let holders: readonly { screen?: string }[] = [];
/** Called on navigation: drops the holds of other screens, since each screen handles its own loading. */
export function dropStaleHolds() {
  const screen = currentRoute()?.key;
  holders = holders.filter((holder) => holder.screen === screen);
}
export const dropHolds = () => void (holders = []);

type Show = (block?: boolean) => void;
interface Facade {
  show: (isWaterDrop?: boolean, block?: boolean) => void;
  showTransparent: Show;
  showGrey: Show;
  showWater: () => void;
  showAlways: () => void;
  /** Covers the app until the returned function is called. On this screen, `hidden` does not close it earlier. */
  hold: () => () => void;
  hidden: () => void;
  hideAlways: () => void;
  /** Whether something is running that must not be interrupted. */
  isPinned: () => boolean;
}

/**
 * The loading overlay of the whole app. It always blocks touches, even if `block` is false. Calls do not nest: one
 * `hidden` closes it, so call that in every outcome. It also closes when the shopper leaves the screen with the back
 * key; use `showAlways` for anything that must not be interrupted, such as a payment.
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
    const hold = { screen: currentRoute()?.key };
    holders = [...holders, hold];
    view?.show(true);
    return () => {
      holders = holders.filter((holder) => holder !== hold);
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
