import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { CheckBox } from '@/components/kit/CheckBox';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** The box stays ticked when the question is cancelled. */
let isTicked = false;

function DoNotRemind() {
  const [checked, setChecked] = useState(isTicked);
  const change = () => {
    isTicked = !isTicked;
    setChecked(isTicked);
  };
  const name = I18n.t('brandSwitch.doNotRemindMeNextTime');
  return <CheckBox checked={checked} change={change} name={name} wrapStyle={styles.box} />;
}

/** Asks before the shop is changed, and tells whether to ask again. */
export const switchBrandController = (onConfirm: (isTicked: boolean) => void) =>
  Popup.Confirm({
    animationType: 'fade',
    content: I18n.t('brandSwitch.onSwitchBrandWarn'),
    footer: <DoNotRemind />,
    onOk(hidden) {
      onConfirm(isTicked);
      isTicked = false;
      hidden();
    },
    onCancel: (hidden) => hidden(),
  });

const styles = StyleSheet.create({ box: { marginHorizontal: 20, marginBottom: 20 } });
