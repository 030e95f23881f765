import { Linking, StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Popup, type HidePopup } from '@/components/popup/Popup';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { appVersion } from '@/platform/build';
import { isHuaweiDevice } from '@/platform/updates/CodePushHelpers';
import type { BuConfig, ServerMessage } from '@/services/base/records';

function partsOf(version: unknown) {
  const parts = String(version).split('.');
  if (!parts.every((part) => /^\d+$/.test(part))) throw new Error(`Not a version: ${String(version)}`);
  return parts.map(Number);
}

/** 1 if the first version is newer, -1 if it is older, 0 if they are equal. */
function compareVersions(one: unknown, other: unknown) {
  const firstParts = partsOf(one);
  const second = partsOf(other);
  for (let i = 0; i < Math.max(firstParts.length, second.length); i += 1) {
    const difference = (firstParts[i] ?? 0) - (second[i] ?? 0);
    if (difference) return Math.sign(difference);
  }
  return 0;
}

const asText = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** Whether an update is required or recommended. If the versions can't be parsed, neither is. */
export async function checkForceUpdate(buConfig?: BuConfig) {
  try {
    const { AOS_HARD_VERSION, AOS_SOFT_VERSION, AOS_HUAWEI_DOWNLOAD_URL, AOS_DOWNLOAD_URL } =
      buConfig?.AOS_APP_VERSION ?? {};
    return {
      forceSoftUpdate: compareVersions(AOS_SOFT_VERSION, appVersion),
      forceHardUpdate: compareVersions(AOS_HARD_VERSION, appVersion),
      download_url: asText(isHuaweiDevice() ? AOS_HUAWEI_DOWNLOAD_URL : AOS_DOWNLOAD_URL),
    };
  } catch {
    return { forceHardUpdate: false as const, forceSoftUpdate: false as const };
  }
}

interface Choice {
  cancelText: string;
  onCancel?: (hidden: HidePopup) => void;
}
type Message = Pick<ServerMessage, 'heading' | 'message' | 'buttonText'>;

const showUpdatePrompt = ({ heading, message = '', buttonText }: Message, url: string | undefined, choice: Choice) =>
  void Popup.Confirm({
    animationType: 'fade',
    isAppWide: true,
    maskOpacity: 0.55,
    image: <Image source={Images.codePushIcon} resizeMode="contain" style={styles.picture} />,
    title: <Text style={[PopupStyles.title, styles.heading]}>{heading}</Text>,
    // The shop's editor writes a line break as a backslash and an "n".
    content: <Text style={[PopupStyles.content, styles.message]}>{message.replace(String.raw`\n`, '\n')}</Text>,
    okText: buttonText,
    // No `canOpenURL` first: it only works for apps that the build lists, and each phone maker has its own app store.
    onOk: () => void (url && Linking.openURL(url).catch(() => undefined)),
    ...choice,
  });

/** The shopper can only continue to the app store. */
export const showHardUpdatePopup = (message: Message, url?: string) =>
  showUpdatePrompt(message, url, { cancelText: '' });

export const showSoftUpdatePopup = (message: Message, url?: string) =>
  showUpdatePrompt(message, url, { cancelText: I18n.t('upgradeNative.notNow'), onCancel: (hidden) => hidden() });

const styles = StyleSheet.create({
  picture: { width: 187, height: 123, marginTop: 11 },
  heading: { marginTop: 24, marginBottom: 0 },
  message: { alignSelf: 'stretch', marginTop: 13, marginBottom: 11, textAlign: 'left' },
});
