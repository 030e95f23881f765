import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { I18n } from '@/i18n';
import { CheckBox } from './CheckBox';

/** A "don't ask again" checkbox below a question. */
export function DontAskAgainCheckbox({
  isChecked,
  onChange,
}: {
  isChecked: boolean;
  onChange: (isTicked: boolean) => void;
}) {
  const [checked, setChecked] = useState(isChecked);
  const change = () => {
    setChecked(!checked);
    onChange(!checked);
  };
  const name = I18n.t('brandSwitch.doNotRemindMeNextTime');
  return <CheckBox checked={checked} change={change} name={name} wrapStyle={styles.box} />;
}

const styles = StyleSheet.create({ box: { paddingHorizontal: 20, marginBottom: 20 } });
