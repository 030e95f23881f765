import { StyleSheet, type TextStyle } from 'react-native';
import { font, palette, textStyles } from '@/components/theme';
import type { FormField } from '@/services/forms/records';

/** The text styles that the server's forms refer to by name. */
const STYLES_BY_NAME: Partial<Record<string, TextStyle>> = StyleSheet.create({
  title: { ...textStyles.subheading, ...font('Roboto-Bold'), marginBottom: 5 },
  title2: { ...textStyles.bodyLarge, marginTop: 15 },
  smallTitle: textStyles.caption,
  smallTitle2: { ...textStyles.caption, color: palette.text },
  normalTitle: textStyles.body,
  linkCardBigTitle: { ...textStyles.figure, ...font('Roboto-Regular'), fontWeight: 'normal', color: palette.brand },
  subTitle: { ...textStyles.caption, marginTop: 8 },
  noMgTop: { marginTop: 0 },
  mandatoryTopTitle: { ...textStyles.caption, position: 'absolute', top: 16, right: 16, color: palette.alert },
  spaceHorizontal: { ...font('Roboto-Bold'), marginHorizontal: 10 },
  spaceHorizontalMultiSelection: { ...font('Roboto-Bold'), marginHorizontal: 16 },
  greySeparator: { height: 7, marginTop: 8, marginBottom: 10, backgroundColor: palette.fill },
  tncField: { marginBottom: 24 },
  orderCancelTopText2: { ...textStyles.body, marginHorizontal: 6, marginTop: 15, marginBottom: 9 },
  orderId: { ...textStyles.subheading, color: palette.brand, paddingLeft: 5 },
  hintText: textStyles.caption,
});

export const _setStyleForComponent = ({ style = [] }: FormField) => style.flatMap((name) => STYLES_BY_NAME[name] ?? []);
