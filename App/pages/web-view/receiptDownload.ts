/*
 * Downloads a receipt and reports progress through one notification, which is first shown as
 * ongoing and later replaced by the result. The document is fetched with the invoice token, saved
 * under a free name and then removed from its temporary place. Errors on the way end in the same
 * handler, which withdraws the notification and shows a toast. The permission check is separate:
 * `downloadReceipt` does not call it, so callers have to.
 */
import { Platform } from 'react-native';
import { askForConfirmation } from '@/components/popup/alerts';
import { palette } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { fetchDocument, type FetchedDocument } from '@/platform/documents';
import { checkNotifications, requestNotifications } from '@/platform/permissions/facility';
import { apiLevel, openSettings } from '@/platform/permissions/system';
import { cancelNotification, showLocalNotification, type LocalNotification } from '@/platform/push';
import { CHANNEL_ID } from '@/store/notification/PushNotificationService';
import { getInvoiceAccessToken, receiptHeaders } from './receipts';

/** The first Android API level that requires permission for notifications. */
const API_WITH_PERMISSION = 33;
const LARGEST_ID = 2_147_483_647;
const MEGABYTE = 1_048_576;
const MAX_COPIES = 999;

/**
 * Returns false at once, without waiting for the answer, so the current attempt counts as refused
 * even if the shopper goes on to the settings.
 */
function explainNotifications() {
  const question = {
    title: I18n.t('order.enableEReceiptNotificationTitle'),
    content: I18n.t('order.enableEReceiptNotificationContent'),
    okText: I18n.t('order.openNotificationSettings'),
  };
  void askForConfirmation(question).then((isAgreed) => (isAgreed ? openSettings().catch(() => {}) : undefined));
  return false;
}

/**
 * On phones, only a notification shows that the receipt has been downloaded. `wasAsked`: this screen has already asked
 * for permission.
 */
export async function ensureNotificationsAllowed(wasAsked: boolean) {
  // Browsers show downloads themselves.
  if (Platform.OS === 'web' || (Platform.OS === 'android' && apiLevel < API_WITH_PERMISSION)) return true;
  try {
    const status = await checkNotifications();
    if (status === 'granted') return true;
    if (status === 'blocked' || wasAsked) return explainNotifications();
    // Refusing this first request gives false without an explanation; a later call with `wasAsked`
    // shows one.
    return (await requestNotifications()) === 'granted';
  } catch {
    return explainNotifications();
  }
}

/**
 * 1,572,864 bytes give "1.50 MB". Smaller sizes are rounded up to whole kilobytes, so 1,025 bytes
 * give "2 KB" and an empty file "1 KB". Negative or non-finite sizes give an empty text.
 */
export function formatFileSize(bytes: number) {
  if (!Number.isFinite(bytes) || bytes < 0) return '';
  if (bytes >= MEGABYTE) return `${(bytes / MEGABYTE).toFixed(2)} MB`;
  return `${Math.max(1, Math.ceil(bytes / 1024))} KB`;
}

/** An earlier receipt keeps its name; the new one gets a number. */
export async function saveToDownloads(document: Pick<FetchedDocument, 'copyToDownloads'>, name: string) {
  const baseName = name.replace(/\.pdf$/i, '');
  // Tries "a.pdf", then "a (1).pdf", "a (2).pdf" and so on. The loop ends only by returning or
  // throwing, at the latest when copy 999 is taken too.
  for (let copy = 0; ; copy += 1) {
    const free = copy ? `${baseName} (${copy}).pdf` : name;
    try {
      // The `await` is needed here: without it, a rejected copy would leave the function without
      // reaching the `catch`.
      return { name: free, location: await document.copyToDownloads(free) };
    } catch (error) {
      // A taken name is recognised only by the error's wording; other errors are passed on at
      // once, as a new number would not help.
      const isTaken = error instanceof Error && /unique file/i.test(error.message);
      if (!isTaken || copy === MAX_COPIES) throw error;
    }
  }
}

async function showNotification(notification: Omit<LocalNotification, 'channelId'>) {
  if (Platform.OS !== 'web') await showLocalNotification({ channelId: CHANNEL_ID, ...notification });
}

/**
 * Saves a receipt to the device's downloads, and shows a toast if that fails. `onShare` is called when an iPhone opens its
 * share sheet: if the shopper chooses to print the receipt there and then cancels that, the promise never settles.
 */
export async function downloadReceipt(address: string, invoiceFileName?: string, onShare?: () => void) {
  const now = Date.now();
  // The remainder keeps the id below `LARGEST_ID`. Progress, result and cancellation must all use
  // this same id.
  const id = String(now % LARGEST_ID);
  // An empty name also gets the default. "Invoice 12/3.pdf" becomes "Invoice-12-3.pdf", so a slash
  // can't act as a folder.
  const fileName = (invoiceFileName || `LMT-eReceipt-${now}.pdf`).replace(/[^\w.-]/g, '-');
  try {
    const token = await getInvoiceAccessToken();
    await showNotification({
      id,
      title: I18n.t('order.downloadingFile'),
      message: I18n.t('order.seeDownloadNotification'),
      ongoing: true,
    });
    const document = await fetchDocument(address, receiptHeaders(address, token));
    // An error response arrives as a document as well; without this check, its body would be saved
    // as the receipt.
    if (document.status >= 400) throw new Error(`Invoice download failed with status ${document.status}`);
    // This has to happen before saving, which opens the share sheet and may never settle; the
    // ongoing notification would then stay.
    if (Platform.OS === 'ios') {
      onShare?.();
      await cancelNotification(id).catch(() => undefined);
    }
    const { name, location } = await saveToDownloads(document, fileName);
    if (!location) throw new Error('Unable to create the eReceipt in Downloads');
    await document.remove();
    await showNotification({
      id,
      title: I18n.t('order.fileDownloaded'),
      message: `(${formatFileSize(document.size)}) ${name}`,
      action: I18n.t('order.openDownloadedFile'),
      userInfo: { actionType: 'DOWNLOAD_ERECEIPT', receiptUri: location },
    });
  } catch (error) {
    // A failed cancellation is ignored, so that it can't keep the toast from appearing.
    await cancelNotification(id).catch(() => undefined);
    // Dismissing the share sheet is the shopper's choice, not a failed download, so no toast
    // follows.
    if (error instanceof Error && error.message === 'User did not share') return;
    showDownloadFailedToast();
  }
}

export const showDownloadFailedToast = () =>
  Toast.show(I18n.t('order.downloadEReceiptFailed'), {
    duration: 2000,
    position: Toast.positions.CENTER,
    backgroundColor: palette.dark,
  });
