import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { CameraHandle } from '@/platform/camera';
import { chooseDocument, choosePhoto, shrinkPhoto } from '@/platform/camera/photos';
import { ScanListId } from '@/utils/scan/lists';

export type Mode = 'product' | 'receipt';

/** The longer side in pixels: a product is recognised in a small picture, a receipt has to be read. */
const LONGEST = { product: 1024, receipt: 2400 };
const MOST_BYTES = 10_000_000;

const JPEG = 'image/jpeg';
// The service that reads receipts expects the blank.
const receipt = (type: string, base64: string) => ({ file_type: type, file_content: `data:${type};base64, ${base64}` });
const say = (text: 'scan.photoFailed' | 'scan.fileTooLarge') =>
  Toast.show(I18n.t(text), { position: Toast.positions.CENTER });

/** Gets a picture and opens what is found by it. Each way tells whether there was one. */
export function usePictures(mode: Mode) {
  const navigation = useAppNavigation();
  const longest = LONGEST[mode];

  const open = (base64: string) => {
    // The shopper may have gone on while the picture was made small.
    if (!navigation.isFocused()) return;
    if (mode === 'product') {
      FAEventLogger.sendScanSearchEventLog('image_search');
      navigation.navigate('ImageResult', { imgBase64: base64, searchType: ScanListId.image });
      return;
    }
    FAEventLogger.sendScanSearchEventLog('receipt_search');
    const searchType = ScanListId.receipt;
    navigation.navigate('ScanResult', { receiptParams: { ...receipt(JPEG, base64), searchType }, searchType });
  };

  /** Nothing can be done with a picture that cannot be read, so that is said. */
  const attempt = async (get: () => Promise<boolean>) => {
    try {
      return await get();
    } catch {
      say('scan.photoFailed');
      return false;
    }
  };

  return {
    take: async (camera: CameraHandle | null) => {
      Loading.show(true);
      const isTaken = await attempt(async () => {
        if (!camera) throw new Error('The camera is off');
        open(await shrinkPhoto(await camera.takePhoto(), longest));
        return true;
      });
      Loading.hidden();
      return isTaken;
    },

    choosePicture: () =>
      attempt(async () => {
        const base64 = await choosePhoto(longest);
        if (base64) open(base64);
        return base64 !== undefined;
      }),

    chooseFile: () =>
      attempt(async () => {
        const document = await chooseDocument(longest, MOST_BYTES);
        if (document === 'tooLarge') say('scan.fileTooLarge');
        if (!document || document === 'tooLarge') return false;
        FAEventLogger.sendScanSearchEventLog('receipt_search');
        navigation.navigate('ScanResult', {
          receiptParams: receipt(document.type, document.base64),
          searchType: ScanListId.receipt,
        });
        return true;
      }),
  };
}
