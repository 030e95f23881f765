import { StackActions, useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { CartBtn } from '@/components/cart/CartBtn';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';
import type { WebPageHandle } from '@/components/web-view/WebPage';
import { FeatureFlags } from '@/config/FeatureFlags';
import { onBackKey } from '@/platform/backKey';
import { UXCam } from '@/platform/sdk/uxcam';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import { isTrustedHost, webHostOf } from '@/utils/links/url';
import settings from '../../../settings.json';
import { chatTokens, isAiChat, isSecondChat, NO_TOKENS } from './chats';
import { PageHeader, StatusBarBackground, type HeaderTheme } from './PageHeader';
import { handlePageMessage } from './pageMessages';
import { localStorageScript, REPORT_SHOWN, SHOWN, webPageScripts } from './pageScripts';
import { isWebShop } from './senders';
import { createWebNavigation } from './webNavigation';

const FORM_CONTENT_TYPE = 'application/x-www-form-urlencoded; charset=UTF-8';

/** The credential is sent only to the web shop itself. */
const headersFor = (address: string) => ({
  'Content-Type': FORM_CONTENT_TYPE,
  ...(settings.webShopCredential && isWebShop(address) && { Authorization: `Basic ${settings.webShopCredential}` }),
});

interface Props {
  address: string;
  /** The header's title above a page. */
  titleAt: (url: string) => string;
  theme: HeaderTheme;
  hasCart: boolean;
  isEmbedded: boolean;
  addToCart: (request: AddToCartParams) => void;
}

/** A page of the web shop, of a chat or of another site. What it may do in the app depends on its site. */
export function WebViewPage({ address, titleAt, theme, hasCart, isEmbedded, addToCart }: Props) {
  const navigation = useNavigation();
  const { key } = useRoute();
  // If the page has opened another screen before it closes its own, that screen stays.
  const close = () => navigation.dispatch({ ...StackActions.pop(), source: key, target: navigation.getState()?.key });
  const page = useRef<WebPageHandle>(null);
  /** The origin that has received the member's tokens. */
  const trustedOrigin = useRef<string>(undefined);
  /** A link or a redirect can lead to another site. */
  const [shownUrl, setShownUrl] = useState(address);
  const title = titleAt(shownUrl);
  function handleShown(url: string) {
    // A page without a host, such as a "blob:" URL, belongs to the site that has opened it.
    if (webHostOf(url)) setShownUrl(url);
  }
  /** Links in texts give no title, so screen readers get the web page's own one. */
  const [ownTitle, setOwnTitle] = useState('');
  const [webNavigation] = useState(() => createWebNavigation(address, close));
  useFocusEffect(useCallback(() => onBackKey((isEscape) => !isEscape && webNavigation.goBack()), [webNavigation]));
  useEffect(() => navigation.addListener('blur', webNavigation.handleBlur), [navigation, webNavigation]);

  /** Gives the assistant the member's tokens, but only once its own page has loaded. */
  function sendChatTokens(url: string) {
    if (trustedOrigin.current || !isAiChat(url) || !isTrustedHost(url)) return;
    const { origin } = new URL(url);
    const tokens = chatTokens();
    if (tokens) trustedOrigin.current = origin;
    // For a guest, removes the tokens that are left if the app was killed while a member had the page open.
    page.current?.injectJavaScript(localStorageScript(origin, tokens ?? NO_TOKENS));
  }
  // After the page has closed, nothing could remove the tokens, and they would outlive the login.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (trustedOrigin.current) page.current?.injectJavaScript(localStorageScript(trustedOrigin.current, NO_TOKENS));
      }),
    [navigation],
  );

  const isAi = isAiChat(address);
  return (
    <>
      {isAi && !FeatureFlags.enableAIChatbotNativeHeader() ? (
        <StatusBarBackground theme={theme} />
      ) : (
        <PageHeader
          {...{ title, theme, isEmbedded }}
          right={hasCart && <CartBtn theme={theme} />}
          goBack={() => webNavigation.goBack() || close()}
        />
      )}
      {!title && !isEmbedded && ownTitle !== '' && <View role="heading" aria-label={ownTitle} />}
      <View
        ref={(view) => UXCam.occludeSensitiveView(view)}
        style={[styles.fill, UxcamService.styles.transparentBackground]}
      >
        <CustomWebView
          ref={(view) => {
            page.current = view;
            webNavigation.setView(view);
          }}
          source={{ uri: address, headers: headersFor(address) }}
          accessibilityLabel={title || ownTitle}
          injectedJavaScriptBeforeContentLoaded={REPORT_SHOWN + disableTextSizeAdjustScript}
          injectedJavaScript={webPageScripts({ isSecondChat: isSecondChat(address) })}
          onMessage={({ nativeEvent }) => {
            if (nativeEvent.data === SHOWN) handleShown(nativeEvent.url);
            else handlePageMessage(nativeEvent, { addToCart, close });
          }}
          onShouldStartLoadWithRequest={({ url }) => webNavigation.mayLoad(url)}
          onLoadStart={({ nativeEvent }) => {
            // Android reports a page once it has arrived, and a page there could prevent its own message. iPhones also
            // report pages that never arrive.
            if (Platform.OS === 'android') handleShown(nativeEvent.url);
          }}
          onNavigationStateChange={webNavigation.handleNavigation}
          onLoadEnd={({ nativeEvent }) => {
            webNavigation.handleLoad();
            sendChatTokens(nativeEvent.url);
            setOwnTitle(nativeEvent.title ?? '');
          }}
          // Plain HTTP content could be tampered with, and these pages know who the shopper is.
          mixedContentMode={isWebShop(address) || isAi ? 'never' : 'compatibility'}
          thirdPartyCookiesEnabled
          automaticallyAdjustContentInsets={!isAi}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
