import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { PaymentApi, type PaymentMethodItem } from '@/services/payment/PaymentApi';
import { showMessage } from './dialogs';
import { createPageMessenger } from './pageMessenger';
import { createBasketPayment, type GatewayPage } from './payment';
import { paymentFlowOf, type Card, type Choice } from './paymentFlows';
import type { PageAnswer } from './webApp';

/** These functions are kept for as long as the screen is mounted, so they must not depend on the current render. */
interface Basket {
  run: (statement: string) => void;
  isAtBasket: () => boolean;
  /** False after the system has ended the process of the basket's page. */
  isRunning: () => boolean;
  reloadBasket: () => void;
}

/** The payment for the basket: its methods, the saved cards and the shopper's choice. */
export function useBasketPayment({ run, isAtBasket, isRunning, reloadBasket }: Basket) {
  const navigation = useAppNavigation();
  const payment = useRef<{
    messenger: ReturnType<typeof createPageMessenger>;
    basketPayment: ReturnType<typeof createBasketPayment>;
  }>(undefined);
  // Without a network or a login, another screen opens instead of the bank's, and does not report when it closes.
  const endGateway = useRef<() => void>(undefined);
  useFocusEffect(useCallback(() => endGateway.current?.(), []));
  // A link can close the store during a payment. Waiting for its page would cover the next screen.
  useEffect(() => () => payment.current?.messenger.end(), []);
  /** Created once, because it knows about the payment in progress. */
  function getTill() {
    if (payment.current) return payment.current;
    const messenger = createPageMessenger(run);
    const openGateway = async (page: GatewayPage) => {
      const hasResult = await new Promise<boolean>((onEnd) => {
        endGateway.current = () => onEnd(false);
        navigation.navigate('CheckoutSagPaymentGateway', { ...page, onEnd });
      });
      if (isRunning()) return hasResult;
      // Nothing would answer. Once the basket has loaded again, the payment is checked.
      reloadBasket();
      return false;
    };
    payment.current = {
      messenger,
      basketPayment: createBasketPayment({
        request: messenger.request,
        isAtBasket,
        reloadBasket,
        openGateway,
        showMessage: (text) => void showMessage(text),
      }),
    };
    return payment.current;
  }
  const [methods, setMethods] = useState<readonly PaymentMethodItem[]>([]);
  const [cards, setCards] = useState<readonly Card[]>([]);
  const [choice, setChoice] = useState<Choice>({ isSaveCard: false });
  /** The amount to pay, undefined while the sheet is closed. */
  const [amount, setAmount] = useState<number>();
  const isOpening = useRef(false);
  /** Removed cards. A list that is still loading may contain them. */
  const [removedCardIds] = useState(() => new Set<string | undefined>());

  async function openSheet(amountToPay: number) {
    if (isOpening.current) return;
    isOpening.current = true;
    Loading.show(true);
    try {
      const { data } = await PaymentApi.getPaymentMethod('SCAN_N_GO');
      if (!data || !isAtBasket()) return;
      const methods = data.filter(({ key }) => paymentFlowOf(key));
      setMethods(methods);
      setChoice((previous) =>
        // The shop may have withdrawn the method that was chosen for an earlier attempt.
        methods.some(({ key }) => key === previous.method?.key)
          ? previous
          : { method: methods.find(({ isDefaultPm }) => isDefaultPm), isSaveCard: false },
      );
      setAmount(amountToPay);
      UserApi.getCreditCardList().then(
        ({ payments = [] }) => {
          const savedCards = payments.filter((card) => !removedCardIds.has(card.id));
          setCards(savedCards);
          // The card chosen for an earlier attempt may have been removed on another phone.
          setChoice((previous) =>
            savedCards.some(({ id }) => id === previous.card?.id) ? previous : { ...previous, card: undefined },
          );
        },
        () => undefined,
      );
    } catch (error) {
      if (isAtBasket() && !isHandledGlobally(error as ApiError))
        showMessage(I18n.t('scanAndGo_alertMessage_systemError'));
    } finally {
      isOpening.current = false;
      Loading.hidden();
    }
  }
  async function removeCard({ id = '' }: Card) {
    Loading.show(true);
    try {
      await UserApi.removeCredit(id, 'current');
      removedCardIds.add(id);
      setCards((previous) => previous.filter((card) => card.id !== id));
      setChoice((previous) => (previous.card?.id === id ? { ...previous, card: undefined } : previous));
    } catch {
      showMessage(I18n.t('scanAndGo_alertMessage_systemError'));
    } finally {
      Loading.hidden();
    }
  }
  return {
    amount,
    methods,
    cards,
    choice,
    setChoice,
    open: openSheet,
    removeCard,
    close: () => setAmount(undefined),
    /** To be called when the shopper has left the basket. */
    leave() {
      setAmount(undefined);
      getTill().messenger.end();
    },
    pay: () => void getTill().basketPayment.pay(choice),
    hasStarted: () => getTill().basketPayment.hasStarted(),
    isBusy: () => getTill().basketPayment.isBusy(),
    checkResult: () => getTill().basketPayment.checkResult(),
    handleAnswer: (answer: PageAnswer) => getTill().messenger.handleAnswer(answer),
  };
}
