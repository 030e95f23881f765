/**
 * Keeps the open state outside React and passes real changes to a single listener; another `init`
 * replaces that listener, without calling it immediately.
 */
type Callback = (isVisible: boolean) => void;

let visible = false;
let callback: Callback | undefined;

function setVisible(next: boolean) {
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
  show: () => setVisible(true),
  hide: () => setVisible(false),
};
