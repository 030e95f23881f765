import { useRef } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import settings from '../../../settings.json';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';
import type { WebPageHandle } from '@/components/web-view/WebPage';
import { UXCam } from '@/platform/sdk/uxcam';
import type { AddToCartParams } from '@/store/cart/addRequest';
import { isTrustedHost } from '@/utils/links/address';
import { chatTokens, isAiChat, isSecondChat } from './chats';
import { receive } from './pageMessages';
import { remember, scriptsFor } from './pageScripts';
import { isWebShop } from './senders';
import type { followVisits } from './visits';

const FORM = 'application/x-www-form-urlencoded; charset=UTF-8';

/** Only the web shop itself learns the credential. */
const headersFor = (address: string) => ({
  'Content-Type': FORM,
  ...(settings.webShopCredential && isWebShop(address) && { Authorization: `Basic ${settings.webShopCredential}` }),
});

interface Props {
  address: string;
  title: string;
  visits: ReturnType<typeof followVisits>;
  addToCart: (request: AddToCartParams) => void;
  close: () => void;
}

/** A page of the web shop, of a chat or of anybody else, with what each of them may do in the app. */
export function ShopPage({ address, title, visits, addToCart, close }: Props) {
  const page = useRef<WebPageHandle>(null);
  const hasTokens = useRef(false);
  function greet(url: string) {
    const tokens = !hasTokens.current && isAiChat(url) && isTrustedHost(url) && chatTokens();
    if (!tokens) return;
    hasTokens.current = true;
    page.current?.injectJavaScript(remember(new URL(url).origin, tokens));
  }
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      <View
        ref={(view) => UXCam.occludeSensitiveView(view)}
        style={[styles.fill, UxcamService.styles.transparentBackground]}
      >
        <CustomWebView
          ref={(view) => {
            page.current = view;
            visits.setView(view);
          }}
          source={{ uri: address, headers: headersFor(address) }}
          accessibilityLabel={title}
          injectedJavaScriptBeforeContentLoaded={disableTextSizeAdjustScript}
          injectedJavaScript={scriptsFor({ isSecondChat: isSecondChat(address) })}
          onMessage={({ nativeEvent }) => receive(nativeEvent, { addToCart, close })}
          onShouldStartLoadWithRequest={({ url }) => visits.mayLoad(url)}
          onNavigationStateChange={visits.arrived}
          onLoadEnd={({ nativeEvent }) => greet(nativeEvent.url)}
          originWhitelist={['*']}
          // What is fetched over http can be changed on the way, and these pages know who the shopper is.
          mixedContentMode={isWebShop(address) || isAiChat(address) ? 'never' : 'compatibility'}
          thirdPartyCookiesEnabled
          automaticallyAdjustContentInsets={!isAiChat(address)}
        />
      </View>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
