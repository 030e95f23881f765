import { Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { TestIds, testID } from '@/utils/testIds';
import { PopupStyles } from '../PopupStyles';

interface Props {
  type: 'ok' | 'cancel' | 'expressOk' | 'expressCancel';
  title: string;
  onPress: () => void;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
}

export const HalfBtn = ({ type, title, onPress, btnStyle, titleStyle }: Props) => (
  <Touchable
    {...testID(TestIds.btnHalf)}
    onPress={onPress}
    style={[PopupStyles.halfBtn, PopupStyles[`${type}Btn`], btnStyle]}
  >
    <Text style={[PopupStyles.halfBtnText, PopupStyles[`${type}Text`], titleStyle]}>{title}</Text>
  </Touchable>
);
