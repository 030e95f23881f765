import { TextsField, type TextsFieldProps } from './TextsField';

export const TextsInput = ({ multiline, ...props }: TextsFieldProps & { value: string }) => (
  <TextsField {...props} multiline={multiline === true} />
);
