import type { ReactNode } from 'react';
import { View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import type { Hide } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { CardButton } from './CardButton';
import { CardText } from './CardText';
import { HalfBtn } from './HalfBtn';
import { renderNode } from './renderNode';

export interface ConfirmOptions {
  /** Stands above the title. */
  image?: ReactNode;
  title?: ReactNode;
  content?: ReactNode;
  footer?: ReactNode;
  okText?: string;
  /** The empty text leaves OK alone. */
  cancelText?: string;
  onOk?: (hidden: Hide) => void;
  onCancel?: (hidden: Hide) => void;
  btnStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  isExpressDelivery?: boolean;
  /** Tests find the buttons by this. */
  okId?: string;
  cancelId?: string;
}

export function Confirm({
  image,
  title,
  content,
  footer,
  okText = 'OK',
  cancelText = I18n.t('cancel'),
  onOk,
  onCancel,
  isExpressDelivery,
  okId,
  cancelId,
  hidden,
  ...look
}: ConfirmOptions & { hidden: Hide }) {
  const ok = () => onOk?.(hidden);
  return (
    <View {...testID(cancelText ? TestIds.viewConfirmAlert : undefined)} style={PopupStyles.container}>
      <CardText>
        {image}
        {renderNode(title, PopupStyles.title)}
        {renderNode(content, PopupStyles.content)}
        {renderNode(footer, PopupStyles.footer)}
      </CardText>
      {cancelText ? (
        <View style={PopupStyles.btnBox}>
          <HalfBtn
            {...look}
            id={cancelId}
            type={isExpressDelivery ? 'expressCancel' : 'cancel'}
            title={cancelText}
            onPress={() => onCancel?.(hidden)}
          />
          <HalfBtn {...look} id={okId} type={isExpressDelivery ? 'expressOk' : 'ok'} title={okText} onPress={ok} />
        </View>
      ) : (
        <CardButton title={okText} onPress={ok} isExpress={isExpressDelivery} />
      )}
    </View>
  );
}
