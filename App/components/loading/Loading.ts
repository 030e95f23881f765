export interface LoadingLook {
  isWaterDrop: boolean;
  block: boolean;
  greyOverLay: boolean;
}
export interface LoadingView {
  show(look: LoadingLook): void;
  hidden(): void;
  /** While pinned, `hidden` leaves it open. */
  pin(always: boolean): void;
}

let view: LoadingView | undefined;
export const setLoadingView = (placed: LoadingView | undefined) => void (view = placed);

const show = (isWaterDrop: boolean, block: boolean, greyOverLay = false) =>
  view?.show({ isWaterDrop, block, greyOverLay });

/** The overlay that covers the whole app. Calls do not nest: one `hidden` closes it, so call that in every outcome. */
export const Loading = {
  show: (isWaterDrop = false, block = false) => show(isWaterDrop, block),
  showTransparent: (block = false) => show(false, block),
  showGrey: (block = false) => show(false, block, true),
  showWater: () => show(true, false),
  showAlways() {
    view?.pin(true);
    show(true, true);
  },
  hidden: () => view?.hidden(),
  hideAlways() {
    view?.pin(false);
    view?.hidden();
  },
};
