import { useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { type AddToCartProps, withOnAddToCart } from '@/components/cart/withOnAddToCart';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { inLanguage } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { handleDeeplink, webHostOf } from '@/utils/links/url';
import { isLmtDomain } from '@/utils/links/webShop';
import { Receipt } from './Receipt';
import { isShopDocument } from './receipts';
import { isChat } from './senders';
import { WebViewPage } from './WebViewPage';

type Params = NonNullable<RouteParams['WebviewToCart']>;

function addressOf({ url, value = '' }: Params, webViewUrl?: string) {
  const pageUrl = webViewUrl ?? (typeof url === 'object' ? url.value : url) ?? value;
  // The link may be a deep link that contains the page's URL.
  return handleDeeplink(pageUrl);
}

/** The header shows the site of third-party pages, so that they can't pass for the shop's own. */
function titleOf({ title }: Params, address: string) {
  const { lang, en, zt, zh } = title ?? {};
  const localizedTitle = lang ? inLanguage({ en, zt }, lang) : zh;
  if (localizedTitle) return localizedTitle;
  const isOwn = isLmtDomain(address) || isChat(address);
  return isOwn ? '' : (webHostOf(address) ?? '');
}

interface Props extends AddToCartProps {
  /** Set by screens that embed the page. */
  webViewUrl?: string;
}

/**
 * Shows web pages and documents inside the app. Products that are added to the cart there are added to the app's cart.
 */
function WebviewToCart({ webViewUrl, onAddToCart }: Props) {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'WebviewToCart'>>();
  const isExpress = useIsExpress();
  const address = addressOf(params, webViewUrl);
  const common = {
    address,
    title: titleOf(params, address),
    theme: isExpress ? ('light' as const) : ('dark' as const),
    isEmbedded: webViewUrl !== undefined,
  };
  return (
    <View style={styles.page}>
      {/* Documents of other sites are shown as ordinary pages. */}
      {params.isPdf && isShopDocument(address) ? (
        <Receipt key={address} {...common} invoiceFileName={params.invoiceFileName} />
      ) : (
        <WebViewPage key={address} {...common} hasCart={!params.isHideCart} addToCart={onAddToCart} />
      )}
    </View>
  );
}

export default withOnAddToCart<Pick<Props, 'webViewUrl'>>(WebviewToCart);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
