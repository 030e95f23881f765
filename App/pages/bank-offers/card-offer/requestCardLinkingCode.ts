import type { RouteName } from '@/navigation/params';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { vopErrorInterceptor } from './errors';

/** Delay (ms) before the network can be asked again. */
const RETRY_DELAY = 10_000;

interface Request {
  page: RouteName;
  comeFrom?: string;
  onSent: () => void;
  onFailure?: () => void;
}

/** Sends a code to the member, and retries while the network is not ready. Returns a function that stops it. */
export function requestCardLinkingCode({ page, comeFrom, onSent, onFailure }: Request) {
  let isWanted = true;
  let timer: ReturnType<typeof setTimeout>;
  const handleSent = () => {
    if (isWanted) onSent();
  };
  const handleError = (error: unknown) => {
    if (!isWanted) return;
    const nextStep = vopErrorInterceptor(getHybrisErrorCode(error as ApiError), page);
    if (nextStep === 'callApiAgain') timer = setTimeout(requestCode, RETRY_DELAY);
    else onFailure?.();
  };
  const requestCode = () => AppStore.dispatch(VopActions.requestVopOTP({ comeFrom }, handleSent, handleError));
  requestCode();
  return () => {
    isWanted = false;
    clearTimeout(timer);
  };
}
