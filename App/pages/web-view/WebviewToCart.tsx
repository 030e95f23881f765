import { useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { type OnAddToCart, withOnAddToCart } from '@/components/cart/withOnAddToCart';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { inLanguage } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { handleDeeplink, siteOf } from '@/utils/links/address';
import { isLmtDomain } from '@/utils/links/webShop';
import { Receipt } from './Receipt';
import { isOwnDocument } from './receipts';
import { isChat } from './senders';
import { ShopPage } from './ShopPage';

type Params = NonNullable<RouteParams['WebviewToCart']>;

function addressOf({ url, value = '' }: Params, webViewUrl?: string) {
  const given = webViewUrl ?? (typeof url === 'object' ? url.value : url) ?? value;
  // A link may hand over itself, with the page's address inside.
  return handleDeeplink(given);
}

/** A page of somebody else's does not pass for the shop's own: the header names its site. */
function titleOf({ title }: Params, address: string) {
  const { lang, en, zt, zh } = title ?? {};
  return (
    (lang ? inLanguage({ en, zt }, lang) : zh) ||
    (isLmtDomain(address) || isChat(address) ? '' : (siteOf(address) ?? ''))
  );
}

interface Props extends OnAddToCart {
  /** Given by a screen that places the page in itself. */
  webViewUrl?: string;
}

/** Shows web pages and documents inside the app. What is put into the cart there is put into the app's cart. */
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
      {params.isPdf && isOwnDocument(address) ? (
        <Receipt key={address} {...common} invoiceFileName={params.invoiceFileName} />
      ) : (
        <ShopPage key={address} {...common} hasCart={!params.isHideCart} addToCart={onAddToCart} />
      )}
    </View>
  );
}

export default withOnAddToCart<Pick<Props, 'webViewUrl'>>(WebviewToCart);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
