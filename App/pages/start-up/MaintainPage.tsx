import { useEffect, useState } from 'react';
import { Linking } from 'react-native';
import { readMaintenance } from '@/services/base/maintenance';
import type { MaintenanceConfig } from '@/services/base/records';
import { StartUpPage } from './StartUpPage';

/** Says in the shop's own words why it is closed. */
export function MaintainPage() {
  const [{ title = '', message = '', buttonText = '', landing }, setRecord] = useState<MaintenanceConfig>({});
  useEffect(() => {
    void readMaintenance().then((record) => record && setRecord(record));
  }, []);
  return (
    <StartUpPage
      title={title}
      text={message}
      actions={landing ? [{ label: buttonText, onPress: () => void Linking.openURL(landing) }] : []}
    />
  );
}
