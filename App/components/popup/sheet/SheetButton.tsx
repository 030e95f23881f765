import { Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { TestIds, testID } from '@/utils/testIds';
import { PopupStyles } from '../PopupStyles';

interface Props {
  type: 'ok' | 'cancel' | 'expressOk' | 'expressCancel' | 'only';
  title: string;
  onPress?: () => void;
  disabled?: boolean;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /** How far the button reaches down below its label, to the edge of the screen. */
  bottom: number;
}

export const SheetButton = ({ type, title, onPress, disabled = false, btnStyle, titleStyle, bottom }: Props) => (
  <Touchable
    {...testID(TestIds.btnCheckOutHalf)}
    disabled={disabled}
    onPress={() => onPress?.()}
    style={[
      PopupStyles.halfBtn,
      type === 'only' ? [PopupStyles.cancelBtn, PopupStyles.okBtn] : PopupStyles[`${type}Btn`],
      { flex: 1, minHeight: 49 + bottom, paddingBottom: 6 + bottom, opacity: disabled ? 0.5 : 1 },
      { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
      btnStyle,
    ]}
  >
    <Text
      style={[PopupStyles.halfBtnText, type === 'only' ? PopupStyles.okText : PopupStyles[`${type}Text`], titleStyle]}
    >
      {title}
    </Text>
  </Touchable>
);
