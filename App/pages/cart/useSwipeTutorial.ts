import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { inLanguage, LANG } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { shouldShowCartSwipeAndEditTutorialModal } from '@/utils/popups';

/** How long the page has to stand still first, in ms: what comes late moves the lines. */
const REST = 1000;
const close = () => void AppStore.dispatch(CartActions.closeSwipeAndEditTutorial());

/** Shows, once on a device, that the lines hide buttons. `top` is how far below its usual place the first one begins. */
export function useSwipeTutorial(top: number | undefined) {
  const isFocused = useIsFocused();
  const isShown = useRef(false);
  useEffect(() => {
    if (!isFocused || top === undefined || isShown.current) return undefined;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const saved = await DeviceStore.getItem('ShowSwipeAndEditTutorial1').catch(() => 'false');
      if (!isWanted || saved === 'false' || !AppStore.getState().cart.showSwipeAndEditTutorial) return;
      isShown.current = true;
      shouldShowCartSwipeAndEditTutorialModal({ lang: inLanguage(LANG), top, setShowSwipeAndEditTutorial: close });
    }, REST);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [isFocused, top]);
}
