import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type OnAddToCart, withOnAddToCart } from '@/components/cart/withOnAddToCart';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RouteParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';
import { webAddressIn } from '@/utils/links/address';
import { isAiChat } from './chats';
import { ShopPage } from './ShopPage';
import { followVisits } from './visits';

type Params = NonNullable<RouteParams['WebviewToCart']>;

function addressOf({ url, value = '' }: Params, webViewUrl?: string) {
  const given = webViewUrl ?? (typeof url === 'object' ? url.value : url) ?? value;
  // A link may hand over itself, with the page's address inside.
  return webAddressIn(given) ?? given;
}

function titleOf({ title }: Params) {
  const { lang, en, zt, zh } = title ?? {};
  return (lang === 'en' ? en : lang === 'zt' ? zt : zh) ?? '';
}

interface Props extends OnAddToCart {
  params: Params;
  address: string;
  /** Another screen has placed the page in itself. */
  isEmbedded: boolean;
}

function Page({ params, address, isEmbedded, onAddToCart }: Props) {
  const { top } = useSafeAreaInsets();
  const { goBack: close } = useNavigation();
  const [visits] = useState(() => followVisits(address, close));
  useFocusEffect(useCallback(() => onBackKey(visits.goBack), [visits]));

  const title = titleOf(params);
  const isExpress = params.isExpressDelivery === true;
  const hasOwnHeader = isAiChat(address) && !FeatureFlags.enableAIChatbotNativeHeader();
  return (
    <View style={styles.page}>
      {hasOwnHeader && <View style={{ height: top }} />}
      {isEmbedded && !hasOwnHeader && <View style={styles.gap} />}
      {!isEmbedded && !hasOwnHeader && (
        <>
          <StatusBar translucent backgroundColor="transparent" barStyle="light-content" />
          <PrimaryHeader
            title={title}
            theme={isExpress ? 'light' : 'dark'}
            extraComponent={<HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} />}
            clickGoBack={() => visits.goBack() || close()}
          />
        </>
      )}
      <ShopPage {...{ address, title, visits, close }} addToCart={onAddToCart} />
    </View>
  );
}

/** Shows web pages inside the app. What is put into the cart there is put into the app's cart. */
function WebviewToCart({ webViewUrl, ...cart }: OnAddToCart & { webViewUrl?: string }) {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'WebviewToCart'>>();
  const address = addressOf(params, webViewUrl);
  return <Page key={address} {...cart} {...{ params, address }} isEmbedded={webViewUrl !== undefined} />;
}

export default withOnAddToCart(WebviewToCart);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  gap: { height: 41 },
});
