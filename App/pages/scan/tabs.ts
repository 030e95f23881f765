import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';

export type Tab = 'product' | 'receipt' | 'barcode' | 'member';

export const tabOptions = {
  product: { text: 'scan.product', icon: Images.scan_product, report: FAEventLogger.sendImageSearchEventLog },
  receipt: { text: 'scan.receipt', icon: Images.scan_receipt, report: FAEventLogger.sendImageSearchEventLog },
  barcode: { text: 'scan.barcode', icon: Images.scan_barcode, report: FAEventLogger.sendBarcodeSearchEventLog },
  member: { text: 'scan.memberCode', icon: undefined, report: undefined },
} as const;

const scanSettings = () => AppStore.getState().base.buConfig?.IMAGE_SEARCH ?? {};
const isEnabled = (setting: string) => scanSettings()[setting] === true;

/**
 * Tabs for the kinds of search that the shop has enabled. The barcode tab is left out only if its search is disabled
 * and both others are enabled. If there are all three, a shopper who wants to scan a receipt starts with that tab.
 */
export function scanTabs(defaultMode?: string): { tabs: readonly Tab[]; first: Tab } {
  const hasPhotos = isEnabled('IS_IMAGE_SEARCH_ENABLE');
  const hasReceipts = isEnabled('IS_RECEIPT_SEARCH_ENABLE');
  if (!hasPhotos)
    return hasReceipts ? { tabs: ['receipt', 'barcode'], first: 'receipt' } : { tabs: ['barcode'], first: 'barcode' };
  if (!hasReceipts) return { tabs: ['product', 'barcode'], first: 'product' };
  if (!isEnabled('IS_BARCODE_SEARCH_ENABLE')) return { tabs: ['product', 'receipt'], first: 'product' };
  return {
    tabs: ['product', 'receipt', 'barcode'],
    first: defaultMode === I18n.t('scan.receipt') ? 'receipt' : 'product',
  };
}

/** The tab can be shown even while its search is disabled. */
export const isBarcodeSearchOn = () => isEnabled('IS_BARCODE_SEARCH_ENABLE');
export const hasTutorial = () => isEnabled('SHOW_TUTOR_BTN');
