import { checkTackData, requestTackData } from '@/platform/permissions/PermissionUtils';
import { Insider } from '@/platform/sdk/insider';
import { DeviceStore } from '@/platform/storage';
import { FAEventLogger } from '../events/FAEventLogger';
import { InsiderService } from './InsiderService';

let isSettled = false;

/** Asks once a run, where the system has such a question, whether the shopper may be tracked, and passes the answer on. */
export async function askForTracking() {
  if (isSettled) return;
  let status: Awaited<ReturnType<typeof checkTackData>>;
  try {
    status = await checkTackData();
  } catch (failure) {
    // Systems without such a question fail without a reason.
    const { errorMessage, errorCode } = (failure ?? {}) as { errorMessage?: string; errorCode?: string };
    FAEventLogger.sendErrorMessageEventLog({ message: errorMessage, error_code: errorCode });
    return;
  }
  isSettled = status !== 'granted';
  void DeviceStore.setItem('permission_passed', 'true').catch(() => undefined);
  if (status !== 'denied') return;
  const isAllowed = (await requestTackData()) === 'granted';
  if (!InsiderService.getInsiderIsInit()) return;
  Insider.enableIpCollection(isAllowed);
  Insider.enableLocationCollection(isAllowed);
  Insider.enableCarrierCollection(isAllowed);
}
