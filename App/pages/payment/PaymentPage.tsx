import { useEffect, useMemo, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { SentryAddBreadcrumb } from '@/analytics/crash/SentrySetup';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useOverrideBack } from '@/components/kit/useOverrideBack';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { palette } from '@/components/theme';
import { WebPage, type WebPageHandle } from '@/components/web-view/WebPage';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { openApp } from '@/platform/otherApps';
import { UXCam } from '@/platform/sdk/uxcam';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import { leavePayment } from '@/store/payment/leavePayment';
import { includesValueToCheckoutThankyouPage, leaveGateway } from '@/store/payment/paymentResult';
import { checkShownPayment } from '@/store/payment/paymentReturn';
import MemberUtils from '@/utils/account/MemberUtils';
import { isTrustedHost } from '@/utils/links/url';
import { firstPaymentPage, parsePaymentUrl, paymentPageAt, paymentPageScript } from './gatewayPage';

type Params = RouteParams['CheckoutPaymentGateway'];

/** Query strings of payment URLs can contain session IDs and names. */
const withoutQuery = (url: string) => url.split(/[?#]/)[0] ?? '';

function reportPage(url: string) {
  if (!FeatureFlags.enablePaymentMethodUrlSendEvent()) return;
  const { paymentMethodName, saveCardInd = false } = AppStore.getState().cart;
  FAEventLogger.sendPaymentURLEventLog({
    url: withoutQuery(url),
    memberID: MemberUtils.getMemberId(),
    paymentMethod: FeatureFlags.getAllowedPaymentMethod().includes(paymentMethodName) ? paymentMethodName : '',
    isSaveCard: saveCardInd,
  });
}

/**
 * Returns the handler for leaving the payment. Some methods reserve goods and coupons, so the shopper has to agree
 * before they are released.
 */
function useLeavePayment({ orderData }: Params) {
  const question = useRef<PopupHandle>(undefined);
  useEffect(() => () => question.current?.hidden(), []);
  const leave = () => {
    leavePayment(orderData);
    leaveGateway();
  };
  return () => {
    if (!FeatureFlags.getCheckoutPaymentMethodList().includes(orderData.paymentMode?.code ?? '')) return leave();
    question.current ??= Popup.GatewayConfirm({
      animationType: 'fade',
      isExpressDelivery: isExpressNow(AppStore.getState()),
      title: I18n.t('checkout$.releaseStockTitle'),
      content: I18n.t('checkout$.releaseStockContent'),
      okText: I18n.t('checkout$.releaseStockOK'),
      cancelText: I18n.t('checkout$.releaseStockCancel'),
      onOk(hidden) {
        hidden();
        leave();
      },
      onCancel: (hidden) => hidden(),
    });
    question.current?.show();
    // If the order has already been paid, the thank-you page replaces this one and its question.
    void checkShownPayment();
  };
}

/** The web page on which the order is paid. The URLs that it opens show when the payment is over. */
export function PaymentPage({ params }: { params: Params }) {
  const { paymentGatewayModel: model, orderData } = params;
  // Kept while the shopper pays, because a newer template from the shop would restart the payment.
  const firstPage = useMemo(() => firstPaymentPage(model, orderData), [model, orderData]);
  const [nextUrl, setNextUrl] = useState<string>();
  const [opened, setOpened] = useState(0);
  const [isLoading, setIsLoading] = useState(false);
  const page = useRef<WebPageHandle>(null);
  const goBack = useLeavePayment(params);
  useOverrideBack(goBack);

  const isEnd = (url: string) => includesValueToCheckoutThankyouPage(url, { route: { params } });
  function mayLoad(url: string) {
    if (url !== 'about:blank') SentryAddBreadcrumb({ category: 'payment', message: withoutQuery(url) });
    if (isEnd(url)) return false;
    if (FeatureFlags.getWhitelistDeeplinkUrlScheems().some((start) => url.startsWith(start))) {
      // Without `canOpenURL`, which fails for apps that this build doesn't declare: the shop can add new ones.
      openApp(url).catch(() => undefined);
      return false;
    }
    const isCancelled = orderData.paymentMode?.code === 'CreditCardFullAmex2' && url.includes('action-cancel');
    // Phones can ask twice about a URL, but only the first call closes the page.
    if (isCancelled) leaveGateway();
    return !isCancelled;
  }
  function handleMessage(message: string) {
    // A browser can't see which URLs a frame of another site opens, so the shop's last page sends its own as a message.
    if (isEnd(message) || !model.isWhiteLabel || nextUrl) return;
    const address = parsePaymentUrl(message);
    if (!isTrustedHost(address)) return;
    // On iPhones, the answer would stay visible until the next page has loaded.
    page.current?.injectJavaScript('document.body.hidden = true; true;');
    setNextUrl(address);
  }
  /**
   * A form sent before the connection broke may have paid for the order, so the server is asked first. The payment then
   * restarts from its first page, because Android does not resend forms.
   */
  async function restartPayment() {
    setIsLoading(true);
    const isUnpaid = await checkShownPayment();
    setIsLoading(false);
    if (!isUnpaid) return;
    setNextUrl(undefined);
    setOpened(opened + 1);
  }

  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.page}>
      <PrimaryHeader title={model.navigationTitle} theme="light" clickGoBack={goBack} />
      <View style={styles.page}>
        <WebPage
          ref={page}
          // With `incognito`, each web view has its own cookies, and the next page may need those of the first one.
          key={Platform.OS === 'ios' ? opened : `${opened} ${nextUrl}`}
          source={nextUrl ? paymentPageAt(nextUrl, model, orderData) : firstPage}
          accessibilityLabel={model.navigationTitle}
          injectedJavaScript={paymentPageScript(model.isWhiteLabel === true && !nextUrl)}
          startInLoadingState
          onTryAgain={() => void restartPayment()}
          onShouldStartLoadWithRequest={({ url }) => mayLoad(url)}
          onNavigationStateChange={({ url }) => {
            // Android doesn't call `onShouldStartLoadWithRequest` for form submissions.
            if (url && !isEnd(url)) reportPage(url);
          }}
          onMessage={({ nativeEvent }) => handleMessage(nativeEvent.data)}
          onLoadProgress={({ nativeEvent }) => setIsLoading(nativeEvent.progress < 1)}
          onHttpError={() => setIsLoading(false)}
          onError={() => setIsLoading(false)}
          // Card numbers are typed here.
          mixedContentMode="never"
          cacheEnabled={false}
          // On Android this would clear the cookies of the whole app, and log the shopper out.
          incognito={Platform.OS === 'ios'}
          androidLayerType="software"
        />
        {isLoading && renderWaterDrop()}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
