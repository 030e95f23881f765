import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Dimensions, StyleSheet, Text, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { addOverlay, type Overlay } from '@/components/popup/overlayList';
import { palette, textStyles } from '@/components/theme';
import { getStatusHeight } from '@/components/theme/StatusBarHelpers';
import { flightEnd, flightFrames, getPaths, type Target } from './flightPath';

interface Flight extends Target {
  /** Where the token starts on the screen; without a place nothing flies. */
  screenX?: number;
  screenY?: number;
  /** A quantity, or the picture of a product. */
  value: ReactNode;
  isImage?: boolean;
  /** How long it flies, in ms. */
  time: number;
  /** The ground of a quantity. */
  fgColor?: string;
}

let statusBarHeight = 25;
getStatusHeight((height = statusBarHeight) => (statusBarHeight = height));

let current: Overlay | undefined;

function hidden() {
  current?.remove();
  current = undefined;
}

/** Sends a token to the cart, in place of one that is still on its way. */
function show(flight: Flight) {
  if (!flight.screenX || !flight.screenY) return;
  hidden();
  const own = addOverlay(<AddingAnimateView {...flight} hidden={() => current === own && hidden()} />, {
    level: 'notice',
  });
  current = own;
}

export default { show, hidden };

/** A picture of what was added flies in a curve to where the cart is, and fades as it arrives. */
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
