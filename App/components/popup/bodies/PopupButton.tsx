import { Text } from 'react-native';
import { RoundButton } from '@/components/kit/RoundButton';
import { palette } from '@/components/theme';
import { PopupStyles } from '../PopupStyles';

interface Props {
  title: string;
  onPress: () => void;
  isExpress?: boolean;
  color?: string;
}

/** The only button of a popup, along its lower edge. */
export const PopupButton = ({ title, onPress, isExpress = false, color = palette.brand }: Props) => (
  <RoundButton onPress={onPress} style={{ backgroundColor: isExpress ? palette.accent : color }}>
    <Text style={[PopupStyles.halfBtnText, isExpress ? PopupStyles.expressOkText : PopupStyles.okText]}>{title}</Text>
  </RoundButton>
);
