import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { PopupButton } from './PopupButton';

export interface DeletedOptions {
  onCancel: (hidden: HidePopup) => void;
  cancelBackgroundColor?: string;
}

/** Thanks a member whose account has just been deleted. */
export const DeletedPopup = ({
  onCancel,
  cancelBackgroundColor = palette.active,
  hidden,
}: DeletedOptions & { hidden: HidePopup }) => (
  <View style={PopupStyles.container}>
    <Image source={Images.tickIcon} resizeMode="contain" style={styles.tick} />
    <Text style={PopupStyles.title}>{MessageCatalog.getMessage('ACCOUNT_DELETE_THANKS')}</Text>
    <Text style={PopupStyles.content}>{MessageCatalog.getMessage('ACCOUNT_DELETE_THANKS_DESC')}</Text>
    <PopupButton title={I18n.t('ok')} onPress={() => onCancel(hidden)} color={cancelBackgroundColor} />
  </View>
);

const styles = StyleSheet.create({
  tick: { width: 100, height: 100, marginBottom: 16, alignSelf: 'center' },
});
