import { Dimensions } from 'react-native';
import { textStyles } from '@/components/theme';
import { library } from '@/components/theme/library';

export const Colors = {
  codeViewBorderColor: library.code.edge,
  focusedCodeViewBorderColor: library.code.focused,
  codeColor: library.code.digit,
  coverColor: library.code.cover,
};

export const Constants = {
  autoFocus: false,
  verifyCodeLength: 5,
  codeViewBorderWidth: 1.5,
  codeViewBorderRadius: 5,
  codeFontSize: textStyles.input.fontSize,
  warningTitle: 'Warining',
  warningContent: 'Only numbers to be entered',
  warningButtonText: 'OK',
};

export const getScreenWidth = () => Dimensions.get('window').width;

/** Pads the array with empty cells. */
export function getCodeArray(codes: string[], length: number) {
  while (codes.length < length) codes.push('');
  return codes;
}
