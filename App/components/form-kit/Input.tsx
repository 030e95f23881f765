import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { ClearIcon } from '@/components/kit/ClearIcon';
import { EventEmitter } from '@/utils/EventEmitter';
import { TestIds, testID } from '@/utils/testIds';
import type { BoundInputProps } from './FormKit';
import { PasswordIcon } from './PasswordIcon';
import { PwValid } from './PwValid';
import { TextField, type TextFieldProps } from './TextField';

type Own = 'accessory' | 'defaultValue' | 'onBlur' | 'onChange' | 'value';
export interface InputProps extends BoundInputProps, Omit<TextFieldProps, Own> {
  onBlur?: () => void;
  /** Shown before the clear button. */
  suffix?: ReactNode;
  /** Texts sent with this event of the app are entered as if typed. */
  changeValue?: { key?: string };
  lightClearIcon?: boolean;
}

/** The text field of hand-written forms. For a new password, it lists the rules that are met or missing. */
export function Input({
  name = '',
  defaultValue = '',
  onChange,
  onComponentWillUnmount,
  onChangeText,
  suffix,
  changeValue: { key } = {},
  lightClearIcon = false,
  secureTextEntry = false,
  ...props
}: InputProps) {
  const [text, setText] = useState(defaultValue);
  const [isHidden, setHidden] = useState(secureTextEntry);
  const handleChange = (next: string) => {
    setText(next);
    onChange?.(next);
    onChangeText?.(next);
  };
  useEffect(() => () => onComponentWillUnmount?.(name), [onComponentWillUnmount, name]);
  const receiveValue = useEffectEvent((value: unknown) => typeof value === 'string' && handleChange(value));
  useEffect(() => {
    if (!key) return undefined;
    const listener = (value: unknown) => void receiveValue(value);
    EventEmitter.on(key, listener);
    return () => EventEmitter.off(key, listener);
  }, [key]);
  return (
    <>
      <TextField
        {...testID(TestIds.commonInputInputPrefixField)}
        errorTestID={TestIds.commonInputTextErrorMessage}
        {...props}
        value={text}
        secureTextEntry={isHidden}
        onChangeText={handleChange}
        accessory={
          <>
            {suffix}
            {secureTextEntry ? (
              <PasswordIcon isHidden={isHidden} toggle={() => setHidden(!isHidden)} />
            ) : (
              <ClearIcon
                value={text}
                clearText={() => handleChange('')}
                error={!!props.error}
                lightClearIcon={lightClearIcon}
              />
            )}
          </>
        }
      />
      {props.textContentType === 'newPassword' && <PwValid value={text} />}
    </>
  );
}
