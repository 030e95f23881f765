import { useEffect, useRef, useState } from 'react';
import { Platform, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { blackAlpha, featureColors, textStyles } from '@/components/theme';
import { scaleByDeviceWidth } from '@/components/theme/DeviceScale';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { mediaHeaders } from '@/platform/images/mediaHeaders';
import { AdVideoPlayer } from '@/platform/video/AdVideoPlayer';
import { settings } from '@/services/http/settings';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  uri: string;
  /** Sets the handler of the back key. */
  setLeave: (leave: () => void) => void;
  open: () => void;
  close: () => void;
  onError: () => void;
}

/** Delay (ms) before a skipped or finished video closes. */
const CLOSE_DELAY = 250;
/** A video that is stuck can be skipped this long (s) after the countdown should have ended. */
const STALLED = 5;
/** Maximum length (s) of a video if the shop sets none. */
const MAX_DURATION = 60;

/** Seconds until the video can be skipped. The number never increases. */
function countdownAfter(secondsLeft: number, time: number, duration: number, from: number) {
  if (!(duration > 0)) return secondsLeft;
  return time >= duration - 0.3 ? 0 : Math.min(secondsLeft, Math.min(duration, from) - time);
}

/** A full-screen video advertisement, which can be skipped after a countdown. */
export function VideoAd({ uri, setLeave, open, close, onError }: Props) {
  const countdownSeconds = FeatureFlags.getVideoAdPopupCountdownDuration();
  const isLooping = FeatureFlags.getVideoAdPopupEnableRepeat();
  const [secondsLeft, setSecondsLeft] = useState(countdownSeconds);
  const [isMuted, setIsMuted] = useState(true);
  const { width } = useWindowDimensions();
  const { top, left, right } = useSafeAreaInsets();
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);

  const closeSoon = () => void timers.current.push(setTimeout(close, CLOSE_DELAY));
  const skip = () => {
    if (secondsLeft <= 0) closeSoon();
  };
  useEffect(() => setLeave(skip));
  useEffect(() => {
    const pending = timers.current;
    pending.push(setTimeout(() => setSecondsLeft(0), (countdownSeconds + STALLED) * 1000));
    return () => pending.forEach(clearTimeout);
  }, [countdownSeconds]);

  const seconds = Math.round(secondsLeft);
  const line = top + 16;
  const icon = scaleByDeviceWidth(30, width);
  return (
    <View {...testID(TestIds.viewPopupAd)} style={styles.body}>
      <Pressable
        {...testID(TestIds.btnHomeComponentsFullscreenadTouchableOpacity2)}
        role="button"
        accessibilityLabel={I18n.t('advertisement')}
        onPress={open}
        style={styles.film}
      >
        <AdVideoPlayer
          uri={uri}
          headers={mediaHeaders(settings.userAgent)}
          isMuted={isMuted}
          isLooping={isLooping}
          maxDuration={FeatureFlags.getVideoAdPopupMaxDuration() || MAX_DURATION}
          onProgress={(time, duration) =>
            setSecondsLeft((previous) => countdownAfter(previous, time, duration, countdownSeconds))
          }
          onEnd={() => {
            setSecondsLeft(0);
            if (FeatureFlags.getVideoAdAutoCloseWhenOnEnd()) closeSoon();
          }}
          onError={onError}
          style={styles.player}
        />
      </Pressable>
      <Touchable
        {...testID(TestIds.btnHomeComponentsFullscreenadTouchableOpacity1)}
        accessibilityLabel={I18n.t(isMuted ? 'advideo_unmute' : 'advideo_mute')}
        hitSlop={scaleByDeviceWidth(15, width)}
        onPress={() => setIsMuted(!isMuted)}
        style={[styles.sound, { top: line, left: left + MARGIN }]}
      >
        <Image source={isMuted ? Images.icon_mute : Images.icon_unmute} style={{ width: icon, height: icon }} />
      </Touchable>
      <Touchable
        // On Android, taps beside the text of a disabled button go to what lies below it, here the advertisement.
        aria-disabled={Platform.OS !== 'android' && secondsLeft > 0}
        visibleSize={30}
        onPress={skip}
        style={[styles.skip, { top: line, right: right + MARGIN }]}
      >
        <Text style={styles.label}>
          {I18n.t('advideo_skip_title')}
          {seconds > 0 && (
            <Text style={styles.countdown}>{I18n.t('advideo_skip_countDown').replace('{R1}', String(seconds))}</Text>
          )}
        </Text>
      </Touchable>
    </View>
  );
}

const MARGIN = 20;
const styles = StyleSheet.create({
  body: { flex: 1, alignSelf: 'stretch', backgroundColor: featureColors.black },
  film: { flex: 1 },
  player: { width: '100%', height: '100%' },
  sound: { position: 'absolute' },
  skip: { position: 'absolute', minHeight: 30, justifyContent: 'center' },
  label: {
    ...textStyles.button,
    textShadowColor: blackAlpha(0.6),
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 2,
  },
  countdown: { color: featureColors.home.skip },
});
