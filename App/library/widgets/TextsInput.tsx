import { TextsField, type TextsFieldProps } from './TextsField';

/** A field to type in. */
export const TextsInput = ({ multiline, ...props }: TextsFieldProps & { value: string }) => (
  <TextsField {...props} multiline={multiline === true} />
);
