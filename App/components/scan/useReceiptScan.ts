import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { checkIfGoTutorPage } from '@/utils/scan/checkIfGoTutorPage';

/** Opens the scanner for receipts or, the first time, its tutorial. */
export function useReceiptScan() {
  const navigation = useAppNavigation();
  return async () =>
    navigation.navigate((await checkIfGoTutorPage()) ? 'TutorialPage' : 'Scan', {
      defaultMode: I18n.t('scan.receipt'),
    });
}
