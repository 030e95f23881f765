import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { palette, featureColors } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { useToastAlarm } from '@/components/wishlist/alarmToasts';
import {
  addStockAlert,
  removeStockAlertWithToast,
  logInForStockAlert,
  reportNotifyMe,
  type TapOrigin,
} from '@/components/wishlist/notifyMe';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { TestIds } from '@/utils/testIds';
import { FooterBar, FooterPanel, type FooterProps } from './FooterBar';

const PAGE: TapOrigin = { label: 'pdp', screen: 'PDP' };

const sayAlreadyAdded = () =>
  Toast.show(I18n.t('stockAlarm.alreadyAddedToAlarm'), {
    duration: 2000,
    position: Toast.positions.CENTER,
    backgroundColor: featureColors.toast.half,
  });

/** Footer of a sold-out product. Shoppers can ask to be notified when it is back in stock. */
export function FooterOutOfStock({ data, style }: FooterProps) {
  const navigation = useAppNavigation();
  const itemCode = data.itemCode ?? data.code ?? '';
  const code = stripBpPrefix(itemCode);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const hasAlarm = useSelector(({ goods }: RootState) => Boolean(goods.subscribeMap[code]));
  const personalized = useSelector(({ account }: RootState) => account.personalizedData);
  const isAwaited = Boolean(personalized?.productInterestsProductCodeList?.includes(code));
  const isBusy = useRef(false);
  const isUnknown = isLogin && !personalized;
  useEffect(() => {
    if (isUnknown) AppStore.dispatch(AccountActions.getPersonalizedData());
  }, [isUnknown]);
  useToastAlarm(
    useSelector(({ vip }: RootState) => vip.showToastTime),
    navigation,
  );

  const toggle = async () => {
    if (isBusy.current) return;
    if (!isAwaited) reportNotifyMe(data, PAGE);
    if (!isLogin) return logInForStockAlert(data, itemCode, PAGE, 'pdpBrand');
    isBusy.current = true;
    if (isAwaited) await removeStockAlertWithToast(data, code, PAGE);
    else {
      Loading.show(true, true);
      await addStockAlert(data, code, PAGE);
      Loading.hidden();
    }
    isBusy.current = false;
  };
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
          onPress={sayAlreadyAdded}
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
