import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import VopAd from '@/components/bank-offers/VopAd';
import { HeaderBackground, type HeaderType } from '@/components/header/HeaderBackground';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { MessageBanner } from '@/forms/fields/MessageBanner';
import { I18n } from '@/i18n';
import type { Profile } from '@/services/account/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { useRetryKey } from '@/store/base/useRetryKey';
import CouponActions from '@/store/coupons/slice';
import NewsActions from '@/store/news/slice';
import type { RootState } from '@/store/reducers';
import { checkIsDiamondAccount, checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import { EventEmitter } from '@/utils/EventEmitter';
import { TestIds, testID } from '@/utils/testIds';
import { AccountCard, addressBookButtonX } from './AccountCard';
import { AccountHeader } from './AccountHeader';
import { CashleafPointsCard } from './CashleafPointsCard';
import { CHAT_BUTTON_SIZE, ChatButton } from './ChatButton';
import { ECoupon } from './ECoupon';
import { ECouponEVocuher } from './ECouponEVocuher';
import { EStamps } from './EStamps';
import { LanguageModalForm } from './LanguageModalForm';
import { ServiceCard } from './ServiceCard';
import { useAddressCheckBanner } from './useAddressCheckBanner';
import { UserMessage } from './UserMessage';
import { VirtualCardComponent } from './VirtualCardComponent';

const { dispatch } = AppStore;

function headerOf(profile?: Profile): HeaderType {
  if (checkIsDiamondAccount(profile) && FeatureFlags.enableDiamondLayout())
    return FeatureFlags.enableVirtualCardFace() ? 'diamondVirtualCard' : 'diamond';
  return checkIsVipAccount(profile) ? 'vip' : 'primary';
}

/**
 * Refreshes the member's data at each visit, with a loading indicator only at the first. Returns whether it has begun:
 * the cards would otherwise appear for a moment before that indicator.
 */
function useFreshMember(isLogin?: boolean) {
  const isFirst = useRef(true);
  const [hasBegun, setHasBegun] = useState(false);
  useFocusEffect(
    useCallback(() => {
      if (isLogin) {
        dispatch(BaseActions.getProfile(isFirst.current ? '' : 'account'));
        isFirst.current = false;
      }
      setHasBegun(true);
      FAEventLogger.sendScreenViewEvent(
        { screen_class: 'my account', screen_name: 'my account', content_group: 'my account' },
        false,
      );
    }, [isLogin]),
  );
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const retryKey = useRetryKey();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused || !isLogin || !lang) return;
    const query = { fields: 'FULL', validationUsage: 'CHECKOUT', isSkip3DotLoading: true };
    dispatch(CouponActions.getCouponVoucherList(query));
    dispatch(AccountActions.getEstampList());
  }, [isFocused, isLogin, lang, retryKey]);
  useEffect(() => {
    if (!isLogin) return;
    dispatch(NewsActions.getNewsUnreadCount());
    dispatch(AccountActions.getMemberPointBalance());
  }, [isLogin, retryKey]);
  return hasBegun;
}

/** The account tab. */
export default function MyAccount() {
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const isRefreshing = useSelector(({ base }: RootState) => base.loading);
  const tabBarHeight = useSelector(({ base }: RootState) => base.tabBarLayout?.height ?? 0);
  const hasNews = useSelector(({ account }: RootState) => (account.unreadCount ?? 0) > 0);
  const hasChat = useSelector(({ base }: RootState) => base.buConfig?.OMNICHAT?.IS_OMNICHAT_ENABLED === true);
  const hasCardOffer = useSelector(
    ({ base }: RootState) => base.buConfig?.CF?.IS_PARTNER_CARD_PROMOTION_ENABLED === true,
  );
  const { top } = useSafeAreaInsets();
  const header = <HeaderBackground type={isLogin ? headerOf(profile) : 'primary'} />;
  const [isChoosingLanguage, setIsChoosingLanguage] = useState(false);
  const addressNews = useAddressCheckBanner();
  // The chat button would cover the button that closes the banner.
  const isChatShown = isLogin && hasChat && !addressNews.isShown;
  const isLoading = !useFreshMember(isLogin) || isRefreshing;
  useEffect(() => {
    if (hasNews) EventEmitter.emit('showNoti');
  }, [hasNews]);

  return (
    <View {...testID(TestIds.myAccountViewMain)} style={styles.page}>
      <ScrollView
        {...testID(TestIds.myAccountViewScrollView)}
        contentContainerStyle={{ paddingBottom: tabBarHeight + (isChatShown ? CLEAR + CHAT_BUTTON_SIZE : 0) + 8 }}
      >
        {header}
        {isLogin && <AccountHeader haveNoti={hasNews} setShowModal={setIsChoosingLanguage} />}
        {isLogin && (
          // Hidden, not removed, while the profile loads: the cards would load their data and report their banner twice.
          <View {...testID(TestIds.viewMyAccountPage)} style={[styles.cards, isLoading && styles.hidden]}>
            {FeatureFlags.enableVirtualCardFace() ? <VirtualCardComponent /> : <CashleafPointsCard />}
            {profile?.type === 'cashleaf' && (
              <>
                <UserMessage />
                <ECoupon />
              </>
            )}
            <View>
              <AccountCard />
              {addressNews.isShown && (
                <MessageBanner
                  mode="popupMode"
                  arrowPosition={addressBookButtonX(profile)}
                  onClose={addressNews.close}
                  style={styles.addressNews}
                />
              )}
            </View>
            <ServiceCard />
            <ECouponEVocuher />
            {hasCardOffer && <VopAd displayAd="MyAccount" />}
            <EStamps />
          </View>
        )}
        {(!isLogin || isLoading) && (
          <View
            {...testID(TestIds.myAccountViewLoadingView)}
            role="progressbar"
            aria-label={I18n.t('loading')}
            style={[styles.cards, !isLogin && styles.withoutHeader]}
          >
            <SkeletonBlocks count={2} containerStyle={styles.waiting} blockStyle={styles.block} itemsStyles={BARS} />
          </View>
        )}
      </ScrollView>
      {/* Covers the cards that scroll under the status bar. */}
      <View style={[styles.statusBar, { height: top }]}>{header}</View>
      {isChatShown && <ChatButton bottom={tabBarHeight + CLEAR} />}
      <LanguageModalForm showModal={isChoosingLanguage} setShowModal={setIsChoosingLanguage} />
    </View>
  );
}

/** Room for the greeting that appears above the account tab after the login. */
const CLEAR = 44;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  statusBar: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden' },
  cards: { ...centeredColumn, gap: 12, padding: 10 },
  hidden: { display: 'none' },
  withoutHeader: { marginTop: 60 },
  waiting: { gap: 12 },
  block: { gap: 12, padding: 20, borderRadius: 12, backgroundColor: palette.card },
  addressNews: { marginTop: 10 },
  long: { height: 18, borderRadius: 9 },
  short: { width: '50%', height: 18, borderRadius: 9 },
});
const BARS = [styles.long, styles.short, styles.long];
