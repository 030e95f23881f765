import { type NavigationAction, useIsFocused, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { addHeldItem, dropHeldItem } from '@/components/cart/heldItem';
import { ShopHeader } from '@/components/header/ShopHeader';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { isDeliveryUndecided } from '@/utils/cart/delivery';
import { isCC, isShowDeliveryMethodPopUp } from '@/utils/cart/modes';
import { HomeDelivery } from './HomeDelivery';
import { PickUpStorePicker } from './PickUpStorePicker';

type Params = NonNullable<RouteParams['Delivery']>;

const tabs = [
  { label: 'hd', icon: Images.icon_home_delivery },
  { label: 'cc', icon: Images.icon_cnc_store },
] as const;

function firstTab({ selectedIndex, comeFrom = '', isCCMethod, isHD }: Params) {
  if (selectedIndex) return selectedIndex;
  const isPickUp = ['CnC', 'selectModal'].includes(comeFrom) || isCCMethod === true || isHD;
  return isPickUp ? 1 : 0;
}

/** Whether a login leads to the home page, which then adds the held product. */
const isAddedAtHome = ({ payload }: NavigationAction) =>
  (payload as { params?: { params?: { addToCart?: boolean } } } | undefined)?.params?.params?.addToCart === true;

/** Holds a product that was tapped before the shopper chose a destination. Going back drops it. */
function useHeldItem({ comeFrom = '', resetQuantity }: Params) {
  const navigation = useNavigation();
  const isComplete = useRef(false);
  useEffect(() => {
    // A held product without a recent tap is left over from an earlier visit.
    if (!comeFrom.startsWith('selectModal')) dropHeldItem();
  }, [comeFrom]);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', ({ data }) => {
        if (isComplete.current || isAddedAtHome(data.action)) return;
        // The address form above this page has already added the held product, unless a link closes both pages.
        if (!navigation.isFocused() && !AppStore.getState().cart.itemCache.itemCode) return;
        dropHeldItem();
        resetQuantity?.();
      }),
    [navigation, resetQuantity],
  );
  const complete = (leave = navigation.goBack) => {
    if (!navigation.isFocused()) return;
    isComplete.current = true;
    addHeldItem();
    leave();
  };

  // A guest who logs in here usually gets a cart with a destination, and must not be asked again.
  const [wasGuest] = useState(() => !AppStore.getState().base.isLogin);
  const isAnswered = useSelector(
    ({ base, cart: { itemCache, currentCart } }: RootState) =>
      wasGuest &&
      base.isLogin === true &&
      Boolean(itemCache.itemCode) &&
      Boolean(currentCart.deliveryAddress || isCC(currentCart)) &&
      !isDeliveryUndecided(currentCart),
  );
  const isFocused = useIsFocused();
  const proceed = useEffectEvent(() => complete());
  useEffect(() => {
    if (isAnswered && isFocused) proceed();
  }, [isAnswered, isFocused]);
  return complete;
}

/** Lets the shopper choose how and where an order is delivered. */
export default function Delivery() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'Delivery'>>();
  const { comeFrom = '' } = params;
  const [index, setIndex] = useState(() => firstTab(params));
  const [openedTabs, setOpenedTabs] = useState([index]);
  const complete = useHeldItem(params);

  useEffect(() => {
    AppStore.dispatch(CartActions.getDeliveryMode());
    AppStore.dispatch(CartActions.setLastRoute('Delivery'));
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'others', screen_name: 'others_delivery method', content_group: 'others' },
      false,
    );
  }, []);
  useEffect(() => {
    if (['homePage', 'FlashSale', 'cart', 'selectModalHD'].includes(comeFrom))
      AppStore.dispatch(
        AccountActions.getAddressList({
          // Opening this page must not choose a delivery method.
          updateDeliveryAddress: !isShowDeliveryMethodPopUp(AppStore.getState().cart.currentCart),
          updateBillingAddress: true,
          updateDefault: true,
        }),
      );
  }, [comeFrom]);
  useEffect(() => UxcamService.setScreenTag(UxcamEventNames[index ? 'CNC_ADDRESS' : 'HD_ADDRESS']), [index]);

  const openTab = (next: number) => {
    setIndex(next);
    if (!openedTabs.includes(next)) setOpenedTabs([...openedTabs, next]);
  };

  return (
    <View style={styles.page}>
      <ShopHeader title={I18n.t('order.deliveryMethod')} />
      <View role="tablist" style={styles.tabs}>
        {tabs.map(({ label, icon }, i) => {
          const isOpen = i === index;
          const color = isOpen ? palette.brand : palette.quietText;
          return (
            <Touchable
              key={label}
              role="tab"
              aria-selected={isOpen}
              onPress={() => openTab(i)}
              style={[styles.tab, isOpen && styles.openTab]}
            >
              <Image source={icon} color={color} style={styles.icon} />
              <Text style={[styles.label, { color }]}>{I18n.t(label)}</Text>
            </Touchable>
          );
        })}
      </View>
      {openedTabs.map((i) => (
        <View key={i} style={i === index ? styles.content : styles.hidden}>
          {i ? (
            <PickUpStorePicker comeFrom={comeFrom} complete={complete} />
          ) : (
            <HomeDelivery params={params} complete={complete} />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  tabs: { flexDirection: 'row', backgroundColor: palette.card },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 52,
    borderBottomWidth: 3,
    borderColor: palette.card,
  },
  openTab: { borderColor: palette.brand },
  icon: { width: 24, height: 24 },
  label: { ...textStyles.label, flexShrink: 1 },
  content: { flex: 1, backgroundColor: palette.page },
  hidden: { display: 'none' },
});
