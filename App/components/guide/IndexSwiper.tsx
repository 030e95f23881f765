import { useEffect, useRef, useState } from 'react';
import { Platform, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import OneTrustManager, { OneTrustLanguageCode } from '@/analytics/consent/OneTrustManager';
import { IS_DISPLAY_BEGINNER_GUIDE } from '@/analytics/events/FAEventNames';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { IconSet } from '@/components/icons';
import { GuideNextButton } from '@/components/kit/GuideNextButton';
import { ImageBackground } from '@/components/kit/image';
import { PageSwiper, type PageSwiperRef } from '@/components/shell/PageSwiper';
import { Colors, font } from '@/components/theme';
import { I18n, LANG } from '@/i18n';
import { Images } from '@/images';
import { onBackKey } from '@/platform/backKey';
import { DeviceStore } from '@/platform/storage';
import { setAppLang } from '@/services/http/language';
import { askForNotifications } from './askForNotifications';
import { LanguageGuidePage, type GuideLanguage } from './LanguageGuidePage';
import { DeliveryOptionsGuidePage, DeliveryServiceGuidePage, LocationGuidePage, NotificationGuidePage } from './pages';

const consentLanguage = () => OneTrustLanguageCode[I18n.currentLanguage() === 'en' ? 'en' : 'zt'];

interface Props {
  onStarShopping: () => void;
  /** The first launch: begins with the choice of the language. */
  init?: boolean;
  /** Ends with the question about notifications, and with the one about outside services. */
  needDetection?: boolean;
}

/** Welcomes people to the shop and shows what it can do for them. */
export function IndexSwiper({ onStarShopping, init = true, needDetection = true }: Props) {
  const [index, setIndex] = useState(0);
  const [, setLanguage] = useState<GuideLanguage>();
  const pager = useRef<PageSwiperRef>(null);
  const isFinished = useRef(false);
  const { top, bottom } = useSafeAreaInsets();

  const changeLanguage = (code: GuideLanguage) => {
    setAppLang(code === 'en' ? LANG.en : LANG.zt);
    setLanguage(code);
  };

  const pages = [
    ...(init ? [<LanguageGuidePage key="language" changeLanguage={changeLanguage} />] : []),
    <DeliveryServiceGuidePage key="service" />,
    <DeliveryOptionsGuidePage key="options" />,
    <LocationGuidePage key="location" />,
    <NotificationGuidePage key="notification" />,
  ];
  const last = pages.length - 1;

  const arrive = (next: number) => {
    if (next === index) return;
    setIndex(next);
    if (next === last) void OneTrustManager.prepareBannerIfNeeded(consentLanguage());
  };
  const turnTo = (next: number) => {
    arrive(next);
    pager.current?.scrollTo(next);
  };

  async function finish() {
    if (isFinished.current) return;
    isFinished.current = true;
    const answered = needDetection && askForNotifications();
    // A browser asks in a corner of its window, and many never answer there.
    if (Platform.OS !== 'web') await answered;
    onStarShopping();
    AppTrace.appInitTrace(AppTraceActionType.LANDED_TO_TUTORIAL);
    DeviceStore.setItem(IS_DISPLAY_BEGINNER_GUIDE, 'true').catch(() => {});
    if (needDetection) OneTrustManager.showBannerIfNeeded(consentLanguage()).catch(() => {});
  }

  useEffect(() => {
    // From the last pages, as from the first, the key leaves the app.
    if (!init || (index !== 1 && index !== 2)) return undefined;
    return onBackKey(() => {
      turnTo(index - 1);
      return true;
    });
  });

  const label = I18n.t(index === last ? 'guide.startShopping' : 'next');
  return (
    <ImageBackground source={Images.startUpBg} contentPosition="bottom" style={styles.fill}>
      <StatusBar barStyle="light-content" />
      <View style={[styles.fill, { paddingTop: top + 16, paddingBottom: bottom + 16 }]}>
        <View aria-hidden style={styles.dots}>
          {pages.map(({ key }, page) => (
            <IconSet.ICircular key={key} type="mid" mode={page === index ? 'solid' : 'empty'} />
          ))}
        </View>
        <PageSwiper ref={pager} loop={false} showsPagination={false} onIndexChanged={arrive}>
          {pages}
        </PageSwiper>
        <View style={styles.foot}>
          <GuideNextButton
            accessibilityLabel={label}
            click={() => (index === last ? void finish() : turnTo(index + 1))}
            style={styles.forward}
          />
          <Text aria-hidden style={styles.label}>
            {label}
          </Text>
        </View>
      </View>
    </ImageBackground>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center' },
  foot: { alignItems: 'center', gap: 10, paddingTop: 12 },
  forward: { transform: [{ rotate: '-90deg' }] },
  label: { ...font('Roboto-Medium'), fontSize: 16, color: Colors.white },
});
