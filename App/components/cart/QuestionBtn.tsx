import { useRef } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
  type HostInstance,
} from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { accessibleSettings, testID } from '@/utils/testIds';

interface Props {
  /** The tip's subject, for screen readers: a page can have several tips. */
  subject?: string;
  /** Receives the distance from the top of the window to the button. */
  onPress: (top: number) => void;
  style?: StyleProp<ViewStyle>;
  id?: string;
  textStyle?: StyleProp<TextStyle>;
}

/** A question mark that opens a tip. */
export function QuestionBtn({ subject, onPress, style, textStyle, id }: Props) {
  const circle = useRef<HostInstance>(null);
  return (
    <Touchable
      {...testID(id)}
      {...accessibleSettings([I18n.t('accessibility_tip_button'), subject].filter(Boolean).join(', '))}
      hitSlop={12}
      onPress={() => circle.current?.measureInWindow((_x, top) => onPress(top))}
    >
      <View ref={circle} style={[styles.circle, style]}>
        <Text allowFontScaling={false} style={[styles.mark, textStyle]}>
          ?
        </Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: palette.quietText,
  },
  mark: { ...textStyles.tag, color: palette.onDark },
});
