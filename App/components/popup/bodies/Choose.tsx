import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { renderNode } from './renderNode';

export interface ChooseOptions {
  /** The options, rendered by the caller. */
  content?: ReactNode;
  cancelText: string;
  onCancel: (hidden: HidePopup) => void;
  contentStyle?: StyleProp<ViewStyle>;
}

export const Choose = ({
  content,
  cancelText,
  onCancel,
  contentStyle,
  hidden,
}: ChooseOptions & { hidden: HidePopup }) => (
  <View style={styles.column}>
    <View style={[styles.content, contentStyle]}>{renderNode(content, PopupStyles.modalContent)}</View>
    <Touchable onPress={() => onCancel(hidden)} style={styles.cancel}>
      <Text style={styles.label}>{cancelText}</Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  column: { width: 355, maxWidth: '100%', marginBottom: 10, borderRadius: 30 },
  content: { alignItems: 'center', marginBottom: 8, padding: 16, borderRadius: 12, backgroundColor: palette.card },
  cancel: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: palette.page,
  },
  label: { ...textStyles.title, ...font('Roboto-Regular'), fontWeight: 'normal', color: featureColors.popups.cancel },
});
