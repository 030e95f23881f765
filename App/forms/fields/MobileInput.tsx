import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type TextInput, type TextInputProps } from 'react-native';
import { withoutAsterisk } from '@/components/form-kit/FieldFrame';
import { TextField } from '@/components/form-kit/TextField';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { SelectInput } from '@/components/wheel/SelectInput';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { FieldOption } from '@/services/forms/records';
import { stripCountryCode } from '@/utils/account/contacts';
import { TestIds, testID } from '@/utils/testIds';
import { useNextField } from './FieldFocusOrder';
import { InfoIcon } from './InfoIcon';
import { useFieldValidation, type ValidationProps } from './useFieldValidation';

interface Props extends Omit<ValidationProps, 'customConstraint'> {
  label?: string;
  placeholder?: string;
  /** Whether to ask for the country code too. */
  isMobile?: boolean;
  prefixData?: readonly FieldOption[];
  /** Requests the country codes again. Until they have loaded, only the current one is shown. */
  onPrefixMissing?: () => void;
  /** The id of the chosen country code. Undefined if the form has no field for it. */
  defaultPrefix?: string;
  prefixDisabled?: boolean;
  /** A fixed text that replaces the country codes. */
  leftLabel?: string;
  onPrefixChange?: (id: string) => void;
  customPrefixConstraint?: ValidationProps['customConstraint'];
  defaultMobileNo?: string;
  onMobileChange?: (number: string) => void;
  customMobileConstraint?: ValidationProps['customConstraint'];
  disabled?: boolean;
  returnKeyType?: TextInputProps['returnKeyType'];
  /** Key of the text in the tooltip. */
  toolTipsKey?: string;
  enableRightImage?: boolean;
  /** Shows a button that requests a one-time code. */
  enableOTPBtn?: boolean;
  /** The number has been verified: a badge replaces the button. */
  isLockRightBtn?: boolean;
  rightBtnTxt?: string;
  onRightBtnSelect?: (number: string) => void;
  mobileInputLoading?: () => void;
  inputProps?: TextInputProps;
}

