/*
 * Renders the footer of a sold-out product, in which the button either switches a stock alert on
 * and off or, if the product is already in `subscribeMap`, only shows a toast saying so. The two
 * states come from different places: `hasAlarm` picks which panel appears, and `isAwaited` sets
 * the look of the toggling panel and the direction of the toggle. Logged-in shoppers whose
 * personalized data is missing from the store cause a request for it.
 */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { palette } from '@/components/theme';
import { showCenteredToast } from '@/components/toast/Toast';
import { useToastAlarm } from '@/components/wishlist/alarmToasts';
import { hasStockAlert, reportNotifyMe, type TapOrigin, toggleStockAlert } from '@/components/wishlist/notifyMe';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { TestIds } from '@/utils/testIds';
import { FooterBar, FooterPanel, type FooterProps } from './FooterBar';

const PAGE: TapOrigin = { label: 'pdp', screen: 'PDP' };

const showAlreadyAdded = () => showCenteredToast(I18n.t('stockAlarm.alreadyAddedToAlarm'));

/** Footer of a sold-out product. Shoppers can ask to be notified when it is back in stock. */
export function FooterOutOfStock({ data, style }: FooterProps) {
  const navigation = useAppNavigation();
  const itemCode = data.itemCode ?? data.code ?? '';
  // `subscribeMap` is looked up by the code without its prefix, whereas the alert helpers get the
  // full item code, so both forms are kept.
  const code = stripBpPrefix(itemCode);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const hasAlarm = useSelector(({ goods }: RootState) => Boolean(goods.subscribeMap[code]));
  const isAwaited = useSelector(hasStockAlert(itemCode));
  // This turns false as soon as the data is in the store, and it is false for guests, so the
  // effect below asks when the state changes and not on each render.
  const isUnknown = useSelector(({ account }: RootState) => isLogin && !account.personalizedData);
  useEffect(() => {
    if (isUnknown) AppStore.dispatch(AccountActions.getPersonalizedData());
  }, [isUnknown]);
  useToastAlarm(
    useSelector(({ vip }: RootState) => vip.showToastTime),
    navigation,
  );

  const toggle = useSingleFlight(async () => {
    // The overlay covers only a logged-in shopper who is adding an alert; guests and removals go
    // without it. The value is fixed before the await, so a store change meanwhile doesn't alter
    // whether the overlay is hidden afterwards.
    const isAdding = isLogin && !isAwaited;
    // `isAwaited` still holds the state from before the toggle here, so this reports requests for
    // an alert, including those of guests, but not removals.
    if (!isAwaited) reportNotifyMe(data, PAGE);
    if (isAdding) Loading.show(true, true);
    await toggleStockAlert(data, itemCode, PAGE, 'pdpBrand');
    if (isAdding) Loading.hidden();
  });
  return (
    <FooterBar data={data} style={style}>
      {hasAlarm ? (
        <FooterPanel
          id={TestIds.btnNotifyMe1}
          text={I18n.t(data.subscribeInd ? 'goodsDetail.notifyMe' : 'goodsDetail.addedToNotifyMe')}
          icon={Images.notifyMeOn}
          color={palette.brand}
          backgroundColor={palette.brandTint}
          pressedOpacity={1}
          onPress={showAlreadyAdded}
        />
      ) : (
        <FooterPanel
          id={TestIds.btnNotifyMe2}
          text={I18n.t('goodsDetail.notifyMe')}
          icon={isAwaited ? Images.notifyMeOff : Images.notifyMeOn}
          color={palette.brand}
          backgroundColor={palette.brandTint}
          isPressed={isAwaited}
          onPress={() => void toggle()}
        />
      )}
    </FooterBar>
  );
}
