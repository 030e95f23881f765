import { checkTackData, requestTackData } from '@/platform/permissions/PermissionUtils';
import { Insider } from '@/platform/sdk/insider';
import { InsiderService } from './InsiderService';

let isSettled = false;

/** Asks once a run, where the system has such a question, whether the shopper may be followed, and passes the answer on. */
export async function askForTracking() {
  if (isSettled) return;
  const status = await checkTackData().catch(() => undefined);
  isSettled = status !== undefined && status !== 'granted';
  if (status !== 'denied') return;
  const isAllowed = (await requestTackData()) === 'granted';
  if (!InsiderService.getInsiderIsInit()) return;
  Insider.enableIpCollection(isAllowed);
  Insider.enableLocationCollection(isAllowed);
  Insider.enableCarrierCollection(isAllowed);
}
