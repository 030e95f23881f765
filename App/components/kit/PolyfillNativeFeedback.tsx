import { Platform } from 'react-native';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable, type TouchableProps } from './Touchable';

const hasRipple = Platform.OS === 'android';

/** Answers a touch the way the platform's own lists do: with a ripple where there is one. */
export const PolyfillNativeFeedback = (props: TouchableProps) => (
  <Touchable
    {...testID(TestIds.touchableNativeFeedback)}
    android_ripple={{ foreground: true }}
    pressedOpacity={hasRipple ? 1 : undefined}
    {...props}
  />
);
