import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds } from '@/utils/testIds';
import { ChoiceField } from './ChoiceField';
import { useNextPickerField } from './FieldFocusOrder';
import type { ValidationProps } from './useFieldValidation';

interface Props extends Pick<ValidationProps, 'customConstraint' | 'isSubmitError'> {
  label: string;
  /** The address that was found. */
  defaultValue: string;
  onPress: () => void;
  hint?: string;
}

/** Delay (ms) before an empty field shows its error, so that the search already covers the form. */
const OPENING = 200;

/** An address that is searched for instead of typed. */
export function SmartAddressInput({ label, defaultValue, onPress, hint, customConstraint, isSubmitError }: Props) {
  const [isTouched, setTouched] = useState(false);
  const field = useNextPickerField();
  const error = (isTouched || isSubmitError) && customConstraint?.(defaultValue);
  return (
    <View ref={field}>
      <ChoiceField
        id={TestIds.commonK7SmartAddressButtonInput}
        label={label}
        value={defaultValue}
        placeholder={I18n.t('forms.searchAddress')}
        error={error || undefined}
        onPress={() => {
          onPress();
          setTimeout(() => setTouched(true), OPENING);
        }}
      />
      {!!hint && !error && <Text style={styles.hint}>{hint}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({ hint: { ...textStyles.caption, marginTop: 4 } });
