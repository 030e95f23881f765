import { Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  title: string;
  type: 'ok' | 'cancel';
  onPress: () => void;
  disabled?: boolean;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
}

/** One of two buttons that share the lower edge of the screen. */
export const HalfBtn = ({ title, type, onPress, disabled, btnStyle, titleStyle }: Props) => (
  <Touchable
    {...testID(TestIds.btnCartlistCartshareTouchableOpacity1)}
    disabled={disabled}
    onPress={onPress}
    style={[PopupStyles.halfBtn, PopupStyles[`${type}Btn`], { flex: 1 }, disabled && { opacity: 0.5 }, btnStyle]}
  >
    <Text numberOfLines={1} style={[PopupStyles.halfBtnText, PopupStyles[`${type}Text`], titleStyle]}>
      {title}
    </Text>
  </Touchable>
);
