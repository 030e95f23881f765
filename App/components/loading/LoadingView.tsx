import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { addOverlay, type Overlay } from '@/components/popup/Overlays';
import { horizontalSafeAreaStyle } from '@/components/theme/HorizontalInsets';
import { setLoadingView } from './Loading';
import { WaterDropLoadingOverlay } from './WaterDropLoadingOverlay';

/** Placed once beside the screens; `Loading` drives it. */
export function LoadingView() {
  useEffect(() => {
    let overlay: Overlay | undefined;
    let isPinned = false;
    function hide() {
      overlay?.remove();
      overlay = undefined;
    }
    setLoadingView({
      show(isWaterDrop) {
        const element = isWaterDrop ? <Indicator /> : <View style={styles.layer} />;
        if (overlay) overlay.update(element);
        else overlay = addOverlay(element, { level: 'loading', covers: true });
      },
      hidden() {
        if (!isPinned) hide();
      },
      pin: (always) => void (isPinned = always),
    });
    return () => {
      setLoadingView(undefined);
      hide();
    };
  }, []);
  return null;
}

const Indicator = () => <WaterDropLoadingOverlay block indicatorStyle={horizontalSafeAreaStyle(useSafeAreaInsets())} />;

const styles = StyleSheet.create({ layer: { position: 'absolute', inset: 0 } });
