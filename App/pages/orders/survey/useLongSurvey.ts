/*
 * Returns a function that asks in a popup whether the shopper wants the long survey, and opens it
 * on consent. Either answer is reported to the shop without waiting for the outcome. The promise
 * gives true only after navigating, which tells the caller not to show its own thanks or leave.
 */
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup } from '@/components/popup/Popup';
import { FeatureFlags } from '@/config/FeatureFlags';
import { FormApi } from '@/services/forms/FormApi';
import type { FormDefinition } from '@/services/forms/records';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { isExpressMode } from '@/utils/cart/modes';
import { SURVEY_FORM, showSurveyThanks } from './sendSurvey';

/** Offers the long survey after the short one, and resolves with whether the shopper has opened it. */
export function useLongSurvey(
  order: Order,
  { requestMethod = 'POST' }: FormDefinition,
  displayStandardModeUI: boolean,
) {
  const navigation = useAppNavigation();
  const { displayCode: orderCode } = order;
  const address = order.surveyDetail?.url;
  const sendConsent = (consent: 'Y' | 'N') => {
    const link = `/users/current/submitInstantSurvey?formId=${SURVEY_FORM}`;
    // The survey is available, whatever happens to this request.
    FormApi.requestFormStepIdValidateAndPrepareNextStep(requestMethod, link, { orderCode, consent }).catch(
      () => undefined,
    );
  };
  return () =>
    new Promise<boolean>((resolve) => {
      // Checked when the function is called, not on render, so a shopper who left during sending
      // gets no popup. False lets the caller finish as usual.
      if (!address || !FeatureFlags.enableLongSurveyPopup() || !navigation.isFocused()) return resolve(false);
      // Only ZT selects Chinese; any other language, or no session, gives 'en'. The value fills
      // each {langCode} in the address.
      const language = AppStore.getState().base.session?.lang === 'ZT' ? 'zh-Hant-HK' : 'en';
      Popup.DeliveryConsentPopup({
        animationType: 'slide',
        onOk(hide) {
          hide();
          sendConsent('Y');
          // Replaces the short survey instead of stacking on it, so closing the web page does not
          // lead back to a form already sent.
          navigation.replace('InAppSurveyWebView', {
            url: address.replaceAll('{langCode}', language),
            isExpressDelivery: isExpressMode(order),
            displayStandardModeUI,
            onClose: showSurveyThanks,
          });
          resolve(true);
        },
        onCancel(hide) {
          hide();
          sendConsent('N');
          resolve(false);
        },
        // After a button has resolved the promise this changes nothing; it matters when the popup
        // is closed without an answer.
        onDismissed: () => resolve(false),
      });
    });
}
