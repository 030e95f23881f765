import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { IconSet } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { SelectInput } from '@/components/wheel/SelectInput';
import { I18n } from '@/i18n';
import { normalizeContact } from '@/utils/text';
import type { FieldFrameProps } from './FieldFrame';
import type { BoundInputProps } from './FormKit';
import { Input, type InputProps } from './Input';

/** An e-mail address, or a mobile number with its country code. */
export interface Contact {
  inputValue: string;
  phonePrefixValue?: string;
}
export interface MultifunctionInputProps extends Omit<BoundInputProps<Contact>, 'defaultValue'>, FieldFrameProps {
  inputDefaultValue?: string;
  prefixDefaultValue?: string;
  /** Overrides the other props of the text field. */
  primaryInputProps?: InputProps;
}

const PREFIXES = ['+852', '+86', '+896', '+658'];
const looksLikePhone = (text: string) => /^\d{6,}$/.test(text);

/** Accepts an e-mail address or a mobile number, and asks for the country code once the text looks like a number. */
export function MultifunctionInput({
  name,
  onChange,
  onComponentWillUnmount,
  inputDefaultValue = '',
  prefixDefaultValue = PREFIXES[0],
  primaryInputProps,
  ...field
}: MultifunctionInputProps) {
  const [text, setText] = useState(inputDefaultValue);
  const [prefix, setPrefix] = useState<string | undefined>(prefixDefaultValue);
  const [hasPrefix, setHasPrefix] = useState(() => looksLikePhone(inputDefaultValue));

  const changeText = (typed: string) => {
    const next = normalizeContact(typed);
    const isPhone = looksLikePhone(next);
    setText(next);
    setHasPrefix(isPhone);
    onChange?.({ inputValue: next, phonePrefixValue: isPhone ? prefix : undefined });
  };
  const changePrefix = (next?: string) => {
    setPrefix(next);
    onChange?.({ inputValue: text, phonePrefixValue: next });
  };
  const removePrefix = () => {
    setHasPrefix(false);
    // If the number is edited, it has a country code again.
    setPrefix(prefixDefaultValue);
    onChange?.({ inputValue: text, phonePrefixValue: undefined });
  };
  return (
    <Input
      {...field}
      name={name}
      defaultValue={inputDefaultValue}
      onComponentWillUnmount={onComponentWillUnmount}
      onChange={changeText}
      placeholder={I18n.t('emailOrMobile')}
      autoComplete="username"
      autoCapitalize="none"
      autoCorrect={false}
      inputMode="email"
      prefix={
        hasPrefix && (
          <>
            <Touchable accessibilityLabel={I18n.t('forms.noCountryCode')} visibleSize={16} onPress={removePrefix}>
              <IconSet.IClose type="min" color={palette.quietText} />
            </Touchable>
            <SelectInput
              accessibilityLabel={I18n.t('forms.countryCode')}
              phonePrefix
              data={PREFIXES}
              value={prefix}
              // The wheel names the country too, as in "HK(+852)".
              onChange={([chosen]) => changePrefix(/\+\d+/.exec(chosen)?.[0])}
              style={styles.prefix}
            />
          </>
        )
      }
      {...primaryInputProps}
    />
  );
}

const styles = StyleSheet.create({
  prefix: { minWidth: 72, borderRightWidth: 1, borderColor: palette.line },
});
