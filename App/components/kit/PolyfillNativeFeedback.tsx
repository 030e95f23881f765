import { Platform } from 'react-native';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable, type TouchableProps } from './Touchable';

const hasRipple = Platform.OS === 'android';

/** Gives the platform's own touch feedback, such as the ripple on Android. */
export const PolyfillNativeFeedback = (props: TouchableProps) => (
  <Touchable
    {...testID(TestIds.touchableNativeFeedback)}
    android_ripple={{ foreground: true }}
    pressedOpacity={hasRipple ? 1 : undefined}
    {...props}
  />
);
