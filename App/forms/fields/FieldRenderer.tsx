import { StyleSheet, Text, View, type TextInputProps } from 'react-native';
import { useSelector } from 'react-redux';
import { ErrorBoundary } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { textStyles } from '@/components/theme';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FieldOption, FormField } from '@/services/forms/records';
import type { RootState } from '@/store/reducers';
import { checkField as checkAmong, genConstraintResultToConstraints } from '../constraints';
import { _shouldShowField, hasEmail } from '../values';
import { AnswerPills } from './AnswerPills';
import { AttachmentEnquire } from './AttachmentEnquire';
import { autofillPropsFor } from './autofill';
import { BlinkInput } from './BlinkInput';
import { CaptchaComponent } from './CaptchaComponent';
import { CheckBoxComponent } from './CheckBoxComponent';
import { createOptionsLoader } from './createOptionsLoader';
import { DateInput } from './DateInput';
import { _getDisplayValueForSpecialCases, type FormDefaults, MOBILE_NAMES } from './displayValue';
import { isFieldDisabled, isMobileField, maxLengthOf, rulesOfPassword, withAsterisk } from './fieldFacts';
import { FieldIndexContext } from './FieldFocusOrder';
import { _setStyleForComponent } from './fieldStyles';
import { Input } from './Input';
import { InputWithCounter } from './InputWithCounter';
import { MessageBanner } from './MessageBanner';
import { MobileField } from './MobileField';
import { PickerInput } from './PickerInput';
import { RadioButton } from './RadioButton';
import { SelectiveProduct } from './SelectiveProduct';
import { StreetSearchField } from './StreetSearchField';
import { TermsAndPrivacy } from './TermsAndPrivacy';
import { textOf, textValueOf } from './textOf';
import { _getRelatedFieldsOnChange } from './toggles';
import { TwoColumnTextGroup } from './TwoColumnTextGroup';
import type { CheckResult, ValidationProps } from './useFieldValidation';
import { VerificationCodeInput } from './VerificationCodeInput';

/** A request to open the address search, and the callback for its answer. */
export interface AddressSearch {
  currentValue: string;
  updateAddress: (found: { text: string; area?: string; district?: string }) => void;
  isExpressDelivery?: boolean;
}

export interface FieldRendererProps extends Pick<ValidationProps, 'isSubmitError' | 'onEndEditing'> {
  formId?: string;
  /** All fields of the step, in order. */
  data: readonly FormField[];
  field: FormField;
  /** The field's index in `data`. */
  index: number;
  onChange: (value: string, index: number) => void;
  /** Changes several fields at once, by their names. */
  onMultiChange: (names: readonly string[], values: readonly string[]) => void;
  /** Returns the error for a value. The form decides, because it knows the values of all fields. */
  checkField?: (value: string, field: FormField) => CheckResult;
  formDefaultValue?: FormDefaults | null;
  /** Requests a one-time code for this phone number. */
  onRightBtnSelect?: (number: string) => void;
  mobileInputLoading?: () => void;
  typeAddressBook?: string;
  inputProps?: TextInputProps;
  /** Opens the address search, which fills in the street in forms with a "smart" address. */
  searchAddress?: (search: AddressSearch) => void;
  /** Shows a banner above the form that announces the new address search. */
  showUpdateReminder?: boolean;
  toggleAddressBottomSheet?: (isOpen?: boolean) => void;
  captchaRefresh?: number;
  captchaError?: string;
  /** Why the last attempt to send the form failed. */
  submitError?: string;
  /** Sent with a one-time code, to distinguish it from older ones. */
  otpPrefix?: string;
  /** Clears the one-time code. */
  shouldFlushComponent?: boolean;
  multiSelectionOptions?: readonly FieldOption[];
}

const Failed = ({ retry }: { retry: () => void }) => <NetErrorButton onPress={retry} style={styles.failed} />;

