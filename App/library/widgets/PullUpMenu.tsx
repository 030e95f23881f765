/*
 * Shows a sheet at the bottom with radio rows, wheels or the caller's children, and below them an
 * apply button or the caller's own buttons. Choices change a draft kept in state, and the parent
 * hears of them through `onApplySelect`. New selection props replace the draft, and dismissing the
 * sheet puts it back to the props. The sheet does not close itself: the parent has to change
 * `visible`.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { Wheel, type WheelRow } from '@/components/wheel/Wheel';
import { AppOverlay } from './AppOverlay';
import { Button } from './Button';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { RadioRow } from './RadioRow';
import { useTestIds, type TestIdParts } from './useTestIds';

export interface Selection {
  /** The index of the selected row. */
  selectIndex?: number;
  /** The selected value of each wheel. */
  selectIndices?: readonly string[];
}
export interface MenuProps extends Selection {
  /**
   * Decides which of `option`, `options` and `children` is drawn; the others are ignored.
   * "dropdown" also needs `selectIndices`, without which no wheels appear.
   */
  menuType?: 'radio' | 'dropdown' | 'children';
  /** The rows of "radio". */
  option?: readonly string[];
  /** The wheels of "dropdown", side by side. */
  options?: readonly (readonly WheelRow[])[];
  /**
   * Serves as the heading, and also as the accessibility label of the radio list and of each
   * wheel.
   */
  optionTitle?: string;
  optionButtonLabel?: string;
  /**
   * Receives the whole draft, so both `selectIndex` and `selectIndices` are there, whichever kind
   * of menu is shown.
   */
  onApplySelect?: (selection: Selection) => void;
  testId?: TestIdParts;
}
interface Props extends MenuProps {
  visible?: boolean;
  onDismiss?: () => void;
  /**
   * Hides only the apply button; buttons from `optionButtonLabels` still show.
   */
  optionButtonInvisible?: boolean;
  /** Buttons that replace the one that applies the selection. The arrays below configure them by index. */
  optionButtonLabels?: readonly string[];
  /**
   * The sheet does not pass its selection to these actions.
   */
  optionButtonActions?: readonly (() => void)[];
  optionButtonColors?: readonly string[];
  optionButtonInvertColors?: readonly boolean[];
  optionButtonStyles?: readonly StyleProp<ViewStyle>[];
  optionButtonLabelStyles?: readonly StyleProp<TextStyle>[];
  menuStyle?: StyleProp<ViewStyle>;
  /**
   * Becomes 0 when it is missing or not a number, since `Number(undefined)` is NaN and falls back
   * to 0.
   */
  backgroundOpacity?: number;
  backgroundHexCode?: string;
  children?: ReactNode;
}

const { Modal: styles, Select } = ComponentLibraryStyles;

