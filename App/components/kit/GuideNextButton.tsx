import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, blackAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable } from './Touchable';

interface Props {
  click: () => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

export const GuideNextButton = ({ click, style, accessibilityLabel = I18n.t('continue') }: Props) => (
  <Touchable
    {...testID(TestIds.btnGuideConnectbtnTouchableWithoutFeedback1)}
    accessibilityLabel={accessibilityLabel}
    pressedOpacity={1}
    onPress={click}
    style={[styles.button, style]}
  >
    <View style={styles.arrow} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    width: 49,
    height: 49,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24.5,
    backgroundColor: palette.active,
    ...Platform.select<ViewStyle>({
      android: { elevation: 4 },
      default: { boxShadow: `-3px -5px 5px ${blackAlpha(0.15)}` },
    }),
  },
  arrow: {
    width: 13,
    height: 13,
    marginTop: -6,
    borderColor: palette.onDark,
    borderRightWidth: 2.5,
    borderBottomWidth: 2.5,
    transform: [{ rotate: '45deg' }],
  },
});
