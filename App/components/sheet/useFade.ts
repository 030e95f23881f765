import { useState, type RefObject } from 'react';
import { Platform, type HostInstance } from 'react-native';
import { ReduceMotion } from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/motion';

/** In ms. */
const DURATION = 300;

function createFade(view: RefObject<HostInstance | null>) {
  let isOpen = false;
  let fadeOut: Animation | undefined;
  const getElement = () => view.current as unknown as HTMLElement | null;
  function showAgain() {
    const element = getElement();
    if (!fadeOut || !element) return;
    fadeOut.cancel();
    fadeOut = undefined;
    element.inert = false;
  }
  return {
    animationConfigs: {
      reduceMotion: ReduceMotion.Never,
      get duration() {
        // The library reads this whenever the sheet begins to move. It reports nothing if a closing sheet opens again.
        showAgain();
        return isOpen ? DURATION : 0;
      },
      // The sheet never slides, and a closing one stays in place until it has faded out.
      easing: (time: number) => Number(time > 0 && !fadeOut),
    },
    onChange(index: number) {
      if (!isOpen && index >= 0) getElement()?.animate({ opacity: [0, 1] }, DURATION);
      isOpen = index >= 0;
    },
    onAnimate(_: number, nextIndex: number) {
      const element = getElement();
      if (nextIndex >= 0 || !element) return;
      fadeOut = element.animate({ opacity: 0 }, { duration: DURATION, fill: 'forwards' });
      // Otherwise, the second tap of a double tap would press the same button again.
      element.inert = true;
    },
  };
}

/**
 * With reduced motion, the sheet library shows and removes sheets at once. In browsers, these props make `view`, which
 * contains the sheet, fade instead.
 */
export function useFade(view: RefObject<HostInstance | null>) {
  const isCalm = useReducedMotion();
  const [fade] = useState(() => (Platform.OS === 'web' && isCalm ? createFade(view) : undefined));
  return fade;
}
