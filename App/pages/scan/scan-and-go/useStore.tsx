import { useEffect, useEffectEvent, useRef } from 'react';
import { Image } from '@/components/kit/image';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { getDeviceUuid } from '@/platform/device';
import { getStore, getTokenForStore } from '@/services/scan/scanAndGo';
import MemberUtils from '@/utils/account/MemberUtils';
import { ask, say } from './dialogs';
import type { Visit } from './webApp';

interface Options {
  /** The store that a link has named. */
  linked: string;
  onEnter: () => void;
  /** The code belongs to no store. */
  onUnknown: () => void;
  /** The shopper stays where they are. */
  onStay: () => void;
  leave: () => void;
}

/** Leads into a store, as soon as the stores' server lets the shopper in. */
export function useStore({ linked, onEnter, onUnknown, onStay, leave }: Options) {
  const visit = useRef<Visit>({
    storeId: '',
    token: '',
    languageId: I18n.currentLanguage() === 'en' ? '0' : '7',
  });
  /** The code that waits for its store. */
  const wanted = useRef(linked);
  const isGone = useRef(false);

  async function busy<T>(work: Promise<T>) {
    Loading.show(true);
    try {
      return await work;
    } catch {
      return undefined;
    } finally {
      Loading.hidden();
    }
  }

  async function enter(code: string) {
    wanted.current = code;
    const { token } = visit.current;
    if (!code || !token) return;
    const answer = await busy(getStore(code, token));
    if (isGone.current || wanted.current !== code) return;
    if (!answer) {
      ask({
        content: 'scan.noAnswer',
        okText: 'tryAgain',
        cancelText: 'cancel',
        onOk: () => void enter(code),
        onCancel: onStay,
      });
      return;
    }
    const store = answer.data?.storeName;
    if (!store) {
      say(I18n.t('scan.invalidStoreCode'), onUnknown);
      return;
    }
    Popup.Confirm({
      image: <Image source={Images.scanAndGoStore} style={{ width: 110, height: 85, marginBottom: 16 }} />,
      title: I18n.t('scan.welcomeTitle', { store }),
      content: I18n.t('scan.welcomeContent'),
      okText: I18n.t('scan.start'),
      cancelText: '',
      onOk(hidden) {
        hidden();
        visit.current = { ...visit.current, storeId: code };
        onEnter();
      },
      onUnanswered: onStay,
    });
  }

  async function register() {
    const { languageId } = visit.current;
    const email = MemberUtils.getUserProfile()?.defaultAddress?.email ?? '';
    const answer = await busy(
      getTokenForStore(languageId, MemberUtils.getMemberNumber(), email, getDeviceUuid(), 'ZUVAR'),
    );
    if (isGone.current) return;
    if (answer?.token) {
      visit.current = { ...visit.current, token: answer.token };
      await enter(wanted.current);
      return;
    }
    ask({
      content: 'scan.scanAndGo_alertMessage_systemError',
      okText: 'scan.scanAndGo_alertButton_retry',
      cancelText: 'scan.scanAndGo_alertButton_goHome',
      onOk: () => void register(),
      onCancel: leave,
    });
  }
  const begin = useEffectEvent(() => void register());
  useEffect(() => {
    isGone.current = false;
    begin();
    return () => void (isGone.current = true);
  }, []);

  return { visit, enter };
}
