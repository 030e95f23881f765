import type { ComponentProps, ComponentType } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { palette, textStyles } from '@/components/theme';
import { SelectInput } from '@/components/wheel/SelectInput';
import { SelectInputIndex } from '@/components/wheel/SelectInputIndex';
import { TestIds, testID } from '@/utils/testIds';
import { FieldFrame, withoutAsterisk, type FieldFrameProps } from './FieldFrame';
import type { FieldOption, Form } from './FormKit';
import { Input, type InputProps } from './Input';
import { MultifunctionInput, type Contact, type MultifunctionInputProps } from './MultifunctionInput';

type Select = Partial<ComponentProps<typeof SelectInput>>;
type SelectIndex = Partial<ComponentProps<typeof SelectInputIndex>>;

/** The kinds of inputs, with the value that the form holds for each. */
type Kind =
  | {
      type?: 'input';
      fieldOption?: FieldOption;
      inputProps?: InputProps;
      /** Shown before the text. */
      Prefix?: ComponentType;
    }
  | { type: 'multiInput'; fieldOption?: FieldOption<Contact>; inputProps?: MultifunctionInputProps }
  | { type: 'selectInput'; fieldOption?: FieldOption<readonly [string]>; inputProps?: Select }
  | { type: 'selectInputIndex'; fieldOption?: FieldOption<number | readonly [number]>; inputProps?: SelectIndex };

type Props = Kind &
  Pick<Form, 'getFieldDecorator' | 'errorList'> &
  Pick<FieldFrameProps, 'label' | 'labelStyle'> & {
    name: string;
    /** A hint below the field. */
    prompt?: string;
    /** Shows the error in the label's place instead of below the field. */
    errorBefore?: boolean;
    style?: StyleProp<ViewStyle>;
  };

/** One row of a form: a label, a field and its error. */
export function FormItem({ label = '', labelStyle, prompt, errorBefore = false, style, ...row }: Props) {
  const error = row.errorList.find(({ name }) => name === row.name)?.message;
  const hasError = row.errorList.some(({ name, dependName = name }) => dependName === row.name);
  const isAbove = errorBefore && !!error;
  return (
    <View style={style}>
      {isAbove && (
        <LiveRegionText {...testID(TestIds.commonInputTextErrorMessage)} style={styles.error}>
          {error}
        </LiveRegionText>
      )}
      <Field {...row} name={row.name} label={label} shown={isAbove ? {} : { label, labelStyle, error, hasError }} />
      {!!prompt && <Text style={styles.prompt}>{prompt}</Text>}
    </View>
  );
}

type FieldProps = Kind &
  Pick<Form, 'getFieldDecorator'> & {
    name: string;
    label: string;
    /** The label and the error, if the field shows them itself. */
    shown: FieldFrameProps;
  };
function Field({ getFieldDecorator, name, label, shown, ...row }: FieldProps) {
  switch (row.type) {
    case 'multiInput':
      return getFieldDecorator(name, { ...row.fieldOption, type: row.type })(
        <MultifunctionInput {...shown} {...row.inputProps} />,
      );
    case 'selectInput':
      return (
        <FieldFrame {...shown}>
          {getFieldDecorator(name, { ...row.fieldOption, type: row.type })(
            <SelectInput accessibilityLabel={withoutAsterisk(label)} style={styles.select} {...row.inputProps} />,
          )}
        </FieldFrame>
      );
    case 'selectInputIndex':
      return (
        <FieldFrame {...shown}>
          {getFieldDecorator(name, { ...row.fieldOption, type: row.type })(
            <SelectInputIndex accessibilityLabel={withoutAsterisk(label)} style={styles.select} {...row.inputProps} />,
          )}
        </FieldFrame>
      );
    case 'input':
    case undefined:
      return getFieldDecorator(
        name,
        row.fieldOption,
      )(
        <Input
          accessibilityLabel={withoutAsterisk(label)}
          {...shown}
          prefix={row.Prefix && <row.Prefix />}
          {...row.inputProps}
        />,
      );
  }
}

const styles = StyleSheet.create({
  error: { ...textStyles.caption, color: palette.alert },
  prompt: { ...textStyles.caption, marginTop: 6 },
  select: { flex: 1 },
});