/** A phone number with its country code. */
export function MobileInput({
  label = '',
  placeholder = '',
  isMobile = false,
  prefixData = [],
  onPrefixMissing,
  defaultPrefix,
  prefixDisabled = false,
  leftLabel = '',
  onPrefixChange,
  customPrefixConstraint,
  defaultMobileNo = '',
  onMobileChange,
  customMobileConstraint,
  disabled = false,
  returnKeyType,
  toolTipsKey,
  enableRightImage = false,
  enableOTPBtn = false,
  isLockRightBtn = false,
  rightBtnTxt = I18n.t('forms.sendCode'),
  onRightBtnSelect,
  mobileInputLoading,
  inputProps,
  ...checked
}: Props) {
  const [value, setValue] = useState(defaultMobileNo);
  const country = leftLabel || defaultPrefix;
  const number = stripCountryCode(value, country);
  const [previousNumber, setPreviousNumber] = useState(defaultMobileNo);
  if (previousNumber !== defaultMobileNo) {
    setPreviousNumber(defaultMobileNo);
    // As in `Input`, the typed text stays as it is until the field loses focus.
    if (number !== defaultMobileNo) setValue(defaultMobileNo);
  }
  const [prefixError, setPrefixError] = useState('');
  const { shown, check, clearResult } = useFieldValidation(
    { value: number, name: label || placeholder },
    { ...checked, customConstraint: customMobileConstraint },
  );
  const tellReady = useEffectEvent(() => mobileInputLoading?.());
  useEffect(() => {
    tellReady();
  }, []);

  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const proceed = useNextField(() => field.current?.focus());
  const isNext = returnKeyType === 'next';

  const prefix = prefixData.find(({ id }) => id === defaultPrefix);
  const choosePrefix = (chosen: string) => {
    const option = prefixData.find((prefix) => prefix.label === chosen);
    if (!option || option.id === defaultPrefix) return;
    onPrefixChange?.(option.id);
    setPrefixError(customPrefixConstraint?.(option.id) ?? '');
    // The number may have been pasted together with this code.
    const national = stripCountryCode(defaultMobileNo, option.id);
    if (national !== defaultMobileNo) {
      setValue(national);
      onMobileChange?.(national);
    }
    // The length of a number depends on its country.
    if (value) check(national);
  };
  const takesPrefix = isMobile && !leftLabel;
  const hasPrefixes = takesPrefix && prefixData.length > 0;
  const knownPrefix = takesPrefix && !hasPrefixes && defaultPrefix && `+${defaultPrefix.replace('+', '')}`;
  const name = withoutAsterisk(label) || placeholder || I18n.t('accessibility_mobile_input_text_field');
  const { fontScale, width } = useWindowDimensions();
  // On small phones, in zoomed browsers and with large letters, the whole number would not fit beside the country code.
  const isStacked = width < 280 || (enableOTPBtn && (fontScale > 1 || width < 360));
  // Aligned with the number beside it, below its label.
  const alignedStyle = { marginTop: isStacked ? 0 : textStyles.caption.lineHeight * fontScale };
  return (
    <View style={[styles.row, isStacked && styles.stacked]}>
      {hasPrefixes && (
        <View {...testID(TestIds.commonK7MobileInputViewDisplayPrefix)} style={[styles.prefix, alignedStyle]}>
          <SelectInput
            accessibilityLabel={I18n.t('forms.countryCode')}
            data={prefixData.map((option) => option.label)}
            value={prefix?.label}
            // "+852 Hong Kong" would leave no room for the number.
            shortenLabel={(label) => label.replace(/^(\+\d+) .*/, '$1')}
            disable={disabled || prefixDisabled}
            onChange={([chosen]) => choosePrefix(chosen)}
          />
        </View>
      )}
      {!!knownPrefix && (
        <Touchable
          accessibilityLabel={`${I18n.t('forms.countryCode')} ${knownPrefix}`}
          disabled={disabled || prefixDisabled}
          onPress={onPrefixMissing}
          style={[styles.prefix, styles.known, alignedStyle]}
        >
          <Text style={textStyles.bodyLarge}>{knownPrefix}</Text>
        </Touchable>
      )}
      {!!leftLabel && (
        <Text {...testID(TestIds.commonK7MobileInputTextLeftLabel)} style={[styles.fixed, alignedStyle]}>
          {leftLabel}
        </Text>
      )}
      <View style={styles.number}>
        <TextField
          {...testID(TestIds.commonK7MobileInputTextField)}
          ref={field}
          label={label}
          accessibilityLabel={name}
          placeholder={placeholder}
          value={value}
          error={shown || prefixError}
          errorTestID={TestIds.commonK7MobileInputTextError}
          editable={!disabled}
          inputMode="tel"
          // Next to a country code, only the national number is filled in.
          autoComplete={hasPrefixes || knownPrefix || leftLabel ? 'tel-national' : 'tel'}
          textContentType="telephoneNumber"
          returnKeyType={returnKeyType}
          submitBehavior={isNext ? 'submit' : undefined}
          onSubmitEditing={proceed}
          onChangeText={(text) => {
            const mobileNumber = stripCountryCode(text, country);
            setValue(text);
            setPrefixError('');
            onMobileChange?.(mobileNumber);
            check(mobileNumber);
          }}
          onFocus={() => {
            if (!checked.isSubmitError) clearResult();
          }}
          // Not `number`: if the country code was changed since, the form may have another one.
          onBlur={() => setValue(defaultMobileNo)}
          accessory={
            <>
              {enableRightImage && (
                <InfoIcon
                  toolTipsKey={toolTipsKey || 'default.mobile.input.tooltip'}
                  id={TestIds.commonK7MobileInputButtonEnableRightImage}
                />
              )}
              {enableOTPBtn && isLockRightBtn && (
                <Image
                  {...testID(TestIds.commonK7MobileInputImageLockRightButton)}
                  source={Images.otp_verified}
                  accessibilityLabel={I18n.t('forms.verified')}
                  style={styles.badge}
                />
              )}
              {enableOTPBtn && !isLockRightBtn && (
                <Touchable
                  {...testID(TestIds.commonK7MobileInputButtonLockRightButton)}
                  visibleSize={32}
                  onPress={() => onRightBtnSelect?.(number)}
                  style={styles.button}
                >
                  <Text {...testID(TestIds.commonK7MobileInputTextLockRightButton)} style={styles.buttonText}>
                    {rightBtnTxt}
                  </Text>
                </Touchable>
              )}
            </>
          }
          {...inputProps}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  stacked: { flexDirection: 'column', alignItems: 'stretch' },
  prefix: { minWidth: 84, borderBottomWidth: 1, borderColor: palette.line },
  known: { minHeight: 44, justifyContent: 'center' },
  fixed: { ...textStyles.bodyLarge, alignSelf: 'center' },
  number: { flex: 1 },
  badge: { width: 24, height: 24 },
  button: {
    minHeight: 32,
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: palette.brand,
  },
  buttonText: { ...textStyles.label, color: palette.onDark },
});
