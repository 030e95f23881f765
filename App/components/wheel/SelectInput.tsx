import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { ArrowDown } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { wheelRows, showAppWheelPickerModal } from './AppWheelPicker';

const PREFIX_LABELS: Partial<Record<string, string>> = { '+853': 'MO(+853)', '+852': 'HK(+852)', '+86': 'CN(+86)' };
const PREFIXES = ['MO(+853)', 'HK(+852)', 'CN(+86)'];

interface Props {
  accessibilityLabel: string;
  data?: readonly string[];
  value?: string;
  /** Also called with the initial value, and when a new list lacks the selected one. */
  onChange?: (chosen: readonly [label: string]) => void;
  /** If false, the selection stays even when a new list lacks it. */
  whenDataChangeNeedUpdateValue?: boolean;
  /** Offers the country codes of phone numbers. `value` may be a code without its country. */
  phonePrefix?: boolean;
  /** Always shows `value`, even after another selection. */
  searchStore?: boolean;
  disable?: boolean;
  hiddenArrow?: boolean;
  /** Shortens the chosen text for the field; the sheet shows it in full. */
  shortenLabel?: (label: string) => string;
  /** Shows the number of options in the sheet. */
  showTotal?: boolean;
  validatePhone?: (label: string) => void;
  arrowColor?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A field whose value is chosen from a list of texts, in a sheet. */
export function SelectInput({
  accessibilityLabel,
  data = PREFIXES,
  value = '',
  onChange,
  whenDataChangeNeedUpdateValue = true,
  phonePrefix = false,
  searchStore = false,
  disable = false,
  hiddenArrow = false,
  shortenLabel = (label) => label,
  showTotal = false,
  validatePhone,
  arrowColor = palette.quietText,
  style,
  textStyle,
}: Props) {
  const [previousValue, setPreviousValue] = useState(value);
  const [current, setCurrent] = useState(value);
  if (previousValue !== value) {
    setPreviousValue(value);
    setCurrent(value);
  }

  const [list, setList] = useState(data);
  const [losses, setLosses] = useState(0);
  if (list !== data) {
    setList(data);
    if (!phonePrefix && data.length && whenDataChangeNeedUpdateValue && !data.includes(current)) {
      setCurrent(value);
      setLosses(losses + 1);
    }
  }
  const reportChange = useEffectEvent(() => onChange?.([current]));
  // The result of `onChange` must not be returned to React, which would call it as a cleanup function.
  useEffect(() => {
    reportChange();
  }, [losses]);

  const close = useRef<() => void>(undefined);
  useEffect(() => () => close.current?.(), []);
  function openPicker() {
    if (!data.length) return;
    const rows = phonePrefix ? PREFIXES : data;
    // Some callers pass "HK-Hong Kong" for "HK".
    const candidates = [current, phonePrefix ? PREFIX_LABELS[current] : current.split('-')[0]];
    close.current = showAppWheelPickerModal({
      title: showTotal ? `${I18n.t('cart$.orderTotal')}(${data.length})` : accessibilityLabel,
      data: wheelRows(rows),
      value: candidates.find((label) => label !== undefined && rows.includes(label)),
      confirmButtonOnPress(label) {
        setCurrent(label);
        onChange?.([label]);
        validatePhone?.(label);
      },
    });
  }
  const visibleValue = searchStore ? value : current;
  return (
    <Touchable
      accessibilityLabel={
        visibleValue === accessibilityLabel ? visibleValue : `${accessibilityLabel} ${visibleValue}`.trim()
      }
      aria-haspopup="dialog"
      disabled={disable}
      onPress={openPicker}
      style={[styles.field, style]}
    >
      <Text numberOfLines={1} style={[styles.text, textStyle]}>
        {shortenLabel(visibleValue)}
      </Text>
      {!hiddenArrow && <ArrowDown thin type="min" color={arrowColor} style={styles.arrow} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  text: { ...textStyles.bodyLarge, flexGrow: 1, flexShrink: 1 },
  arrow: { width: 20, height: 20 },
});
