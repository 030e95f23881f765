import { checkTackData, requestTackData } from '@/platform/permissions/PermissionUtils';
import { Insider } from '@/platform/sdk/insider';
import { DeviceStore } from '@/platform/storage';
import { FAEventLogger } from '../events/FAEventLogger';
import { InsiderService } from './InsiderService';

let isSettled = false;

/**
 * Asks for permission to track the shopper, at most once per app start and only if the system requires it, and applies
 * the answer.
 */
export async function askForTracking() {
  if (isSettled) return;
  let status: Awaited<ReturnType<typeof checkTackData>>;
  try {
    status = await checkTackData();
  } catch (failure) {
    // On systems without this permission, the promise is rejected without a reason.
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
