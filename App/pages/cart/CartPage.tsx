import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { productEvents } from '@/analytics/attribution/productEvents';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import ShareCartBtn from '@/components/cart/ShareCartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { formatMoney } from '@/components/kit/Money';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { CartEntry } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { CartLine } from './CartLine';
import { Progress } from './Progress';

function load() {
  AppTrace.startTrace('cart_step1_normal');
  const onSuccess = () => {
    AppTrace.stopTrace('cart_step1_normal');
    productEvents().didViewCart();
  };
  AppStore.dispatch(CartActions.getCurrentCart({ skipValidate: true, onSuccess }));
}

const Empty = () => (
  <Notice
    picture={Images.cartEmptyPlaceholder}
    title={I18n.t('cart$.nothingInCart')}
    onPress={NavigationService.popToHomeTab}
    label={I18n.t('cart$.shopNow')}
  />
);

/** After a tap the lines have their new prices before the cart's own sums do. */
const totalOf = (lines: readonly CartEntry[]) =>
  lines.reduce((total, { totalPrice }) => total + (totalPrice?.value ?? 0), 0);

/** What the shop brings itself; suppliers have fees of their own. */
function OwnDelivery() {
  const own = useSelector(({ cart }: RootState) =>
    cart.currentCart.consignmentDeliveries?.find(({ rozoravoDelivery }) => rozoravoDelivery),
  );
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const missing = Number(own?.awayFreeDeliveryAmount?.value ?? 0);
  const threshold = Number(own?.freeDeliveryThreshold?.value ?? 0);
  if (!own || !threshold) return null;
  return (
    <View style={styles.delivery}>
      <Progress
        value={threshold - missing}
        total={missing}
        isFreeDeliveryCharge={own.deliveryCharge?.value === 0}
        isHD={!isCollected}
        rozoravoDelivery
      />
    </View>
  );
}

function Lines({ lines }: { lines: readonly CartEntry[] }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <OwnDelivery />
        <ShadowCard elevation={4} style={styles.card}>
          <View style={styles.lines}>
            {lines.map((line) => (
              <CartLine key={`${line.product?.code}${line.isGwp}`} line={line} />
            ))}
          </View>
        </ShadowCard>
      </ScrollView>
      <View style={[styles.foot, { paddingBottom: 12 + bottom }]}>
        <View style={styles.sum}>
          <Text style={styles.label}>{I18n.t('cart$.total')}</Text>
          <Text {...testID(TestIds.txtCartTotal)} style={styles.total}>
            {formatMoney(totalOf(lines))}
          </Text>
        </View>
      </View>
    </>
  );
}

const Missing = ({ isLoading }: { isLoading: boolean }) =>
  isLoading ? <ActivityIndicator color={palette.brand} style={styles.waiting} /> : <NetErrorButton onPress={load} />;

/** What is in the cart, to be changed and shared. */
export default function CartPage() {
  const isTab = useNavigation().getParent() !== undefined;
  const lines = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  const enableShare = useSelector(({ cart }: RootState) => Number(cart.currentCart.totalUnitCount) > 0);
  const isLoading = useSelector(({ cart }: RootState) => cart.loadingApi === true);
  useFocusEffect(load);
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('myCartTab')}
        hiddenBackIcon={isTab}
        right={enableShare && <ShareCartBtn />}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View style={styles.body}>
        {lines?.length ? <Lines lines={lines} /> : lines ? <Empty /> : <Missing isLoading={isLoading} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page, overflow: 'hidden' },
  waiting: { flex: 1 },
  content: { width: '100%', maxWidth: 720, alignSelf: 'center', padding: 12, paddingBottom: 24 },
  delivery: { marginBottom: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  card: { paddingHorizontal: 14, overflow: 'hidden' },
  // The first line has none above it to be parted from.
  lines: { marginTop: -1 },
  foot: {
    paddingTop: 12,
    paddingHorizontal: 26,
    borderTopWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.card,
  },
  sum: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    maxWidth: 668,
    alignSelf: 'center',
  },
  label: textStyles.subheading,
  total: textStyles.total,
});
