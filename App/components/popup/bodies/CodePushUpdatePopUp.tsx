import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';

export interface CodePushUpdateOptions {
  onOk: (hidden: HidePopup, requested: true) => void;
}

/** A mandatory update: the popup can't be closed without installing it. */
export function CodePushUpdatePopUp({ onOk, hidden }: CodePushUpdateOptions & { hidden: HidePopup }) {
  const requested = useRef(false);
  const installUpdate = () => {
    if (requested.current) return;
    requested.current = true;
    onOk(hidden, true);
  };
  return (
    <View style={styles.card}>
      <Image source={Images.codePushIcon} resizeMode="contain" style={styles.picture} />
      <Text style={[PopupStyles.modalTitle, font('Roboto-Medium')]}>{I18n.t('CODE_PUSH_MANDATORY_DIALOG_TITLE')}</Text>
      <Text style={[PopupStyles.modalContent, styles.text]}>{I18n.t('CODE_PUSH_MANDATORY_DIALOG_DESCRIPTION')}</Text>
      <Touchable onPress={installUpdate} style={styles.button}>
        <Text style={styles.label}>{I18n.t('CODE_PUSH_MANDATORY_DIALOG_UPDATE_BTN')}</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: 304, minHeight: 327, borderRadius: 32, backgroundColor: palette.card },
  picture: { width: 187, height: 123, marginVertical: 24, alignSelf: 'center' },
  text: { marginVertical: 24, marginHorizontal: 20.5 },
  button: {
    height: 50,
    marginTop: 'auto',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: palette.brand,
  },
  label: { ...textStyles.button, ...font('Roboto-Bold') },
});
