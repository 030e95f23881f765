import { useEffect, useRef, useState } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { UserApi } from '@/services/account/UserApi';
import { PaymentApi, type PaymentMethodItem } from '@/services/payment/PaymentApi';
import { say } from './dialogs';
import { createPayment } from './payment';
import { createTalk } from './talk';
import { wayOf, type Card, type Choice } from './ways';

interface Basket {
  run: (statement: string) => void;
  isAtBasket: () => boolean;
}

/** How the shopper pays for the basket. */
export function usePayment(basket: Basket) {
  const navigation = useAppNavigation();
  const latest = useRef(basket);
  useEffect(() => void (latest.current = basket));
  const [{ talk, till }] = useState(() => {
    const conversation = createTalk((statement) => latest.current.run(statement));
    return {
      talk: conversation,
      till: createPayment({
        ask: conversation.ask,
        isAtBasket: () => latest.current.isAtBasket(),
        openGateway: (page) =>
          new Promise((resolve) => navigation.navigate('CheckoutSagPaymentGateway', { ...page, onEnd: resolve })),
        say: (text) => void say(text),
      }),
    };
  });
  const [methods, setMethods] = useState<readonly PaymentMethodItem[]>([]);
  const [cards, setCards] = useState<readonly Card[]>([]);
  const [choice, setChoice] = useState<Choice>({ isSaveCard: false });
  /** What is to be paid; undefined while the sheet is closed. */
  const [amount, setAmount] = useState<number>();
  const isOpening = useRef(false);

  async function open(wanted: number) {
    if (isOpening.current) return;
    isOpening.current = true;
    try {
      const { data } = await PaymentApi.getPaymentMethod('SCAN_N_GO');
      if (!data || !latest.current.isAtBasket()) return;
      const offered = data.filter(({ key }) => wayOf(key));
      setMethods(offered);
      setChoice((before) => ({ ...before, method: before.method ?? offered.find(({ isDefaultPm }) => isDefaultPm) }));
      setAmount(wanted);
      UserApi.getCreditCardList().then(
        ({ payments = [] }) => setCards(payments),
        () => undefined,
      );
    } catch {
      // The next press asks again.
    } finally {
      isOpening.current = false;
    }
  }
  async function removeCard({ id = '' }: Card) {
    await UserApi.removeCredit(id, 'current');
    setCards((before) => before.filter((card) => card.id !== id));
    setChoice((before) => (before.card?.id === id ? { ...before, card: undefined } : before));
  }
  return {
    amount,
    methods,
    cards,
    choice,
    setChoice,
    open,
    removeCard,
    close: () => setAmount(undefined),
    pay: () => void till.pay(choice),
    lookAgain: () => void till.lookAgain(),
    hear: talk.hear,
  };
}
