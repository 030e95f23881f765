import { Animated } from 'react-native';

/**
 * While a sticky header is pinned, only this listener tells React Native where it is. Versions 0.78 to 0.87 never call
 * it, so they look for the header's buttons further up, and ignore taps during which the finger moves slightly.
 */
Object.assign(Animated.Interpolation.prototype, {
  addListener(listener) {
    // React Native ignores the first 0 after others, but a header at the top of its page gets no second one.
    const notifyListener = () => listener({ value: this.__getValue() || 1e-9 });
    notifyListener();
    return this._parent.addListener(notifyListener);
  },
  removeListener(id) {
    this._parent.removeListener(id);
  },
});

export default Animated;
