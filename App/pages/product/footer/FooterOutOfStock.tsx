import { useEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useToastAlarm } from '@/components/product-page/alarmToasts';
import { awaitProduct, forgetProduct, reportNotifyMe } from '@/components/product-page/notifyMe';
import { font } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { withoutPrefix } from '@/utils/cart/ids';
import { TestIds, testID } from '@/utils/testIds';
import { FooterBar, type FooterProps } from './FooterBar';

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
  const bell = (source: number) => <Image source={source} color={BLUE} style={styles.icon} />;
  return (
    <FooterBar data={data} style={style}>
      {hasAlarm ? (
        <Touchable
          {...testID(TestIds.btnNotifyMe1)}
          pressedOpacity={1}
          onPress={sayAlreadyAdded}
          style={[styles.button, styles.set]}
        >
          {bell(Images.notifyMeOn)}
          <Text style={styles.label}>
            {I18n.t(data.subscribeInd ? 'goodsDetail.notifyMe' : 'goodsDetail.addedToNotifyMe')}
          </Text>
        </Touchable>
      ) : (
        <Touchable {...testID(TestIds.btnNotifyMe2)} aria-pressed={isAwaited} onPress={toggle} style={styles.button}>
          {bell(isAwaited ? Images.notifyMeOff : Images.notifyMeOn)}
          <Text style={styles.label}>{I18n.t('goodsDetail.notifyMe')}</Text>
        </Touchable>
      )}
    </FooterBar>
  );
}

const BLUE = '#3F5AB5';
const styles = StyleSheet.create({
  button: {
    flex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderTopRightRadius: 35,
    backgroundColor: '#D9E5FF',
  },
  set: { backgroundColor: '#EEF1F8' },
  icon: { width: 24, height: 24 },
  label: { ...font('Roboto-Medium'), flexShrink: 1, fontSize: 16, color: BLUE },
});
