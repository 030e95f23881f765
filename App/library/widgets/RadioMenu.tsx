/*
 * Draws a radio group directly in the page, with one `RadioRow` for each option in a scroll view.
 * It holds no selection: a tap reports the row's index, and the rows change only when the parent
 * passes a new `selectIndex`.
 */
import { ScrollView, type ImageStyle, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { RadioRow } from './RadioRow';
import { useTestIds, type TestIdParts } from './useTestIds';

interface Props {
  accessibilityLabel?: string;
  /**
   * Nothing is drawn unless this is an array.
   */
  option?: readonly string[];
  /** The selection is held by the parent. */
  selectIndex?: number;
  /**
   * Also called for a tap on the row that is already chosen, since the index is not compared
   * first.
   */
  onRadioSelect?: (position: number) => void;
  /** "left" puts the icon before the label. */
  position?: string;
  borderless?: boolean;
  /**
   * Image source for rows that are not chosen; `iconOn` takes its place on the chosen one. Both
   * default to the library's radio icons.
   */
  icon?: number;
  iconOn?: number;
  menuStyle?: StyleProp<ViewStyle>;
  optionStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  labelStyle?: StyleProp<TextStyle>;
  /** Additional styles for the selected row. */
  optionOnStyle?: StyleProp<ViewStyle>;
  /**
   * Comes after `iconStyle` in the style list, so it wins where both set the same property. The
   * row and label styles work the same way.
   */
  iconOnStyle?: StyleProp<ImageStyle>;
  labelOnStyle?: StyleProp<TextStyle>;
  testId?: TestIdParts;
}

const styles = ComponentLibraryStyles.Modal;

export function RadioMenu({
  accessibilityLabel,
  option,
  selectIndex,
  onRadioSelect,
  position,
  borderless = false,
  icon = ComponentLibraryIcons.radio_off(),
  iconOn = ComponentLibraryIcons.radio_on(),
  testId,
  ...look
}: Props) {
  const identifier = useTestIds(testId);
  // This exit has to stay below the hook above, because React needs the same hooks to run on each
  // render.
  if (!Array.isArray(option)) return null;
  return (
    <ScrollView role="radiogroup" accessibilityLabel={accessibilityLabel} style={[styles.list, look.menuStyle]}>
      {(option as readonly string[]).map((label, index) => {
        // With three options and a `selectIndex` of 1, only the middle row gets `iconOn` and the
        // additional styles. An index that is missing or out of range leaves all rows unchosen.
        const isChosen = index === selectIndex;
        return (
          <RadioRow
            key={index}
            label={label}
            isChosen={isChosen}
            icon={isChosen ? iconOn : icon}
            isIconFirst={position === 'left'}
            rowID={identifier('button-')}
            labelID={identifier('text-', '-buttonText')}
            onPress={() => onRadioSelect?.(index)}
            style={[borderless && styles.borderless, look.optionStyle, isChosen && look.optionOnStyle]}
            labelStyle={[look.labelStyle, isChosen && look.labelOnStyle]}
            iconStyle={[look.iconStyle, isChosen && look.iconOnStyle]}
          />
        );
      })}
    </ScrollView>
  );
}
