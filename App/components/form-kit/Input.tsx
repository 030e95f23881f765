import { useState } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Bound } from './FormKit';

export interface InputProps extends Omit<TextInputProps, 'onChange' | 'value' | 'style'>, Bound {
  /** The button that empties it is pale. */
  lightClearIcon?: boolean;
}

/** A line of text that can be emptied. */
export function Input({
  name,
  defaultValue = '',
  onChange,
  onChangeText,
  lightClearIcon = false,
  onFocus,
  onBlur,
  ...props
}: InputProps) {
  const [text, setText] = useState(defaultValue);
  const [isFocused, setFocused] = useState(false);
  function change(changed: string) {
    setText(changed);
    onChange?.(changed);
    onChangeText?.(changed);
  }
  return (
    <View style={[styles.line, isFocused && styles.focused]}>
      <TextInput
        placeholderTextColor={Colors.grey}
        {...props}
        value={text}
        onChangeText={change}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={styles.input}
      />
      {!!text && (
        <Touchable accessibilityLabel={I18n.t('clear')} drawn={18} onPress={() => change('')}>
          <IconSet.IClose type="min" color={lightClearIcon ? Colors.grey : Colors.lridium} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: '#E6E7E8' },
  focused: { borderColor: Colors.lightBlue },
  input: {
    ...font('Roboto-Regular'),
    flex: 1,
    height: 44,
    fontSize: 16,
    color: Colors.lridium,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
