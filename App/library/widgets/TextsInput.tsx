/*
 * Forwards its props to ControlledTextField, with value required and multiline reduced to true or
 * false.
 */
import { ControlledTextField, type ControlledTextFieldProps } from './ControlledTextField';

export const TextsInput = ({ multiline, ...props }: ControlledTextFieldProps & { value: string }) => (
  <ControlledTextField {...props} multiline={multiline === true} />
);
