import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Dimensions, StyleSheet, Text, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';
import { palette, textStyles } from '@/components/theme';
import { getStatusHeight } from '@/components/theme/StatusBarHelpers';
import { flightEnd, flightFrames, getPaths, type Target } from './flightPath';

interface Flight extends Target {
  /** The token's start position on the screen. Without it, there is no animation. */
  screenX?: number;
  screenY?: number;
  /** A quantity, or a product's image. */
  value: ReactNode;
  isImage?: boolean;
  /** Duration of the animation, in ms. */
  time: number;
  /** Background colour of a quantity. */
  fgColor?: string;
}

let statusBarHeight = 25;
getStatusHeight((height = statusBarHeight) => (statusBarHeight = height));

let current: Overlay | undefined;

function hidden() {
  current?.remove();
  current = undefined;
}

/** Animates a token to the cart, replacing one that is still flying. */
function show(flight: Flight) {
  if (!flight.screenX || !flight.screenY) return;
  hidden();
  const overlay = addOverlay(<AddingAnimateView {...flight} hidden={() => current === overlay && hidden()} />, {
    level: 'notice',
  });
  current = overlay;
}

export default { show, hidden };

/** The token that flies to the cart when a product is added. It follows a curve, and fades out as it arrives. */
export function AddingAnimateView({
  screenX = 0,
  screenY = 0,
  value,
  isImage,
  time,
  fgColor,
  isMainScreen,
  isExpress,
  hidden: onEnd,
}: Flight & { hidden: () => void }) {
  const isStill = useReducedMotion();
  const [frames] = useState(() => {
    const end = flightEnd({ isMainScreen, isExpress }, Dimensions.get('window'), statusBarHeight);
    const path = getPaths([screenX, screenY, end.x, end.y], isMainScreen ? 0.005 : 0.0045);
    return flightFrames(path, isImage);
  });

  const finish = useEffectEvent(onEnd);
  useEffect(() => {
    const timer = setTimeout(finish, time);
    return () => clearTimeout(timer);
  }, [time]);

  if (isStill) return null;
  return (
    <Animated.View
      aria-hidden
      pointerEvents="none"
      style={[
        styles.box,
        { left: screenX, top: screenY },
        {
          animationName: frames,
          animationDuration: time,
          animationTimingFunction: 'linear',
          animationFillMode: 'forwards',
        },
      ]}
    >
      {isImage ? (
        value
      ) : (
        <View style={[styles.circle, { backgroundColor: fgColor || palette.brand }]}>
          <Text allowFontScaling={false} style={styles.quantity}>
            {value}
          </Text>
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: { position: 'absolute', width: 22, height: 22 },
  circle: { width: 25, height: 25, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
  quantity: textStyles.button,
});
