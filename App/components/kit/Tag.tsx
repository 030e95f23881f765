import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { Image } from './image';
import { Touchable } from './Touchable';

export { TagColorList } from './TagColorList';

interface Props {
  label?: string;
  /** Read out instead of the visible text. */
  accessibilityLabel?: string;
  /** Number of items that the chip stands for; 0 is not shown. */
  count?: number;
  startTime?: string;
  endTime?: string;
  active?: boolean;
  size?: 'mini' | 'auto' | 'max';
  isTimeslot?: boolean;
  /** Marks the selected chip with a blue border and a tick. */
  tick?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  /** With `isSingle`, a press anywhere removes the chip. */
  onRemove?: () => void;
  isSingle?: boolean;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Rendered instead of the label and the times. */
  children?: ReactNode;
}

const inBrackets = (count?: number) => (count ? ` (${count})` : '');

/** Maximum font scale for timeslots, so that three fit side by side even on the smallest phones. */
const MAX_FONT_SCALE = 1.2;

function TimeRange({ startTime, endTime, count, disabled, textStyle }: Props) {
  if (disabled)
    return (
      <Text maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.unavailable}>
        {I18n.t('checkout$.full')}
      </Text>
    );
  return (
    <View style={styles.times}>
      <Text maxFontSizeMultiplier={MAX_FONT_SCALE} style={[styles.text, textStyle]}>
        {startTime}
      </Text>
      <View style={styles.bar} />
      <Text maxFontSizeMultiplier={MAX_FONT_SCALE} style={[styles.text, textStyle]}>
        {endTime}
        {inBrackets(count)}
      </Text>
    </View>
  );
}

const Label = ({ label, count, disabled, textStyle }: Props) => (
  <Text numberOfLines={1} style={[styles.text, styles.label, textStyle, disabled && styles.full]}>
    {disabled ? I18n.t('checkout$.full') : label}
    {!!count && <Text style={styles.count}>{inBrackets(count)}</Text>}
  </Text>
);

/** A selectable chip: a filter, a category or a timeslot. */
const Tag = memo((props: Props) => {
  const { label, active, size = 'auto', isTimeslot = false, tick = false, disabled = false } = props;
  const removes = props.isSingle && props.onRemove;
  const choice = isTimeslot ? 'radio' : 'checkbox';
  return (
    <Touchable
      {...testID(TestIds.btnTag)}
      role={active === undefined ? 'button' : choice}
      accessibilityLabel={props.accessibilityLabel}
      aria-checked={active}
      disabled={disabled}
      visibleSize={28}
      onPress={removes || props.onPress}
      style={[
        styles.chip,
        isTimeslot ? styles.timeslot : styles.filter,
        disabled && styles.disabled,
        active && styles.active,
        sizes[size],
        tick && size === 'auto' && styles.besideTick,
        tick && active && styles.ticked,
        !!props.backgroundColor && { backgroundColor: props.backgroundColor },
        props.style,
      ]}
    >
      {props.children ?? (
        <>
          {!!label && <Label {...props} />}
          {!!props.startTime && !!props.endTime && <TimeRange {...props} />}
        </>
      )}
      {removes && <Image source={Images.greyClose} style={styles.close} />}
      {active && tick && <Image source={Images.tickCornerSmall} style={styles.corner} />}
    </Touchable>
  );
});
export default Tag;

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 30,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 5,
  },
  filter: { width: 100, marginRight: 10, marginBottom: 10, borderColor: palette.fill, backgroundColor: palette.fill },
  timeslot: { borderColor: palette.card, backgroundColor: palette.card },
  disabled: { borderColor: palette.faded, backgroundColor: palette.faded },
  active: { backgroundColor: featureColors.chips.chosen },
  besideTick: { paddingRight: 16 },
  ticked: { borderColor: palette.active },
  text: { ...textStyles.body, textAlign: 'center' },
  label: { lineHeight: 28 },
  full: { color: palette.onDark },
  unavailable: { ...textStyles.caption, color: palette.onDark },
  count: textStyles.body,
  times: { alignItems: 'center' },
  bar: { width: 1, height: 10, marginVertical: 2, backgroundColor: palette.disabled },
  close: { width: 8, height: 8, marginLeft: 6 },
  corner: { position: 'absolute', right: -1, bottom: -1, width: 18, height: 18 },
});
const sizes = StyleSheet.create({
  mini: { width: 30, paddingHorizontal: 0 },
  auto: { width: 'auto' },
  max: { paddingHorizontal: 0 },
});
