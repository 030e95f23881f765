/*
 * Puts together the express home page: a header, the delivery card as first item of a list, and
 * below it the modules from the shop's configuration. Hours, order status and configuration load
 * independently; the list replaces the loading screen once the express cart is open and either
 * hours or modules are there. Scrolling the delivery card out of view makes the list's visibility
 * callback show the narrowed strip through a ref. Pulling down reloads all three sources, and
 * pressing the tab scrolls back to the top.
 */
import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import { useFocusEffect, useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState, type ComponentType, type Ref } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View, type FlatListProps } from 'react-native';
import { useSelector } from 'react-redux';
import { getHomeConfig } from '@/components/express/serviceChecks';
import { useEnsureExpressCart } from '@/components/express/useEnsureExpressCart';
import { ExpressModeHeader, expressHomeHeaderHeight } from '@/components/header/ExpressModeHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { PullToRefresh } from '@/components/kit/PullToRefresh';
import { useAnswer } from '@/components/kit/useAnswer';
import { usePagedList } from '@/components/kit/usePagedList';
import { palette } from '@/components/theme';
import { ModuleBoundary } from '@/custom-module/Module';
import { inLanguage } from '@/i18n';
import type { ExpressTabParams } from '@/navigation/params';
import type { BuConfig } from '@/services/base/records';
import type { CartWsDTO } from '@/services/cart/records';
import type { CustomModuleConfig } from '@/services/home/records';
import { useRetryKey } from '@/store/base/useRetryKey';
import { getCurrentCart, isExpressNow } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { EarliestDeliveryExpandedDialog } from './EarliestDeliveryExpandedDialog';
import { EarliestDeliveryNarrowedDialog, type NarrowedDialogHandle } from './EarliestDeliveryNarrowedDialog';
import { ExpressHoursSkeleton, ExpressLoadingHomeScreen } from './ExpressLoadingHomeScreen';
import { getDiliveryStatus } from './getDiliveryStatus';
import ExpressActivityModule from './modules/ExpressActivityModule';
import ExpressHeroBannerModule from './modules/ExpressHeroBannerModule';
import ExpressNavigationModule from './modules/ExpressNavigationModule';
import ExpressRectangleBannerModule from './modules/ExpressRectangleBannerModule';
import type { OrderStatus } from './OrderStatusBar';
import { watchExpressHours, type ExpressHoursState } from './watchExpressHours';

type ListProps = FlatListProps<CustomModuleConfig> & { ref?: Ref<FlatList<CustomModuleConfig>> };
/**
 * Created once at module level; wrapping FlatList during a render would give a new component type
 * each time and remount the list.
 */
const List = PullToRefresh<ListProps>(FlatList);

interface ModuleProps {
  data: CustomModuleConfig;
  lang: 'en' | 'zt';
  buConfig?: BuConfig;
  currentCart: CartWsDTO;
}
/** The component for each type of module. Other types are not rendered. */
const renderers: Readonly<Record<string, ComponentType<ModuleProps> | undefined>> = {
  heroBannerModule: ExpressHeroBannerModule,
  navigationModule: ExpressNavigationModule,
  activityModule: ExpressActivityModule,
  expressRectangleBannerModule: ExpressRectangleBannerModule,
};

/** The first module of the page: when an order can be delivered. */
const SERVICE: CustomModuleConfig = { id: 'earliestDeliveryExpandedDialog' };
/** How far the page overlaps the header. */
const OVERLAP = 29;
/**
 * One percent of an item in view is enough, so the strip waits until the delivery card is
 * practically gone. The object is a constant because FlatList does not support changing this
 * setting after mounting.
 */
const VISIBLE = { itemVisiblePercentThreshold: 1 };

/**
 * Connects the hours watcher to React: its reports become state, while mounting and focus drive
 * it.
 */
function useService() {
  // Starts empty, so `service` is undefined until the first report and the page shows a skeleton
  // in its place. Reports may hold only some fields, hence they are merged into the previous
  // state.
  const [expressHours, setExpressHours] = useState<ExpressHoursState>({});
  // The initializer runs once per mount, so all effects below and `load` deal with the same
  // watcher.
  const [hoursWatcher] = useState(() =>
    watchExpressHours((changes) => setExpressHours((previous) => ({ ...previous, ...changes }))),
  );
  useEffect(() => hoursWatcher.open(), [hoursWatcher]);
  // After an order, or a page of the usual shop, this page can open before the express cart has loaded.
  const isExpress = useSelector(isExpressNow);
  // Runs on focus, and again if the cart turns into an express cart while the page is in front.
  // What enter returns serves as cleanup when the focus or the express cart is lost.
  useFocusEffect(useCallback(() => (isExpress ? hoursWatcher.enter() : undefined), [isExpress, hoursWatcher]));
  return { ...expressHours, load: hoursWatcher.load };
}

/** The status of the member's orders, reloaded at each visit because it may have changed meanwhile. */
function useOrderStatus() {
  // Uses the paged list for its loading and refreshing; the single status is wrapped as a list of
  // one item and taken out again below.
  const { items, refresh } = usePagedList<OrderStatus, never>({
    key: 'orders',
    load: (_, resolve) => void getDiliveryStatus().then((status) => resolve({ items: [status] })),
  });
  const retryKey = useRetryKey();
  const isFocused = useIsFocused();
  // A changed retryKey reloads the status as well, but only while the page is focused; otherwise
  // the next visit does it.
  useEffect(() => {
    if (isFocused) refresh();
  }, [isFocused, refresh, retryKey]);
  return { answer: items?.[0], refresh };
}

