import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useClosedKeyboard } from '@/components/keyboard/useClosedKeyboard';
import { Touchable } from '@/components/kit/Touchable';
import { Modal } from '@/components/popup/Modal';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Wheel, type WheelRow } from './Wheel';

interface WheelOptions {
  title?: string;
  data: readonly WheelRow[];
  value?: string;
  cancelButtonText?: string;
  confirmButtonText?: string;
}
interface Props extends WheelOptions {
  onCancel: () => void;
  onConfirm: (value: string) => void;
}

export const wheelRows = (labels: readonly string[]): WheelRow[] => labels.map((label) => ({ value: label, label }));

/** A wheel below a bar with its title and buttons. */
export function AppWheelPicker({
  title = '',
  data,
  value = '',
  cancelButtonText = I18n.t('cancel'),
  confirmButtonText = I18n.t('ok'),
  onCancel,
  onConfirm,
}: Props) {
  const { bottom } = useSafeAreaInsets();
  useClosedKeyboard(true);
  // If the wheel is not turned, the row in its middle is selected.
  const [selectedValue, setSelectedValue] = useState(() =>
    data.some((row) => row.value === value) ? value : (data[0]?.value ?? ''),
  );
  const renderButton = (text: string, onPress: () => void) => (
    <Touchable onPress={onPress} style={styles.button}>
      <Text style={textStyles.link}>{text}</Text>
    </Touchable>
  );
  return (
    // The host leaves out the bottom safe area, so this extends the background into it.
    <View style={[styles.sheet, { marginBottom: -bottom, paddingBottom: bottom }]}>
      <View style={styles.bar}>
        {renderButton(cancelButtonText, onCancel)}
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {renderButton(confirmButtonText, () => onConfirm(selectedValue))}
      </View>
      <Wheel
        data={data}
        value={selectedValue}
        accessibilityLabel={title || I18n.t('forms.choose')}
        onValueChanged={({ item }) => setSelectedValue(item.value)}
      />
    </View>
  );
}

interface Options extends WheelOptions {
  confirmButtonOnPress: (value: string) => void;
  cancelButtonOnPress?: () => void;
  /** Called whenever the sheet closes, after the other callbacks. */
  customOnClose?: () => void;
}

/** Opens a sheet with a wheel to select from a list. Returns a function that closes it without a selection. */
export function showAppWheelPickerModal({
  confirmButtonOnPress,
  cancelButtonOnPress,
  customOnClose,
  ...wheel
}: Options) {
  const close = () => {
    if (!sheet.isOpen()) return;
    customOnClose?.();
    sheet.hidden();
  };
  const cancel = () => {
    cancelButtonOnPress?.();
    close();
  };
  const sheet = new Modal({
    ...wheel,
    animationType: 'slide',
    align: 'flex-end',
    backgroundOnPress: cancel,
    onCancel: cancel,
    onConfirm: (value: string) => {
      confirmButtonOnPress(value);
      close();
    },
    children: AppWheelPicker,
  });
  sheet.show();
  return close;
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: palette.card,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderColor: palette.line,
  },
  button: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 20 },
  title: { ...textStyles.subheading, flexShrink: 1, paddingVertical: 12, textAlign: 'center' },
});
