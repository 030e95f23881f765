import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';
import { visibleArea } from '@/platform/engine';

/** Keyboards are higher than this (px), and the browser's own bars, which also come and go, are lower. */
const MIN_KEYBOARD_HEIGHT = 120;

const visibleHeight = () => (visibleArea ? visibleArea.height * visibleArea.scale : 0);
/** Browsers only report that the visible part of the page has changed. */
function onBrowserKeyboardHide(callback: () => void) {
  let lastHeight = visibleHeight();
  const handleResize = () => {
    const height = visibleHeight();
    if (height - lastHeight > MIN_KEYBOARD_HEIGHT) callback();
    lastHeight = height;
  };
  visibleArea?.addEventListener('resize', handleResize);
  return () => visibleArea?.removeEventListener('resize', handleResize);
}

/** Calls `finish` when the keyboard hides: Android's back key hides it without blurring the field. */
export function useOnKeyboardHide(isTyping: boolean, finish: () => void) {
  const finishNow = useEffectEvent(finish);
  useEffect(() => {
    if (!isTyping) return undefined;
    const listener = Keyboard.addListener('keyboardDidHide', () => finishNow());
    const removeBrowserListener = onBrowserKeyboardHide(() => finishNow());
    return () => {
      listener.remove();
      removeBrowserListener();
    };
  }, [isTyping]);
}
