import { useEffect, useRef, useState } from 'react';
import { Platform, Pressable, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import OneTrustManager, { OneTrustLanguageCode } from '@/analytics/consent/OneTrustManager';
import { IS_DISPLAY_BEGINNER_GUIDE } from '@/analytics/events/FAEventNames';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { IconSet } from '@/components/icons';
import { GuideNextButton } from '@/components/kit/GuideNextButton';
import { ImageBackground } from '@/components/kit/image';
import { Loading } from '@/components/loading/Loading';
import { PageSwiper, type PageSwiperRef } from '@/components/shell/PageSwiper';
import { palette, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n, inLanguage, LANG, loadTexts } from '@/i18n';
import { Images } from '@/images';
import { onBackKey } from '@/platform/backKey';
import { DeviceStore } from '@/platform/storage';
import { setAppLang } from '@/services/http/language';
import { askForNotificationPermission } from './askForNotificationPermission';
import { LanguageGuidePage, type GuideLanguage } from './LanguageGuidePage';
import { DeliveryOptionsGuidePage, DeliveryServiceGuidePage, LocationGuidePage, NotificationGuidePage } from './pages';

const getOneTrustLanguageCode = () => inLanguage(OneTrustLanguageCode);

interface Props {
  onStarShopping: () => void;
  /** Set at the first launch: begins with the choice of the language. */
  init?: boolean;
  /** Ends by asking for notifications, and for consent to third-party services. */
  needDetection?: boolean;
}

/** The welcome guide, which introduces the app. */
export function IndexSwiper({ onStarShopping, init = true, needDetection = true }: Props) {
  const [index, setIndex] = useState(0);
  const [, setLanguage] = useState<GuideLanguage>();
  const pager = useRef<PageSwiperRef>(null);
  const isFinished = useRef(false);
  const { top, bottom } = useSafeAreaInsets();

  async function changeLanguage(code: GuideLanguage) {
    Loading.showWater();
    try {
      await loadTexts(code);
      setAppLang(inLanguage(LANG, code));
      setLanguage(code);
    } catch {
      Toast.show(I18n.t('languageFailed'));
    } finally {
      Loading.hidden();
    }
  }

  const pages = [
    ...(init ? [<LanguageGuidePage key="language" changeLanguage={(code) => void changeLanguage(code)} />] : []),
    <DeliveryServiceGuidePage key="service" />,
    <DeliveryOptionsGuidePage key="options" />,
    <LocationGuidePage key="location" />,
    <NotificationGuidePage key="notification" />,
  ];
  const lastIndex = pages.length - 1;

  /** Goes to a page, or past the last one, and then calls `onStarted`. */
  async function startSwiper(next: number, onStarted?: () => void) {
    if (next === index) return;
    if (next <= lastIndex) setIndex(next);
    if (next === lastIndex) void OneTrustManager.prepareBannerIfNeeded(getOneTrustLanguageCode());
    if (next <= lastIndex || !needDetection) {
      onStarted?.();
      return;
    }
    const answered = askForNotificationPermission();
    // Browsers ask in a corner of the window, and many shoppers never answer there.
    if (Platform.OS !== 'web') await answered;
    onStarted?.();
    OneTrustManager.showBannerIfNeeded(getOneTrustLanguageCode()).catch(() => {});
  }
  const onSwiperIndexChanged = (next: number) => void startSwiper(next);

  function finishGuide() {
    onStarShopping();
    AppTrace.appInitTrace(AppTraceActionType.LANDED_TO_TUTORIAL);
    DeviceStore.setItem(IS_DISPLAY_BEGINNER_GUIDE, 'true').catch(() => {});
  }
  function onCallNextStep() {
    if (isFinished.current) return;
    isFinished.current = index === lastIndex;
    void startSwiper(index + 1, index === lastIndex ? finishGuide : () => pager.current?.scrollTo(index + 1));
  }

  /** On the last pages, as on the first one, the back key leaves the app. */
  const ableCallLast = () => init && (index === 1 || index === 2);
  const callLastStep = () => void startSwiper(index - 1, () => pager.current?.scrollTo(index - 1));

  useEffect(() => {
    if (!ableCallLast()) return undefined;
    return onBackKey(() => {
      callLastStep();
      return true;
    });
  });

  const label = I18n.t(index === lastIndex ? 'guide.startShopping' : 'next');
  return (
    <ImageBackground source={Images.startUpBg} contentPosition="bottom" style={styles.page}>
      <StatusBar barStyle="light-content" />
      <View style={[styles.fill, { paddingTop: top + 16, paddingBottom: bottom + 16 }]}>
        <View aria-hidden style={styles.dots}>
          {pages.map(({ key }, page) => (
            <IconSet.ICircular key={key} type="mid" mode={page === index ? 'solid' : 'empty'} />
          ))}
        </View>
        {/* Phones would also read out the neighbouring pages. */}
        <View aria-live={Platform.OS === 'web' ? 'polite' : undefined} style={styles.fill}>
          <PageSwiper ref={pager} loop={false} showsPagination={false} onIndexChanged={onSwiperIndexChanged}>
            {pages}
          </PageSwiper>
        </View>
        <View style={styles.foot}>
          <GuideNextButton accessibilityLabel={label} click={onCallNextStep} style={styles.forward} />
          <Pressable aria-hidden accessible={false} tabIndex={-1} onPress={onCallNextStep}>
            <Text style={styles.label}>{label}</Text>
          </Pressable>
        </View>
      </View>
    </ImageBackground>
  );
}

const styles = StyleSheet.create({
  // Covers the splash screen's logo until the image has loaded.
  page: { flex: 1, backgroundColor: palette.brand },
  fill: { flex: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center' },
  foot: { alignItems: 'center', gap: 10, paddingTop: 12 },
  forward: { transform: [{ rotate: '-90deg' }] },
  label: textStyles.button,
});
