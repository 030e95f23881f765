import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { Images } from '@/images';
import { useAppStateListener } from '@/utils/resume/appState';

/** Hides the screen's content in the phone's app switcher, if the feature flag is on. */
export function PrivacyCover() {
  const [isAway, setAway] = useState(false);
  useAppStateListener((_, next) => setAway(next !== 'active'));
  if (!isAway || !FeatureFlags.enableBlurViewWhenAppNotActive()) return null;
  return (
    <View aria-hidden testID="privacyCover" style={styles.cover}>
      <Image source={Images.logo} style={styles.logo} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.brand,
  },
  logo: { width: 200, height: 200 },
});
