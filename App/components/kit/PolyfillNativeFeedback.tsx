import { Platform } from 'react-native';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable, type TouchableProps } from './Touchable';

const hasRipple = Platform.OS === 'android';

/** Gives the platform's own touch feedback, such as the ripple on Android. */
export const PolyfillNativeFeedback = (props: TouchableProps) => (
  <Touchable
    {...testID(TestIds.touchableNativeFeedback)}
    // Without `borderless`, React Native draws no ripple.
    android_ripple={{ borderless: false, foreground: true }}
    pressedOpacity={hasRipple ? 1 : undefined}
    {...props}
  />
);
