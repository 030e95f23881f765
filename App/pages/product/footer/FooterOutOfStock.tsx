import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useToastAlarm } from '@/components/product-page/alarmToasts';
import { awaitProduct, forgetProduct, reportNotifyMe } from '@/components/product-page/notifyMe';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { withoutPrefix } from '@/utils/cart/ids';
import { TestIds } from '@/utils/testIds';
import { FooterBar, FooterPanel, type FooterProps } from './FooterBar';

const BLUE = '#3F5AB5';

const sayAlreadyAdded = () =>
  Toast.show(I18n.t('stockAlarm.alreadyAddedToAlarm'), {
    duration: 2000,
    position: Toast.positions.CENTER,
    backgroundColor: 'rgba(62, 62, 62, 0.5)',
  });

/** Lets the shopper ask to be told when the product is back. */
export function FooterOutOfStock({ data, style }: FooterProps) {
  const navigation = useAppNavigation();
  const itemCode = data.itemCode ?? data.code ?? '';
  const code = withoutPrefix(itemCode);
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
    if (!isLogin) {
      reportNotifyMe(data);
      const { navigationRef } = NavigationService;
      const name = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined;
      // The login goes on from there: it asks for the product and comes back.
      return navigation.navigate('Login', { name, page: 'pdpBrand', itemCode });
    }
    isBusy.current = true;
    await (isAwaited ? forgetProduct(data, code) : awaitProduct(data, code));
    isBusy.current = false;
  };
  return (
    <FooterBar data={data} style={style}>
      {hasAlarm ? (
        <FooterPanel
          id={TestIds.btnNotifyMe1}
          text={I18n.t(data.subscribeInd ? 'goodsDetail.notifyMe' : 'goodsDetail.addedToNotifyMe')}
          icon={Images.notifyMeOn}
          color={BLUE}
          backgroundColor="#EEF1F8"
          pressedOpacity={1}
          onPress={sayAlreadyAdded}
        />
      ) : (
        <FooterPanel
          id={TestIds.btnNotifyMe2}
          text={I18n.t('goodsDetail.notifyMe')}
          icon={isAwaited ? Images.notifyMeOff : Images.notifyMeOn}
          color={BLUE}
          backgroundColor="#D9E5FF"
          isPressed={isAwaited}
          onPress={() => void toggle()}
        />
      )}
    </FooterBar>
  );
}
