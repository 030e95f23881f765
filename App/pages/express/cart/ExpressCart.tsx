import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CartEmpty } from '@/components/cart-list/CartEmpty';
import { CartList1 } from '@/components/cart-list/CartList1';
import { FreeGiftSection } from '@/components/cart-list/FreeGiftSection';
import { CartPlaceholder } from '@/components/cart-list/placeholders/CartPlaceholder';
import { useBusyOverlay } from '@/components/cart-list/useBusyOverlay';
import { useCartRefresh } from '@/components/cart-list/useCartRefresh';
import { expressQuantityLimit } from '@/components/cart/footer/expressRefusals';
import { useEnsureExpressCart } from '@/components/express/useEnsureExpressCart';
import { ShopHeader } from '@/components/header/ShopHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { SubstitutionSheet } from '@/components/substitutes/SubstitutionSheet';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { isExpressNow, isFirstItemPending } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { useExpressGoBack } from '../useExpressGoBack';
import { CartTips } from './CartTips';
import { useExpressHoursAlert } from './useExpressHoursAlert';

const Tips = ({ isSticky }: { isSticky?: boolean }) => (
  <CartTips isSticky={isSticky} maximumLimit={expressQuantityLimit()} />
);

/** Placeholder for a filled cart, which is the most likely result. */
const ExpressCartPlaceholder = () => (
  <>
    <Tips />
    <CartPlaceholder />
  </>
);

/** Rendered only while the express cart is the current one, so that the usual cart is never shown or loaded here. */
function Content() {
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  const isLoading = useSelector(({ cart }: RootState) => cart.loadingApi === true);
  const isAwaited = useSelector(isFirstItemPending);
  const { refresh, hasFailed } = useCartRefresh('EXPRESS');
  useBusyOverlay(true);
  useExpressHoursAlert();
  if (entries?.length)
    return <CartList1 entries={entries} refresh={refresh} Tips={Tips} offers={<FreeGiftSection />} />;
  if (entries && !isAwaited) return <CartEmpty />;
  return hasFailed && !isLoading ? <NetErrorButton onPress={refresh} /> : <ExpressCartPlaceholder />;
}

/** The express cart's products and total, and the checkout button. */
export default function ExpressCart() {
  const isOpen = useSelector(isExpressNow);
  const { hasFailed, retry } = useEnsureExpressCart();
  const count = useSelector(({ cart }: RootState) => Number(cart.currentCart.totalUnitCount) || 0);
  const leave = useExpressGoBack();
  const title = I18n.t('expressTabMyCart');
  const awaited = hasFailed ? <NetErrorButton onPress={retry} /> : <ExpressCartPlaceholder />;
  return (
    <View style={styles.page}>
      <ShopHeader
        title={isOpen && count > 0 ? `${title} (${count})` : title}
        clickGoBack={leave}
        backID={TestIds.btnCartBack}
      />
      <View style={styles.page}>{isOpen ? <Content /> : awaited}</View>
      <SubstitutionSheet />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
