import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { CameraHandle } from '@/platform/camera';
import { chooseDocument, choosePhoto, shrinkPhoto } from '@/platform/camera/photos';
import type { ReceiptParams } from '@/services/scan/records';
import { ScanListId } from '@/utils/scan/lists';

export type Mode = 'product' | 'receipt';

/** The longer side in pixels. A small image is enough to recognise a product, but a receipt has to be legible. */
const MAX_IMAGE_SIDE = { product: 1024, receipt: 2400 };
const MAX_BYTES = 10_000_000;

/** Time limit (ms) for taking a photo. If the shopper leaves the app meanwhile, the phone may never deliver it. */
const TIMEOUT = 15_000;
const rejectLate = () =>
  new Promise<never>((_, reject) => setTimeout(() => reject(new Error('The photo took too long')), TIMEOUT));

const JPEG = 'image/jpeg';
// The service that reads receipts expects the space after the comma.
const toReceiptFile = (type: string, base64: string) => ({
  file_type: type,
  file_content: `data:${type};base64, ${base64}`,
});
const showToast = (text: 'scan.photoFailed' | 'scan.fileTooLarge') =>
  Toast.show(I18n.t(text), { position: Toast.positions.CENTER });

/** Gets an image and opens the results for it. Each function resolves to whether there was an image. */
export function useImageSearch(mode: Mode) {
  const navigation = useAppNavigation();
  const longest = MAX_IMAGE_SIDE[mode];

  // The shopper may have left the screen while the image was being scaled down.
  const openReceipt = (receiptParams: ReceiptParams) => {
    if (!navigation.isFocused()) return;
    FAEventLogger.sendScanSearchEventLog('receipt_search');
    navigation.navigate('ScanResult', { receiptParams, searchType: ScanListId.receipt });
  };
  const openPhoto = (base64: string) => {
    if (mode === 'receipt') openReceipt({ ...toReceiptFile(JPEG, base64), searchType: ScanListId.receipt });
    else if (navigation.isFocused()) {
      FAEventLogger.sendScanSearchEventLog('image_search');
      navigation.navigate('ImageResult', { imgBase64: base64, searchType: ScanListId.image });
    }
  };

  /** Shows an error if the image cannot be read. */
  const withErrorToast = async (getPhoto: () => Promise<boolean>) => {
    try {
      return await getPhoto();
    } catch {
      showToast('scan.photoFailed');
      return false;
    }
  };

  return {
    takePhoto: async (camera: CameraHandle | null) => {
      Loading.show(true);
      const isTaken = await withErrorToast(async () => {
        if (!camera) throw new Error('The camera is off');
        const photo = camera.takePhoto().then((address) => shrinkPhoto(address, longest));
        openPhoto(await Promise.race([photo, rejectLate()]));
        return true;
      });
      Loading.hidden();
      return isTaken;
    },

    choosePhoto: () =>
      withErrorToast(async () => {
        const base64 = await choosePhoto(longest);
        if (base64) openPhoto(base64);
        return base64 !== undefined;
      }),

    chooseFile: () =>
      withErrorToast(async () => {
        const document = await withErrorReport(chooseDocument(longest, MAX_BYTES));
        if (document === 'tooLarge') showToast('scan.fileTooLarge');
        if (!document || document === 'tooLarge') return false;
        openReceipt(toReceiptFile(document.type, document.base64));
        return true;
      }),
  };
}
