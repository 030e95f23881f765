import { StackActions } from '@react-navigation/core';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteName } from '@/navigation/params';
import {
  mapHybrisErrorCodeToButtonText,
  mapHybrisErrorCodeToHeading,
  mapHybrisErrorCodeToMessage,
} from '@/services/http/errorMessages';

/** Message code for a card that the shop or the card network could not link. */
export const CARD_LINKING_FAILED = 'VOP_LINK_CARD_AUTH_FAIL_MSG';
/** Error codes for a card network that can't send another code yet. */
const NOT_YET = ['K7X1048'];

export const errorTextsOf = (code: string) => ({
  title: mapHybrisErrorCodeToHeading(code),
  content: mapHybrisErrorCodeToMessage(code),
  buttonText: mapHybrisErrorCodeToButtonText(code),
});

/** The error page replaces the one where the error happened, even if another page has been opened on top of it. */
export function openErrorPage(errorCode: string, page: RouteName) {
  const { navigationRef } = NavigationService;
  const state = navigationRef.getRootState();
  const source = state?.routes.findLast(({ name }) => name === page)?.key;
  if (source)
    navigationRef.dispatch({
      ...StackActions.replace('VOPFailUnfilled', { errorCode, ...errorTextsOf(errorCode) }),
      source,
      target: state.key,
    });
}

interface Alert {
  title?: string;
  content?: string;
  cancelText?: string;
}
export function vopAlertError({ title, content, cancelText }: Alert) {
  if (!content) return;
  const close = (hidden: () => void) => hidden();
  Popup.vopAlert({
    animationType: 'fade',
    title,
    content,
    cancelText: cancelText || I18n.t('ok'),
    onOk: close,
    onCancel: close,
  });
}
export function alertVopError(code: string) {
  const { buttonText, ...texts } = errorTextsOf(code);
  vopAlertError({ ...texts, cancelText: buttonText });
}

/** Shows the error, or returns 'callApiAgain' if the request should be retried later. */
export function vopErrorInterceptor(errorCode: string, page: RouteName) {
  if (NOT_YET.includes(errorCode)) return 'callApiAgain';
  if (page === 'VOPSMSVerification') alertVopError(errorCode);
  else openErrorPage(errorCode, page);
  return 'notFound';
}