/** A bottom sheet with options. The selection takes effect when it is applied. */
export function PullUpMenu({
  visible = false,
  menuType = 'radio',
  option,
  options = [],
  selectIndex,
  selectIndices,
  optionTitle = '',
  optionButtonLabel = '',
  optionButtonInvisible = false,
  onApplySelect,
  onDismiss,
  menuStyle,
  backgroundOpacity,
  backgroundHexCode,
  testId,
  children,
  ...extra
}: Props) {
  const selectedProps = { selectIndex, selectIndices };
  // The draft. The initial value is read on the first render only, so later props have to be
  // copied in by the check below.
  const [selection, setSelection] = useState<Selection>(selectedProps);
  // Applying an unchanged sheet must not undo a selection that its parent has made in the meantime.
  const [previousProps, setPreviousProps] = useState(selectedProps);
  // The arrays are compared by content, because a parent may build a new one for each render:
  // ["1", "20"] joins to "1,20" both times and the draft is kept. Setting state during the render
  // makes React render again before anything is shown, so the old selection does not flash up.
  // Storing the props that were just seen makes the check false the next time and ends the
  // repetition.
  if (previousProps.selectIndex !== selectIndex || previousProps.selectIndices?.join() !== selectIndices?.join()) {
    setPreviousProps(selectedProps);
    setSelection(selectedProps);
  }
  const title = useTestIds(testId);
  // Rows and the apply button have a fallback id for menus without a `testId`; the ids from
  // `title` have none.
  const identifier = useTestIds(testId ?? { id: 'PullUpMenu' });
  // Missing labels and an empty list both lead to the single apply button.
  const buttons = extra.optionButtonLabels ?? [];

  // A wheel shows a row in its middle from the start, so that row counts as selected before the wheel is turned.
  const chosen =
    selection.selectIndices &&
    options.map(
      (rows, index) => (rows.find(({ value }) => value === selection.selectIndices?.[index]) ?? rows[0])?.value ?? '',
    );
  // Builds on `chosen` and not on the raw draft, so the other wheels keep the rows they show. Take
  // wheels with "1", "2" and "10", "20", and a draft of ["2", "x"]: "x" matches no row, so
  // `chosen` is ["2", "10"]. Turning wheel 0 to "1" then stores ["1", "10"]. A wheel without rows
  // counts as an empty string.
  const turnWheel = (wheel: number, value: string) =>
    setSelection({
      ...selection,
      selectIndices: chosen?.map((selected, index) => (index === wheel ? value : selected)),
    });

  // Radio taps and wheel turns only call `setSelection`. The apply button sends `chosen` in place
  // of the draft's `selectIndices`, so wheels that were not touched are reported with the row they
  // show.
  return (
    <AppOverlay
      visible={visible}
      animationType="slide"
      align="flex-end"
      backgroundID={title('buttonTitle-')}
      backdrop={{ color: backgroundHexCode, opacity: Number(backgroundOpacity) || 0 }}
      onDismiss={() => {
        // The component stays mounted while hidden, and unchanged props do not trigger the check
        // above. Without this reset, a choice that was given up would still be there at the next
        // opening.
        setSelection(selectedProps);
        onDismiss?.();
      }}
    >
      <View style={[styles.sheet, menuStyle]}>
        <Image source={ComponentLibraryIcons.modal_top_bar()} style={styles.topBar} />
        <Text testID={title('text-', 'ButtonTitleText')} role="heading" style={styles.title}>
          {optionTitle}
        </Text>
        {menuType === 'radio' && Array.isArray(option) && (
          <ScrollView role="radiogroup" accessibilityLabel={optionTitle} style={[styles.list, styles.sheetList]}>
            {(option as readonly string[]).map((label, index) => (
              <RadioRow
                key={index}
                label={label}
                isChosen={index === selection.selectIndex}
                icon={
                  index === selection.selectIndex ? ComponentLibraryIcons.radio_on() : ComponentLibraryIcons.radio_off()
                }
                rowID={identifier('buttonRadil-')}
                labelID={identifier('text-', '-radioButtonText')}
                onPress={() => setSelection({ ...selection, selectIndex: index })}
              />
            ))}
          </ScrollView>
        )}
        {menuType === 'dropdown' && chosen && (
          <View style={Select.picker}>
            {options.map((rows, index) => (
              <View key={index} style={Select.column}>
                <Wheel
                  data={rows}
                  value={chosen[index] ?? ''}
                  accessibilityLabel={optionTitle}
                  onValueChanged={({ item }) => turnWheel(index, item.value)}
                />
              </View>
            ))}
          </View>
        )}
        {menuType === 'children' && children}
        {!optionButtonInvisible && !buttons.length && (
          <Touchable
            testID={identifier('buttonOption-')}
            onPress={() => onApplySelect?.({ ...selection, selectIndices: chosen })}
            style={styles.apply}
          >
            <Text style={styles.applyLabel}>{optionButtonLabel}</Text>
          </Touchable>
        )}
        {buttons.length > 0 && (
          <View style={styles.buttons}>
            {buttons.map((label, index) => (
              <Button
                key={index}
                label={label}
                testId={{ id: label }}
                onPress={extra.optionButtonActions?.[index]}
                buttonStyle={extra.optionButtonStyles?.[index]}
                labelStyle={extra.optionButtonLabelStyles?.[index]}
                colorCode={extra.optionButtonColors?.[index] || undefined}
                invertColor={extra.optionButtonInvertColors?.[index]}
              />
            ))}
          </View>
        )}
      </View>
    </AppOverlay>
  );
}
