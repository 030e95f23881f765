/*
 * Wraps the basic controls so that they carry test IDs built from the current screen and the
 * element's own ID. Pressable also throttles its presses, and the text controls keep their font
 * size fixed.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, type ComponentRef, type Ref } from 'react';
import {
  Text as PlainText,
  TextInput as PlainInput,
  View,
  type PressableAndroidRippleConfig,
  type TextInputProps,
  type TextProps,
  type ViewProps,
} from 'react-native';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { useTestIds, type TestIdParts } from './useTestIds';
import { useThrottled } from './useThrottled';

interface Named {
  testId?: TestIdParts;
}

interface PressableProps extends Named, TouchableProps {
  disableThrottle?: boolean;
  /** Without it there is no ripple. */
  androidConfig?: PressableAndroidRippleConfig;
}
/**
 * The remaining props are spread after testID, so a testID passed directly replaces the generated
 * one; in the other components here the generated one wins.
 */
export function Pressable({
  testId,
  onPress,
  disableThrottle = false,
  androidConfig,
  android_ripple: ripple,
  style,
  ...props
}: PressableProps) {
  const identifier = useTestIds(testId);
  // Throttling is kept per mounted element, so two different buttons can be pressed in quick
  // succession.
  const press = useThrottled(onPress, disableThrottle);
  // Where both ripple props set the same key, androidConfig wins; android_ripple alone has no
  // effect.
  return (
    <Touchable
      testID={identifier('button-')}
      style={[style]}
      onPress={press}
      {...props}
      android_ripple={androidConfig && { ...ripple, ...androidConfig }}
    />
  );
}

export function RootView(props: ViewProps) {
  // Outside a screen of the navigation the name is empty, and the ID is "view-".
  const screen = useContext(NavigationRouteContext)?.name ?? '';
  return <View {...props} testID={`view-${screen}`} />;
}

/** Ignores the font size set on the device. */
export function Text({ testId, ...props }: TextProps & Named) {
  const identifier = useTestIds(testId);
  return <PlainText {...props} testID={identifier('text-')} allowFontScaling={false} />;
}

/**
 * The ref is among the spread props, so it reaches the native input and the caller can focus it.
 */
export function TextInput({
  testId,
  ...props
}: TextInputProps & Named & { ref?: Ref<ComponentRef<typeof PlainInput>> }) {
  const identifier = useTestIds(testId);
  return <PlainInput {...props} testID={identifier('input-')} allowFontScaling={false} />;
}
