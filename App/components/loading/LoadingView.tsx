import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';
import { horizontalSafeAreaStyle } from '@/components/theme/HorizontalInsets';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { watchBackKey } from '@/platform/backKey';
import { dropHolds, dropStaleHolds, setLoadingView } from './Loading';
import { WaterDropLoadingOverlay } from './WaterDropLoadingOverlay';

/**
 * Time limit (ms) for whatever never ends, such as an SDK that does not answer: an iPhone has no back key to get past the
 * overlay. Several slow requests in a row take less.
 */
const TIMEOUT = 120_000;

/** Mounted once beside the screens; controlled by `Loading`. */
export function LoadingView() {
  useEffect(() => {
    let overlay: Overlay | undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isPinned = false;
    /** The screen where the shopper pressed the back key during loading. */
    let leftScreen: string | undefined;
    function hide() {
      clearTimeout(timer);
      overlay?.remove();
      overlay = leftScreen = undefined;
    }
    function giveUp() {
      if (isPinned) return;
      dropHolds();
      hide();
    }
    setLoadingView({
      show(isWaterDrop) {
        const element = isWaterDrop ? <Indicator /> : <View style={styles.layer} />;
        if (overlay) overlay.update(element);
        else overlay = addOverlay(element, { level: 'loading', isModal: true });
        clearTimeout(timer);
        timer = setTimeout(giveUp, TIMEOUT);
      },
      hidden() {
        if (!isPinned) hide();
      },
      pin: (always) => {
        isPinned = always;
      },
    });
    const forgetKey = watchBackKey(() => {
      if (overlay) leftScreen = currentRoute()?.key;
    });
    // The next screen must not wait for the last one's requests.
    const forgetScreens = NavigationService.navigationRef.addListener('state', () => {
      dropStaleHolds();
      if (leftScreen && !isPinned && currentRoute()?.key !== leftScreen) hide();
    });
    return () => {
      forgetKey();
      forgetScreens();
      setLoadingView(undefined);
      hide();
    };
  }, []);
  return null;
}

const Indicator = () => <WaterDropLoadingOverlay block indicatorStyle={horizontalSafeAreaStyle(useSafeAreaInsets())} />;

const styles = StyleSheet.create({ layer: { position: 'absolute', inset: 0 } });
