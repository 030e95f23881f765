import { DeviceStore } from '@/platform/storage';

const KEY = 'isFirstTimeVisitSmartScan';

/** True once, the first time that somebody wants to scan: the scanner is explained then. */
export async function checkIfGoTutorPage() {
  if (await DeviceStore.getItem(KEY)) return false;
  await DeviceStore.setItem(KEY, JSON.stringify(false));
  return true;
}
