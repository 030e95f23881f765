import { useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Linking } from 'react-native';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { Read } from '@/components/scan/Scan';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import MemberUtils from '@/utils/account/MemberUtils';
import { parseAddress } from '@/utils/links/address';
import { isAppResumeFromBackground, useAppStateListener } from '@/utils/resume/appState';
import { ask, say } from './dialogs';
import type { H5WebviewHandle } from './H5Webview';
import type { ModalQueueHandle } from './ModalQueue';
import { isPaymentOpen, settlePayment } from './payment';
import { meaningOf } from './reads';
import { usePayment } from './usePayment';
import { useSlowness } from './useSlowness';
import { useStore } from './useStore';
import { useWayBack } from './useWayBack';
import { isCancelPage } from './ways';
import { addressOf, calls, isWebApp, type Answer, type PageKind, type Wish } from './webApp';

const STORE_LINK = 'zuvar://scanstore/';
/** After a product the next one can be scanned, but the same one not at once. */
const REARM = 2500;
const isSame = (one: string, other = '') => parseAddress(one)?.href === parseAddress(other)?.href;

/** Scanning, the basket's pages and the payment, as they lead to each other. */
export function useShell() {
  const { scanResult = '' } = useRoute<RouteProp<RouteParams, 'ScanAndGoScan'>>().params ?? {};
  const navigation = useAppNavigation();
  const queue = useRef<ModalQueueHandle>(null);
  const web = useRef<H5WebviewHandle>(null);
  const [isInStore, setInStore] = useState(false);
  const [isScanning, setScanning] = useState(true);
  const [page, setPage] = useState<{ kind: PageKind; basketNumber?: string; address: string; opened: number }>();
  const [cartCount, setCartCount] = useState(0);
  /** Whether the next code counts. */
  const isArmed = useRef(!scanResult);
  const shown = useRef('');
  /** Whether the basket still has to be emptied, which only the store's first page does. */
  const isNew = useRef(false);
  const isMemberTold = useRef(false);
  const adding = useSlowness();

  const arm = () => void (isArmed.current = true);
  const run = (statement: string) => web.current?.run(statement);
  const isAtBasket = () => isWebApp(shown.current) && shown.current.includes('basket.html');
  const payment = usePayment({ run, isAtBasket, renew: () => show('BASKET') });

  const hasLeft = useRef(false);
  const leave = () => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    navigation.goBack();
  };
  const toStores = () => {
    setInStore(false);
    setScanning(true);
    arm();
  };
  const store = useStore({
    linked: scanResult,
    onEnter() {
      setInStore(true);
      setCartCount(0);
      // What has perhaps been paid for must not be thrown away.
      isNew.current = !isPaymentOpen();
      show(isNew.current ? 'INDEX' : 'BASKET');
      arm();
    },
    onUnknown: toStores,
    onStay: arm,
    leave,
  });

  function show(kind: PageKind, basketNumber?: string) {
    const address = addressOf(kind, { ...store.visit.current, basketNumber, isNew: isNew.current });
    shown.current = '';
    adding.end();
    setPage((before) => ({ kind, basketNumber, address, opened: (before?.opened ?? 0) + 1 }));
    setScanning(kind === 'INDEX');
  }

  const changeStore = (code: string) =>
    ask({
      content: 'scanAndGo_alertMessage_confirmChangeStore',
      okText: 'scanAndGo_alertButton_changeStore',
      cancelText: 'scanAndGo_alertButton_cancel',
      onOk: () => (/^https?:/i.test(code) ? say(I18n.t('scan.invalidStoreCode'), arm) : void store.enter(code)),
      onCancel: arm,
    });

  function ignores(code: Read) {
    const meaning = meaningOf(code);
    // The store's own code hangs in many places.
    const isOwn = isInStore && meaning === 'store' && code.data === store.visit.current.storeId;
    return !isArmed.current || meaning === 'nothing' || isOwn;
  }
  function read(code: Read) {
    isArmed.current = false;
    if (!isInStore) {
      void store.enter(code.data);
      return;
    }
    const meaning = meaningOf(code);
    if (meaning === 'store') changeStore(code.data);
    else if (meaning === 'invalid') say(I18n.t('scan.invalidProductCode'), arm);
    else {
      run(calls.addItem(code.data, code.type));
      adding.begin();
      setTimeout(arm, REARM);
    }
  }

  function obey(wish: Wish) {
    switch (wish.word) {
      case 'scan':
        return setScanning(true);
      case 'exit':
        return toStores();
      case 'updateQty':
        adding.end();
        return setCartCount(wish.count);
      case 'backToIndex':
        return leave();
      case 'back':
        return backToScanning();
      case 'payment':
        return void payment.open(wish.amount);
      case 'newView':
        return void Linking.openURL(wish.url).catch(() => undefined);
      case 'error':
        return queue.current?.add({
          alertType: 'ALERT',
          alertContent: {
            message: wish.message,
            topLabel: I18n.t('scanAndGo_button_dismiss'),
            topOnPress() {
              queue.current?.close();
              arm();
            },
          },
        });
    }
  }
  function backToScanning() {
    payment.leave();
    arm();
    if (isInStore) show('INDEX');
    else setScanning(true);
  }

  function mayLoad(url: string) {
    if (url.startsWith(STORE_LINK)) {
      changeStore(url.slice(STORE_LINK.length));
      return false;
    }
    if (url.includes('digireceipt')) return false;
    if (!isWebApp(url) || isSame(url, page?.address)) return true;
    const { pathname = '', searchParams } = parseAddress(url) ?? {};
    const isBasket = pathname.endsWith('/basket.html');
    if (isBasket) show('BASKET');
    else if (pathname.endsWith('/order_details.html')) show('ORDER_DETAILS', searchParams?.get('basketNumber') ?? '');
    else if (url.includes('failed')) say(I18n.t('scan.paymentMessage'));
    else {
      // What has been paid is not to be paid again, however slowly its page comes.
      if (pathname.includes('thanks')) shown.current = url;
      return true;
    }
    return false;
  }

  function onShown(url: string) {
    shown.current = url;
    if (isCancelPage(url)) return leave();
    if (!isWebApp(url)) {
      if (url.startsWith('http') && !url.includes('mshare')) say(I18n.t('scan.invalidStoreCode'), toStores);
      return undefined;
    }
    if (/thanks|fail/.test(url)) payment.leave();
    if (url.includes('thanks')) {
      settlePayment();
      setCartCount(0);
    }
    if (page?.kind === 'INDEX') isNew.current = false;
    if (url.includes('index') && !isMemberTold.current) {
      isMemberTold.current = true;
      run(
        calls.updateMemberNumber(
          MemberUtils.getMemberNumber(),
          MemberUtils.getUserProfile()?.defaultAddress?.email ?? '',
        ),
      );
    }
    if (isAtBasket()) payment.lookAgain();
    return undefined;
  }

  function onAnswer(answer: Answer) {
    adding.end();
    if (payment.hear(answer) || answer.isSuccess) return;
    if (answer.message || !isScanning) {
      say(answer.message || I18n.t('scan.noAnswer'), arm);
      return;
    }
    // What was asked may have been done all the same, so the page tells anew.
    isMemberTold.current = false;
    say(I18n.t('scan.noAnswer'), () => {
      show('INDEX');
      arm();
    });
  }

  // A page that was lost has no links of its own.
  const goBack = useWayBack({ toScanning: isScanning ? undefined : backToScanning, leave });
  useAppStateListener((before, next) => {
    if (isAppResumeFromBackground(before, next) && isAtBasket()) payment.lookAgain();
  });

  return {
    queue,
    web,
    isInStore,
    isScanning,
    page,
    isSlow: adding.isSlow,
    cartCount,
    payment,
    read,
    ignores,
    mayLoad,
    obey,
    onShown,
    onAnswer,
    goBack,
    show,
    reopen: () => page && show(page.kind, page.basketNumber),
  };
}