/** The home page of the express shop. */
export default function ExpressHomeScreen() {
  const window = useWindowDimensions();
  // Until the hours are known, the quota counts as free, and the narrowed strip gets `isOpening`
  // true without a delivery time, so it shows no remark instead of a false "closed".
  const { service, isQuotaFull = false, load } = useService();
  const { isOpen } = useEnsureExpressCart();
  const config = useAnswer({ key: 'express', isPublic: true, request: getHomeConfig });
  const orders = useOrderStatus();
  const currentCart = useSelector(getCurrentCart);
  const buConfig = useSelector(({ base }: RootState) => base.buConfig);
  // The delivery card is there even while the configuration is loading or has failed. The memo
  // keeps the array the same between renders, so FlatList does not see new data each time.
  const modules = useMemo(() => [SERVICE, ...(config.answer ?? [])], [config.answer]);
  const list = useRef<FlatList<CustomModuleConfig>>(null);
  const narrowedDialog = useRef<NarrowedDialogHandle>(null);
  const navigation = useNavigation<BottomTabNavigationProp<ExpressTabParams>>();
  // Kept stable through useCallback, since FlatList does not support exchanging this callback. The
  // strip shows exactly when SERVICE is missing from the visible items; an empty list of items
  // changes nothing.
  const showDialog = useCallback(
    ({ viewableItems }: { viewableItems: readonly { item: CustomModuleConfig }[] }) => {
      // A page that is covered by another screen has no height, so its first module would count as out of view.
      if (viewableItems.length > 0 && navigation.isFocused())
        narrowedDialog.current?.showDialog(!viewableItems.some(({ item }) => item === SERVICE));
    },
    [navigation],
  );

  // addListener returns the function that unsubscribes, which the effect passes on as its cleanup.
  useEffect(
    () => navigation.addListener('tabPress', () => list.current?.scrollToOffset({ offset: 0, animated: true })),
    [navigation],
  );

  // The retry button at the foot of the list reloads only the configuration; this reloads the
  // hours and the order status too.
  const refresh = () => {
    config.refresh();
    orders.refresh();
    void load(true);
  };
  const renderModule = (item: CustomModuleConfig) => {
    // Compared by reference, as in showDialog, so a configured module that happens to have the
    // same id is not mistaken for the delivery card.
    if (item === SERVICE)
      return service ? (
        <EarliestDeliveryExpandedDialog
          {...service}
          isQuotaFull={isQuotaFull}
          orderDeliveryStatus={orders.answer}
          currentCart={currentCart}
        />
      ) : (
        <ExpressHoursSkeleton />
      );
    // An id without an entry in the table gives undefined, and the item stays empty instead of
    // failing.
    const Drawn = renderers[item.id];
    const lang = inLanguage({ en: 'en', zt: 'zt' } as const);
    return Drawn && <Drawn data={item} lang={lang} buConfig={buConfig} currentCart={currentCart} />;
  };

  return (
    <View {...testID(TestIds.deliveryAddressExpressViewHomepage)} style={styles.page}>
      <ExpressModeHeader
        // In a short window, this share of its height would not be enough: the page would cover the header's buttons.
        style={{ minHeight: expressHomeHeaderHeight(window.width, window.height), paddingBottom: OVERLAP }}
      />
      <View style={styles.content}>
        {isOpen && (service ?? config.answer) ? (
          <>
            <EarliestDeliveryNarrowedDialog
              ref={narrowedDialog}
              isOpening={service?.isOpening ?? true}
              isQuotaFull={isQuotaFull}
              currentCart={currentCart}
              buConfigDeliveryTime={service && buConfig?.HOME_EXPRESS?.DELIVERY_TIME}
            />
            <List
              ref={list}
              data={modules}
              keyExtractor={(_, index) => String(index)}
              renderItem={({ item }) => <ModuleBoundary item={item}>{renderModule(item)}</ModuleBoundary>}
              onViewableItemsChanged={showDialog}
              viewabilityConfig={VISIBLE}
              showsVerticalScrollIndicator={false}
              scrollsToTop={false}
              contentContainerStyle={styles.list}
              listLoading={config.state === 'loading'}
              onRefresh={refresh}
              ListFooterComponent={
                !config.answer && config.state === 'failed' ? (
                  <NetErrorButton isBelow onPress={config.refresh} style={styles.retry} />
                ) : undefined
              }
            />
          </>
        ) : (
          <ExpressLoadingHomeScreen />
        )}
      </View>
    </View>
  );
}

/**
 * OVERLAP is used twice with opposite effect: the header gets 29 of padding at its foot and the
 * content moves up by 29, so the page covers only that padding. Changing one without the other
 * would hide header content or open a gap.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { flex: 1, marginTop: -OVERLAP },
  // The tab bar covers the end of the list.
  list: { paddingBottom: 125 },
  retry: { paddingTop: 80 },
});