/** Renders one field of a form with the widget for its type. */
export function FieldRenderer(props: FieldRendererProps) {
  const { data, field, index, formDefaultValue, showUpdateReminder, toggleAddressBottomSheet } = props;
  const isShown = hasEmail(formDefaultValue)
    ? field.name !== Form.FORM_VIEW_NAME_INPUT_EMAIL
    : _shouldShowField({ fields: data, field });
  const banner = showUpdateReminder && index === 0 && (
    <MessageBanner mode="actionMode" onClick={toggleAddressBottomSheet} />
  );
  // The field of the mobile number includes its country code.
  const isInNext = field.type === Form.FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE && isMobileField(data[index + 1]);
  if (!isShown || field.type === Form.FORM_VIEW_TYPE_HIDDEN || isInNext) return banner || null;
  return (
    <FieldIndexContext value={index}>
      <View style={styles.field}>
        {banner}
        {/* Without a key, a field would inherit the state of the one that it replaces, such as the previous step's. */}
        <ErrorBoundary key={field.name} name={`field ${field.type}`} Failed={Failed}>
          <Widget {...props} />
        </ErrorBoundary>
      </View>
    </FieldIndexContext>
  );
}

function Widget({
  formId = '',
  data,
  field,
  index,
  onChange,
  onMultiChange,
  checkField = (next, fieldConstraints) => checkAmong(data, fieldConstraints, next),
  onRightBtnSelect,
  mobileInputLoading,
  typeAddressBook,
  inputProps,
  searchAddress,
  formDefaultValue,
  captchaRefresh,
  captchaError,
  submitError,
  otpPrefix,
  shouldFlushComponent,
  multiSelectionOptions = [],
  isSubmitError,
  onEndEditing,
}: FieldRendererProps) {
  const addressListLength = useSelector(({ account }: RootState) => account.addressList?.length);
  const languages = useSelector(({ form }: RootState) => form.optionsList?.LANGUAGE);
  // Re-renders once the shop's messages have loaded, which `textOf` reads.
  useSelector(({ base }: RootState) => base.appMsg);
  const { type, specialType, name = '', displayType = [] } = field;
  const value = textValueOf(field);
  const shownValue = _getDisplayValueForSpecialCases(field, {
    before: data[index - 1],
    defaults: formDefaultValue,
    languages,
  });
  const label = withAsterisk(textOf(field.label || field.description), specialType);
  const description = textOf(field.description);
  const disabled = isFieldDisabled(field);
  const passwordRules = rulesOfPassword(field);
  const handleChange = (next: string) => onChange(next, index);
  const checked: ValidationProps = {
    isSubmitError,
    onEndEditing,
    customConstraint: (next) => checkField(next, field),
  };
  const texts = { label, placeholder: textOf(field.placeholder).trim() };
  const isSmart = !!searchAddress && formId.endsWith('_smartAddress');
  const returnKeyType = index === data.length - 1 ? 'done' : 'next';

  if (displayType.includes(Form.FORM_DISPLAY_TYPE_TWO_COL_READ_ONLY)) {
    const text = field.optionList?.find(({ id }) => id === shownValue)?.label ?? shownValue;
    return <TwoColumnTextGroup label={label} text={text} description={field.label ? description : ''} />;
  }

  if (isMobileField(field))
    return (
      <MobileField
        {...texts}
        {...checked}
        {...{ data, field, index, onChange, checkField, onRightBtnSelect, mobileInputLoading, inputProps }}
        disabled={disabled}
        returnKeyType={returnKeyType}
      />
    );
  if (isSmart && name === Form.FORM_VIEW_NAME_STREET)
    return <StreetSearchField {...{ data, field, index, onChange, label, checked, searchAddress }} />;
  if (specialType === Form.FORM_VIEW_SPECIALTYPE_TNC)
    return (
      <TermsAndPrivacy
        content={label}
        isSelected={value === 'true'}
        onChangeSelected={(isOn) => handleChange(String(isOn))}
      />
    );

  switch (type) {
    case Form.FORM_VIEW_TYPE_TITLE:
    case Form.FORM_VIEW_TYPE_DISPLAY_TEXT: {
      const isTitle = type === Form.FORM_VIEW_TYPE_TITLE;
      return (
        <Text
          role={isTitle ? 'heading' : undefined}
          style={[isTitle ? styles.title : textStyles.body, _setStyleForComponent(field)]}
        >
          {label || textOf(value)}
        </Text>
      );
    }
    case Form.FORM_VIEW_TYPE_MULTI_SELECTION:
      if (multiSelectionOptions.length > 0)
        return (
          <AnswerPills
            label={label}
            options={multiSelectionOptions}
            value={value}
            onChange={(next) => onMultiChange([name], [next])}
          />
        );
      return (
        <SelectiveProduct {...checked} label={label} value={value} onChange={handleChange} inapplicable={disabled} />
      );
    case Form.FORM_VIEW_TYPE_SELECT:
    case Form.FORM_VIEW_TYPE_RADIO_OPTIONS:
    case Form.FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE:
      return (
        // Highlighted when the address search fills it in, which the shopper might not notice.
        <BlinkInput animation={isSmart} data={field} arrSelected={field.optionList}>
          <PickerInput
            {...texts}
            {...checked}
            data={field.optionList}
            requestOptions={createOptionsLoader(field, { data, onChange })}
            value={value}
            onChangeText={handleChange}
            disabled={disabled}
          />
        </BlinkInput>
      );
    case Form.FORM_VIEW_TYPE_CAPTCHA:
      return (
        <CaptchaComponent
          {...checked}
          labelRequired={label}
          index={index}
          onChange={onChange}
          captchaRefresh={captchaRefresh}
          captchaError={captchaError}
          disabled={disabled}
          returnKeyType={returnKeyType}
        />
      );
    case Form.FORM_VIEW_TYPE_ATTACHMENTS:
      return (
        <AttachmentEnquire
          label={label}
          uploadTips={field.label ? description : ''}
          // The value is one string, and data URLs contain no spaces.
          attachment={value.split(' ').filter(Boolean)}
          onChange={(photos) => handleChange(photos.join(' '))}
        />
      );
    case Form.FORM_VIEW_TYPE_OTP_SMS:
      return (
        <VerificationCodeInput
          label={label}
          onCodeChange={handleChange}
          isError={isSubmitError}
          error={isSubmitError ? submitError : undefined}
          otpPrefix={otpPrefix}
          shouldFlushInput={shouldFlushComponent}
        />
      );
    case Form.FORM_VIEW_TYPE_DATE:
    case Form.FORM_VIEW_TYPE_DATE_SELECT:
      return (
        <DateInput {...checked} label={label} selectedDate={value} onChangeText={handleChange} disabled={disabled} />
      );
    case Form.FORM_VIEW_TYPE_TEXT_AREA:
      return (
        <InputWithCounter
          {...checked}
          title={label}
          placeholder={texts.placeholder}
          maxTextLength={maxLengthOf(field)}
          initialValue={value}
          onChange={handleChange}
          disabled={disabled}
        />
      );
    case Form.FORM_VIEW_TYPE_RADIO:
    case Form.FORM_VIEW_TYPE_TOGGLER:
    case Form.FORM_VIEW_TYPE_CHECKBOX_SELECT_ALL:
      return (
        <RadioButton
          accessibilityLabel={label}
          // An empty string would count as "on".
          isSelected={value || 'false'}
          disabled={disabled}
          onPress={(next) => {
            const relatedFields = _getRelatedFieldsOnChange(data, field, next);
            if (relatedFields) onMultiChange(relatedFields.names, relatedFields.values);
            else handleChange(next);
          }}
          otherView={<Text style={styles.toggle}>{label}</Text>}
        />
      );
    case Form.FORM_VIEW_TYPE_CHECKBOX:
      return (
        <CheckBoxComponent
          label={label}
          description={field.label ? description : ''}
          isSelected={value === 'true'}
          noTopBorder
          isTransparent
          onChangeSelected={(isOn) => handleChange(String(isOn))}
          typeAddressBook={typeAddressBook}
          addressListLength={addressListLength}
        />
      );
    case undefined:
    default:
      return (
        <Input
          {...texts}
          {...checked}
          hint={field.label ? description : ''}
          toolTipsKey={field.tooltip}
          // A corrected number is sent as it is shown, so it must not include a hidden country code.
          defaultValue={!disabled && MOBILE_NAMES.includes(name) ? value : shownValue}
          password={type === Form.FORM_VIEW_TYPE_PASSWORD}
          isCode={name === Form.FORM_VIEW_DTOFIELDS_INVITATIONCODES}
          rulesFor={passwordRules && ((next) => genConstraintResultToConstraints(data, next, passwordRules))}
          disabled={disabled}
          returnKeyType={returnKeyType}
          multiline={specialType === Form.FORM_VIEW_SPECIAL_TYPE_MULTILINE}
          rows={value.split('\n').length}
          onChange={handleChange}
          inputProps={{ ...autofillPropsFor(field), ...inputProps }}
        />
      );
  }
}

const styles = StyleSheet.create({
  failed: { paddingTop: 38 },
  field: { flexGrow: 1, paddingVertical: 8 },
  title: textStyles.subheading,
  toggle: { ...textStyles.body, flexShrink: 1 },
});
