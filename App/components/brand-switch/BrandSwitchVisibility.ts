type Callback = (isVisible: boolean) => void;

let visible = false;
let callback: Callback | undefined;

function set(next: boolean) {
  if (visible === next) return;
  visible = next;
  callback?.(next);
}

/** Opens and closes `BrandSwitch` from anywhere. */
export const BrandSwitchVisibility = {
  init: (listener: Callback) => {
    callback = listener;
  },
  isVisible: () => visible,
  show: () => set(true),
  hide: () => set(false),
};
