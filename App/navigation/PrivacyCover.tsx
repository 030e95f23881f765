import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { addOverlay } from '@/components/popup/overlayList';
import { palette } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { Images } from '@/images';
import { useAppStateListener } from '@/utils/resume/appState';

/**
 * Hides the screen's content in the iPhone's app switcher, if the feature flag is on. Android would only render this
 * when the shopper returns.
 */
export function PrivacyCover() {
  const [isAway, setAway] = useState(false);
  useAppStateListener((_, next) => setAway(next !== 'active' && Platform.OS !== 'android'));
  useEffect(() => {
    if (!isAway || !FeatureFlags.enableBlurViewWhenAppNotActive()) return undefined;
    // Also above sheets and popups, which can show an address or a card.
    const overlay = addOverlay(<Cover />, { level: 'notice' });
    return () => overlay.remove();
  }, [isAway]);
  return null;
}

const Cover = () => (
  <View aria-hidden testID="privacyCover" style={styles.cover}>
    <Image source={Images.logo} style={styles.logo} />
  </View>
);

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.brand,
  },
  logo: { width: 200, height: 200 },
});
