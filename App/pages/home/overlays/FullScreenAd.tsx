import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { Modal } from '@/components/popup/Modal';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';

/** Prevents a second advertisement above the first. */
let currentAd: { isOpen: () => boolean } | undefined;

/** Shows a full-screen advertisement above the home page, once per start of the app. */
export function FullScreenAd() {
  const ad = useSelector(({ customModuleStore }: RootState) => customModuleStore.fullScreenAd);
  const film = useSelector(({ customModuleStore }: RootState) => customModuleStore.ridaVideoFullScreenAd);
  useEffect(() => {
    const hasMedia = Boolean(ad.image || ad.fromAdVideo || film?.image);
    if (!ad.visible || !hasMedia || currentAd?.isOpen()) return undefined;
    let isWanted = true;
    let hide = () => {};
    import('./AdBody').then(
      ({ AdBody }) => {
        if (!isWanted) return;
        let leave = () => {};
        const overlay = new Modal({
          children: AdBody,
          records: AppStore.getState().customModuleStore,
          setLeave: (next: () => void) => {
            leave = next;
          },
          onBack: () => leave(),
          animationType: 'slide',
          showMask: false,
          isFullScreen: true,
        });
        currentAd = overlay;
        overlay.show();
        hide = () => overlay.hidden();
      },
      // If its code cannot be loaded, there is simply no advertisement.
      () => undefined,
    );
    return () => {
      isWanted = false;
      // With `ad.image`, it stays until the shopper closes it. Otherwise, it closes when another screen opens.
      if (!ad.image) hide();
    };
  }, [ad, film]);
  return null;
}
