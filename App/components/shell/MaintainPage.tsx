import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { Linking, Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { logError } from '@/analytics/events/logError';
import { QueueItMemberQrPage } from '@/components/account/QueueItMemberQrPage';
import { IllustratedText } from '@/components/illustrations/IllustratedText';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { restartApp } from '@/platform/restart';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { getMaintainPageConfig, saveMaintenanceConfig } from '@/services/base/maintenance';
import type { MaintenanceConfig } from '@/services/base/records';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import StartupActions from '@/store/start-up/slice';
import { EventEmitter } from '@/utils/EventEmitter';
import { NoticePage, NoticeText, NoticeTitle, NoticeButton } from './NoticePage';

async function openChrome(url: string) {
  try {
    await Linking.openURL(url);
  } catch (failure) {
    logError(failure);
  }
}

/** Until the shop is known to be open again, the home page and the tab bar stay hidden. */
async function checkReopening() {
  const { data } = await AppDeviceApi.getMaintenance();
  if (data?.isMaintenance !== false) return;
  AppStore.dispatch(BaseActions.setMaintenance(false));
  await saveMaintenanceConfig(data);
}

/**
 * In browsers, a restart also loads the shop's newest code. On phones, it would log out members who didn't want to stay
 * logged in, and lose the message that has opened the app.
 */
function startAgain() {
  if (Platform.OS === 'web') return void restartApp();
  AppStore.dispatch(StartupActions.setStage('detecting'));
  AppStore.dispatch(BaseActions.setMaintenance(false));
  AppStore.dispatch(BaseActions.getInitBuConfig());
}

/** Shows the shop's own message while it is closed for maintenance. */
export function MaintainPage() {
  const [record, setRecord] = useState<MaintenanceConfig>();
  const [isClicked, setClicked] = useState(false);
  const hasCard = useSelector(
    ({ base }: RootState) => base.isLogin && Boolean(base.profileInfo?.loyaltyInformation?.cardNumber),
  );
  const navigation = useContext(NavigationContext);
  useEffect(() => void getMaintainPageConfig().then((saved) => setRecord(saved ?? {})), []);

  const tryAgain = () => {
    if (!navigation?.canGoBack()) {
      startAgain();
      return;
    }
    navigation.goBack();
    EventEmitter.emit('ShopTriedAgain');
    checkReopening().catch(() => undefined);
  };

  if (isClicked) return <QueueItMemberQrPage comeFrom="maintainPage" closeQrCode={() => setClicked(false)} />;
  // Undefined until the saved record has been read. Empty if the shop closed without a message, or was never reached.
  const { title, message, buttonText, landing } = record ?? {};
  const isSilent = record && !title && !message;
  return (
    <NoticePage
      footer={
        <>
          {hasCard && (
            <NoticeButton isQuiet label={I18n.t('$maintainence.goMemberQrCodeBtn')} onPress={() => setClicked(true)} />
          )}
          <NoticeButton isQuiet={Boolean(landing)} label={I18n.t('tryAgain')} onPress={tryAgain} />
          {landing ? <NoticeButton label={buttonText ?? ''} onPress={() => void openChrome(landing)} /> : null}
        </>
      }
    >
      <IllustratedText isBelow image={Images.maintenance} size={[340, 200]}>
        <NoticeTitle>{isSilent ? I18n.t('startUp.api_bg_title') : (title ?? '')}</NoticeTitle>
        <NoticeText>{isSilent ? I18n.t('startUp.api_bg_desc') : (message ?? '')}</NoticeText>
      </IllustratedText>
    </NoticePage>
  );
}
