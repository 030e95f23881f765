import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { shouldShowCartSwipeAndEditTutorialModal, shouldShowCartTutorialModal } from '@/components/popup/tutorials';
import { inLanguage, LANG } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** How long, in ms, the page has to stay still first: late content moves the lines. */
const REST = 1000;

interface Tutorial {
  /** Says on the device that it was seen. */
  key: string;
  flag: 'showTutorial' | 'showSwipeAndEditTutorial';
  show: (top: number, inset: number) => void;
}

/** Shows a tutorial once on a device. It points at what begins at `top`, and waits until that is known. */
function useTutorial({ key, flag, show }: Tutorial, top: number | undefined) {
  const isFocused = useIsFocused();
  const inset = useSafeAreaInsets().top;
  const isShown = useRef(false);
  useEffect(() => {
    if (!isFocused || top === undefined || isShown.current) return undefined;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const saved = await DeviceStore.getItem(key).catch(() => 'false');
      if (!isWanted || saved === 'false' || !AppStore.getState().cart[flag]) return;
      isShown.current = true;
      show(top, inset);
    }, REST);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [isFocused, top, inset, key, flag, show]);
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

/** Shows that the lines hide buttons. `top` is how far below its usual place the first one begins. */
export const useSwipeTutorial = (top: number | undefined) => useTutorial(swipe, top);
/** Shows what the header's Edit button is for. */
export const useEditTutorial = (isOffered: boolean) => useTutorial(edit, isOffered ? 2 : undefined);
