/*
 * Shows the saved cards and the other payment methods as one radio group, and keeps the cart's
 * payment state in step with it. Effects preselect a card once the cards, modes and cart have
 * loaded, fetch the modes again when an offer ends, and store the mode, the default for saving a
 * card and the method's name. Presses go to chooseCard or, through OtherMethod, to chooseMethod.
 * Both the saved cards and OtherMethod read the chosen card's id from the cart, so at most one
 * side looks chosen.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { I18n } from '@/i18n';
import type { SavedCardRecord } from '@/services/account/records';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '@/store/AppStore';
import {
  checkPrefixMatch,
  getSupportedCardsPrefix,
  isCreditCardMatchedPromotion,
  isStaffDiscountLayoutEnabled,
} from '@/store/bank-offers/bankOffers';
import CartActions from '@/store/cart/slice';
import {
  chooseCard,
  preselectCard,
  currentPaymentMode,
  saveCardByDefault,
  type ParentPayment,
  type RemoveBankOffer,
} from '@/store/payment/choosing/choosePayment';
import type { RootState } from '@/store/reducers';
import { OtherMethod, useIsMethodDisabled } from './OtherMethod';
import { PaymentMethodSkeleton } from './PaymentMethodSkeleton';
import { SavedCardRow } from './SavedCardRow';

/**
 * One shared array, because a new [] in each render would change the dependencies of the
 * preselecting effect and run it every time.
 */
const noCards: readonly SavedCardRecord[] = [];

interface Props {
  /** Removes the bank's offer from the cart, and then calls back. */
  onRemoveBankOffer: RemoveBankOffer;
  /** The placed order to which products are added. */
  parentOrderDetail?: ParentPayment;
}

/** The choice of a payment method: a saved card, another card or something else. */
export function PaymentMethodSection({ onRemoveBankOffer, parentOrderDetail }: Props) {
  const cart = useSelector((state: RootState) => state.cart);
  const cards = useSelector(({ account }: RootState) => account.creditCardList) ?? noCards;
  const isFetching = useSelector(({ account }: RootState) => account.fetchingCreditCard);
  const isDisabled = useIsMethodDisabled();
  const cardMode = PaymentModeConfig.visaMasterPaymentCode();
  const { currentCart, paymentMethodList, paymentModeList, setBankCardId: chosen } = cart;
  const mode = currentPaymentMode();
  // The flag must be exactly false: an undefined one counts as not loaded, so nothing is
  // preselected from a list that hasn't arrived.
  const isLoaded = isFetching === false && Boolean(paymentModeList?.length) && currentCart.code !== undefined;

  const hasBegun = useRef(false);
  /** The chosen card has been removed. */
  const hasGone = Boolean(chosen) && !cards.some(({ id }) => id === chosen);
  useEffect(() => {
    // Preselects once per mount, so a later change of the cart or the list doesn't override the
    // shopper's choice. It runs again only if the chosen id is no longer in the list, for example
    // when card '8' is chosen and then removed.
    if (!isLoaded || (hasBegun.current && !hasGone)) return;
    hasBegun.current = true;
    preselectCard(cards, parentOrderDetail, currentCart);
  }, [isLoaded, hasGone, cards, parentOrderDetail, currentCart]);

  const { guid, appliedBankDayPromotions } = currentCart;
  /** The cart, if it has a bank offer. */
  const cartWithOffer = appliedBankDayPromotions?.length ? guid : undefined;
  // Keeps the guid from the last run, to tell an ended offer from a change of cart. If cart '1'
  // had an offer and cart '2' has none, the guids differ and the modes aren't fetched again.
  const lastCartWithOffer = useRef(cartWithOffer);
  useEffect(() => {
    // The shop may have ended the offer, which had excluded other payment methods.
    if (guid && !cartWithOffer && lastCartWithOffer.current === guid) AppStore.dispatch(CartActions.getPaymentModes());
    // Must come after the comparison: set earlier, it would already be undefined when an offer
    // ends, and the condition could never hold.
    lastCartWithOffer.current = cartWithOffer;
  }, [guid, cartWithOffer]);

  useEffect(() => {
    if (mode) AppStore.dispatch(CartActions.setPaymentModesSuccess(mode));
  }, [mode]);
  const canKeep = paymentModeList?.find(({ code }) => code === mode)?.tokenEnabled;
  // A mode that is missing from the list, or that has no tokenEnabled, counts as one whose card
  // can't be saved.
  useEffect(() => {
    if (mode) saveCardByDefault(canKeep ?? false);
  }, [mode, canKeep]);

  // An expired card never looks chosen, even if its id is the stored one. The check for undefined
  // keeps a card without an id from matching a cart without a chosen card.
  const isChosen = ({ id, expired }: SavedCardRecord) =>
    id !== undefined && id === chosen && mode === cardMode && !expired;
  const isCardChosen = cards.some(isChosen);
  const cardName = paymentMethodList.find(({ key }) => key === cardMode)?.name;
  // OtherMethod sets the name only for its own rows, so a saved card needs this effect.
  useEffect(() => {
    if (isCardChosen) AppStore.dispatch(CartActions.setPaymentMethodName(cardName ?? ''));
  }, [isCardChosen, cardName]);

  /** Whether the applied bank offer excludes a card. */
  function isExcluded(card: SavedCardRecord) {
    const offers = currentCart.appliedBankDayPromotions ?? [];
    if (isStaffDiscountLayoutEnabled() || !offers[0]) return false;
    // A card has to pass both checks, and the prefixes come from the first offer only. With the
    // prefix '4111', a card that starts with 411111 can stay, and one that starts with 5 is
    // excluded.
    return !isCreditCardMatchedPromotion(card, offers) || !checkPrefixMatch(card, getSupportedCardsPrefix(offers[0]));
  }

  // This return has to stay below all the hooks, which React needs to run in the same order in
  // each render.
  if (!paymentModeList?.length || !paymentMethodList.length) return <PaymentMethodSkeleton />;
  return (
    <View role="radiogroup" accessibilityLabel={I18n.t('order.paymentMethod')}>
      {paymentModeList.some(({ code }) => code === cardMode) &&
        cards.map((card) => (
          <SavedCardRow
            key={card.id}
            card={card}
            isChosen={isChosen(card)}
            disabled={isDisabled(cardMode) || isExcluded(card)}
            onSelect={() => void chooseCard(card, onRemoveBankOffer)}
          />
        ))}
      <OtherMethod bankCardId={chosen} onRemoveBankOffer={onRemoveBankOffer} />
    </View>
  );
}
