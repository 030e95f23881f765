import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { PopupButton } from './PopupButton';
import { PopupText } from './PopupText';
import { renderNode } from './renderNode';

export interface CommonErrorMsgOptions {
  title?: string;
  content: ReactNode;
  cancelText?: string;
  onCancel: (hidden: HidePopup) => void;
  noTitle?: boolean;
}

export const CommonErrorMsgPopup = ({
  title,
  content = '',
  cancelText = I18n.t('modalConfirm'),
  onCancel,
  noTitle = false,
  hidden,
}: CommonErrorMsgOptions & { hidden: HidePopup }) => (
  <View {...testID(TestIds.viewPopUp)} style={[PopupStyles.container, !noTitle && styles.titled]}>
    <PopupText>
      {!noTitle && <Text style={[PopupStyles.title, styles.title]}>{title}</Text>}
      <View style={styles.content}>{renderNode(content, PopupStyles.modalContent)}</View>
    </PopupText>
    <PopupButton title={cancelText} onPress={() => onCancel(hidden)} />
  </View>
);

const styles = StyleSheet.create({
  titled: { paddingTop: 0 },
  title: { ...font('Roboto-Medium'), margin: 20 },
  content: { marginHorizontal: 20.5, marginBottom: 24 },
});
