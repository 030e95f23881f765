import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { checkIfGoTutorPage } from '@/utils/scan/checkIfGoTutorPage';

/** Opens the scanner for receipts, and the first time what explains it. */
export function useReceiptScan() {
  const navigation = useAppNavigation();
  return async () =>
    navigation.navigate((await checkIfGoTutorPage()) ? 'TutorialPage' : 'Scan', {
      defaultMode: I18n.t('scan.receipt'),
    });
}
