/** In a browser, Escape and the browser's own back button are the back key. */
export function onBackKey(handle: () => boolean) {
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.isComposing || !handle()) return;
    event.preventDefault();
    event.stopPropagation();
  };
  // Only a person's own step back counts, not one that the app takes; not every browser tells of it.
  const onNavigate = (event: NavigateEvent) => {
    const isBack = event.navigationType === 'traverse' && event.userInitiated;
    if (isBack && event.cancelable && handle()) event.preventDefault();
  };
  window.addEventListener('keydown', onKey, true);
  window.navigation?.addEventListener('navigate', onNavigate);
  return () => {
    window.removeEventListener('keydown', onKey, true);
    window.navigation?.removeEventListener('navigate', onNavigate);
  };
}
