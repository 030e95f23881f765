/*
 * Draws a pressable row with a label and a radio icon, and tells screen readers its role and
 * state. It decides nothing itself: the menus pass in whether it is chosen and which icon fits.
 */
import { Text, type ImageStyle, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

interface Props {
  label: string;
  isChosen: boolean;
  /**
   * Has to agree with `isChosen`, which by itself changes only the state for screen readers.
   */
  icon: number;
  isIconFirst?: boolean;
  rowID: string;
  labelID: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  iconStyle?: StyleProp<ImageStyle>;
}

const styles = ComponentLibraryStyles.Modal;

/** One option of a radio group. */
export function RadioRow({ label, isChosen, icon, isIconFirst = false, rowID, labelID, onPress, ...look }: Props) {
  // Built once and placed on one side of the label; the side also selects its style.
  const picture = (
    <Image
      source={icon}
      style={[styles.radioIcon, isIconFirst ? styles.iconBefore : styles.iconAfter, look.iconStyle]}
    />
  );
  return (
    <Touchable testID={rowID} role="radio" aria-checked={isChosen} onPress={onPress} style={[styles.radio, look.style]}>
      {isIconFirst && picture}
      <Text testID={labelID} style={[styles.radioLabel, look.labelStyle]}>
        {label}
      </Text>
      {!isIconFirst && picture}
    </Touchable>
  );
}
