import { DeviceStore } from '@/platform/storage';

const KEY = 'isFirstTimeVisitSmartScan';

/** True only at the first scan, when the scanner is explained. */
export async function checkIfGoTutorPage() {
  if (await DeviceStore.getItem(KEY)) return false;
  await DeviceStore.setItem(KEY, JSON.stringify(false));
  return true;
}
