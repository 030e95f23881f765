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

/** On the narrowest phones, the header has room for about this many letters of a host. */
const HOST_LENGTH = 20;
/**
 * The end of a URL's host, which says whose it is. Unlike browsers, phones leave letters of other alphabets in a host as
 * they are, although some look like Latin ones.
 */
const siteOf = (address: string) => {
  const host = encodeURI(webHostOf(address) ?? '');
  return host.length > HOST_LENGTH ? `…${host.slice(-HOST_LENGTH)}` : host;
};

/** The header shows the site of third-party pages, so that they can't pass for the shop's own. */
function titleOf({ title }: Params, address: string) {
  const { lang, en, zt, zh } = title ?? {};
  const localizedTitle = lang ? inLanguage({ en, zt }, lang) : zh;
  if (localizedTitle) return localizedTitle;
  const isOwn = isLmtDomain(address) || isChat(address);
  return isOwn ? '' : siteOf(address);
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
  const titleAt = (page: string) => titleOf(params, page);
  const common = {
    address,
    theme: isExpress ? ('light' as const) : ('dark' as const),
    isEmbedded: webViewUrl !== undefined,
  };
  return (
    <View style={styles.page}>
      {/* Documents of other sites are shown as ordinary pages. */}
      {params.isPdf && isShopDocument(address) ? (
        <Receipt key={address} {...common} title={titleAt(address)} invoiceFileName={params.invoiceFileName} />
      ) : (
        <WebViewPage key={address} {...common} titleAt={titleAt} hasCart={!params.isHideCart} addToCart={onAddToCart} />
      )}
    </View>
  );
}

export default withOnAddToCart<Pick<Props, 'webViewUrl'>>(WebviewToCart);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
