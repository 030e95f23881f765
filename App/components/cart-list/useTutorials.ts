import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { InViewContext } from '@/components/home/InViewContext';
import { shouldShowCartSwipeAndEditTutorialModal, shouldShowCartTutorialModal } from '@/components/popup/tutorials';
import { inLanguage, LANG } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** How long (ms) the page has to be still first, because late content moves the lines. */
const STILL_TIME = 1000;

interface Tutorial {
  /** Records on the device that the tutorial was seen. */
  key: string;
  flag: 'showTutorial' | 'showSwipeAndEditTutorial';
  show: (top: number, inset: number) => void;
}

/** Shows a tutorial once per device. It points at the element at `top`, and waits until that position is known. */
function useTutorial({ key, flag, show }: Tutorial, top: number | undefined) {
  const isFocused = useIsFocused();
  const isInView = useContext(InViewContext);
  const inset = useSafeAreaInsets().top;
  const isShown = useRef(false);
  useEffect(() => {
    if (!isFocused || !isInView || top === undefined || isShown.current) return undefined;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const storedValue = await DeviceStore.getItem(key).catch(() => 'false');
      if (!isWanted || storedValue === 'false' || !AppStore.getState().cart[flag]) return;
      isShown.current = true;
      show(top, inset);
    }, STILL_TIME);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [isFocused, isInView, top, inset, key, flag, show]);
}

const swipe: Tutorial = {
  key: 'ShowSwipeAndEditTutorial1',
  flag: 'showSwipeAndEditTutorial',
  show: (top) =>
    shouldShowCartSwipeAndEditTutorialModal({
      lang: inLanguage(LANG),
      top,
      setShowSwipeAndEditTutorial: () => void AppStore.dispatch(CartActions.closeSwipeAndEditTutorial()),
    }),
};
const edit: Tutorial = {
  key: 'ShowCartTutorial',
  flag: 'showTutorial',
  show: (editBtnMargin, marginTop) =>
    shouldShowCartTutorialModal({
      lang: inLanguage(LANG),
      marginTop,
      editBtnMargin,
      setShowTutorial: () => void AppStore.dispatch(CartActions.closeCartTutorial()),
    }),
};

/** Shows that swiping a line reveals buttons. `top` is how far the first line is below its usual position. */
export const useSwipeTutorial = (top: number | undefined) => useTutorial(swipe, top);
/** Explains the header's Edit button. */
export const useEditTutorial = (isOffered: boolean) => useTutorial(edit, isOffered ? 2 : undefined);
