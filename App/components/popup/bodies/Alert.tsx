import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { HtmlMessage } from './HtmlMessage';
import { PopupButton } from './PopupButton';
import { PopupText } from './PopupText';
import { renderNode } from './renderNode';

export interface AlertOptions {
  title?: ReactNode;
  /** Text that contains an HTML paragraph is rendered as HTML. */
  content?: ReactNode;
  cancelText?: string;
  onCancel: (hidden: HidePopup) => void;
  /** Not used: the only button calls `onCancel`, and callers pass the same function twice. */
  onOk?: (hidden: HidePopup) => void;
  cancelBackgroundColor?: string;
  contentStyle?: StyleProp<ViewStyle>;
  isExpressMode?: boolean;
  /** Not used: HTML is always rendered without a web view, which is what some callers ask for. */
  newHTMLRendering?: boolean;
}

const isHtml = (content: ReactNode): content is string =>
  typeof content === 'string' && content.includes('<p>') && content.includes('</p>');

export function Alert({
  title,
  content = '',
  cancelText = I18n.t('modalConfirm'),
  onCancel,
  cancelBackgroundColor,
  contentStyle,
  isExpressMode,
  hidden,
}: AlertOptions & { hidden: HidePopup }) {
  const close = () => onCancel(hidden);
  return (
    <View {...testID(TestIds.viewPopUp)} style={PopupStyles.container}>
      <PopupText>
        {renderNode(title, PopupStyles.title)}
        {isHtml(content) ? (
          <HtmlMessage html={content} onLink={close} />
        ) : (
          <View style={content ? [styles.message, contentStyle] : styles.empty}>
            {renderNode(content, PopupStyles.modalContent)}
          </View>
        )}
      </PopupText>
      <PopupButton title={cancelText} onPress={close} isExpress={isExpressMode} color={cancelBackgroundColor} />
    </View>
  );
}

const styles = StyleSheet.create({
  message: { alignItems: 'center', marginHorizontal: 20, marginBottom: 24 },
  empty: { height: 40 },
});
