/*
 * Shows a foldable card in the cart with the bank offers as radio choices and a last choice to
 * decline them. useBankDay requests the offers while the screen is focused and compares them with
 * the IDs applied to the cart. Taps go to chooseOffer and removeChosenOffer, which report back
 * through setFailure. What is checked follows from the cart in the store, so a tap alone doesn't
 * move the mark. The component itself holds just the folded state and the latest failure.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { IRadio } from '@/components/kit/IRadio';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { BankOfferRecord } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import {
  bankDayPaymentMode,
  chooseOffer,
  type Failure,
  combinableOffers,
  appliedOfferIds,
  removeChosenOffer,
  bankDayText,
} from './bankDay';

/**
 * A choice without an offer is the one that declines, and it takes its text from the message
 * catalog.
 */
interface ChoiceProps {
  id: string;
  isChosen: boolean;
  onSelect: () => void;
  offer?: BankOfferRecord;
  /** Why the offer could not be applied or removed. */
  problem?: string;
}

function Choice({ id, isChosen, onSelect, offer, problem }: ChoiceProps) {
  // The double negations turn an empty string into false, because React Native doesn't accept a
  // bare string outside a Text.
  return (
    <Touchable {...testID(id)} role="radio" aria-checked={isChosen} onPress={onSelect} style={styles.choice}>
      <IRadio checked={isChosen} />
      {!!offer?.banner?.url && (
        <Image source={{ uri: `${EnvConfig.HYBRIS_K7_URL}${offer.banner.url}` }} style={styles.banner} />
      )}
      <View style={styles.texts}>
        <Text style={styles.name}>{offer ? offer.name2 : bankDayText('CART_WORLD_CUP_NO_THANKS')}</Text>
        {!!offer?.description && <Text style={styles.note}>{offer.description}</Text>}
        {offer && isChosen && <Text style={styles.taken}>{bankDayText('CART_WORLD_CUP_OFFER_SELECTED')}</Text>}
        {!!problem && <LiveRegionText style={styles.problem}>{problem}</LiveRegionText>}
      </View>
    </Touchable>
  );
}

/**
 * One shared array, so that the selector returns the same reference each time. A new empty array
 * per call would differ from previousOffers on every render, and useBankOffers would set state
 * without end.
 */
const NO_OFFERS: readonly BankOfferRecord[] = [];
/** Bank offers. When a reload fails, the store holds only the error, so the last offers are kept here. */
function useBankOffers() {
  // Undefined stands for an error and keeps the previous offers. An answer without promotions
  // gives the empty list, which replaces them.
  const offers = useSelector(({ cart: { bankOfferList } }: RootState) =>
    'message' in bankOfferList ? undefined : (bankOfferList.bankDayPromotions ?? NO_OFFERS),
  );
  const [previousOffers, setPreviousOffers] = useState(offers);
  // Setting state while rendering makes React render again at once, and the comparison ends that
  // after one round. If two offers are followed by an error, offers becomes undefined and the two
  // are returned from state.
  if (offers && offers !== previousOffers) setPreviousOffers(offers);
  return offers ?? previousOffers ?? NO_OFFERS;
}

function useBankDay() {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const all = useBankOffers();
  const appliedIds = appliedOfferIds(cart);
  // With a joined ID such as 'A-X' applied, both A and X are in force.
  const isInForce = ({ uid = '' }: BankOfferRecord) => appliedIds.includes(uid);

  const retryKey = useRetryKey();
  // Only while the cart is in front: the checkout loads other offers into the same place.
  const isFocused = useIsFocused();
  // Runs again when the cart regains focus or the retry key changes.
  useEffect(() => {
    if (!isFocused) return;
    AppStore.dispatch(CartActions.getBankOffer({ type: 'COMBINABLE' }));
    // choosePayment looks for a matching card in this list after an offer is applied. It is read
    // directly from the store, so its arrival doesn't run the effect again.
    if (!AppStore.getState().account.creditCardList) AppStore.dispatch(AccountActions.getCreditCardList());
  }, [isFocused, retryKey]);
  const hasBank = Boolean(cart.appliedBankDayPromotions?.[0]?.supportedBanks?.length);
  // React takes what an effect returns for its cleanup function. The void operator keeps the
  // result of dispatch from being returned.
  useEffect(() => void AppStore.dispatch(CartActions.setHaveWcSupportedBank(hasBank)), [hasBank]);
  // The choices leave out banners, but the applied offers may include them, which is why Offers
  // has to tell them apart.
  return { offers: combinableOffers(all), isInForce, applied: all.filter(isInForce) };
}

function Offers() {
  // Re-renders when the shop's texts have loaded.
  useSelector(({ base }: RootState) => base.appMsg);
  const { offers, isInForce, applied } = useBankDay();
  const [isUnfolded, setIsUnfolded] = useState(false);
  // Holds one failure at a time. Each finished attempt replaces it, and a success clears it by
  // passing undefined.
  const [failure, setFailure] = useState<Failure>();
  // Must stay below the hooks, which have to run in the same order on each render.
  if (!offers.length) return null;
  const Arrow = isUnfolded ? ArrowUp : ArrowDown;
  // Banners can't be chosen, so they can't be declined either.
  const hasChosen = applied.some(({ isBanner }) => isBanner !== true);
  // Banners count here, unlike in hasChosen. With a banner alone in force the tag reads 1/1 while
  // the decline choice is checked.
  const selectionText = `${applied.length ? '1/1' : '0/1'} ${bankDayText('CART_WORLD_CUP_SELECTED_TAG')}`;
  const picture = mediaUrl(MessageCatalog.getMessage('CART_WORLD_CUP_IMAGE'));
  const openPromotion = () =>
    void handleModuleLink({ params: { contentType: 'HQUERY', value: bankDayText('WORLD_CUP_URL'), isHideCart: true } });
  // The title and the tag are hidden from screen readers because the button's label already
  // contains both. A failure shows under each offer whose ID it lists. The decline choice does
  // nothing while it is already checked, since there is no chosen offer to remove then.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        {/* Behind the link instead of around it, because a button can't contain a link. */}
        <Pressable
          {...testID(TestIds.btnCartlistWorldcuppromotionTouchableOpacity1)}
          role="button"
          accessibilityLabel={`${bankDayText('CART_WORLD_CUP_TITLE')}, ${selectionText}`}
          aria-expanded={isUnfolded}
          onPress={() => setIsUnfolded(!isUnfolded)}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.texts}>
          <View aria-hidden style={styles.heading}>
            {!!picture && <Image source={{ uri: picture }} resizeMode="contain" style={styles.picture} />}
            <Text style={styles.title}>{bankDayText('CART_WORLD_CUP_TITLE')}</Text>
          </View>
          <Touchable
            {...testID(TestIds.btnCartlistWorldcuppromotionTouchableOpacity2)}
            role="link"
            visibleSize={16}
            onPress={openPromotion}
            style={styles.terms}
          >
            <Text style={styles.link}>{bankDayText('CART_WORLD_CUP_DESC')}</Text>
          </Touchable>
        </View>
        <View style={styles.end}>
          <Text aria-hidden style={styles.tag}>
            {selectionText}
          </Text>
          <Arrow type="mid" color={palette.onDark} />
        </View>
      </View>
      {isUnfolded && (
        <View role="radiogroup" accessibilityLabel={bankDayText('CART_WORLD_CUP_TITLE')} style={styles.list}>
          {offers.map((offer) => (
            <Choice
              key={offer.uid}
              id={TestIds.btnCartlistWorldcupofferlistTouchableOpacity1}
              offer={offer}
              isChosen={isInForce(offer)}
              onSelect={() => chooseOffer(offer.uid ?? '', setFailure)}
              problem={failure?.uids.includes(offer.uid ?? '') ? failure.message : undefined}
            />
          ))}
          <Choice
            id={TestIds.btnCartlistWorldcupofferlistTouchableOpacity2}
            isChosen={!hasChosen}
            onSelect={() => hasChosen && removeChosenOffer(setFailure)}
          />
        </View>
      )}
    </View>
  );
}

/** Lets the shopper choose one of a bank's discounts on its promotion day. */
export const WorldCupPromotion = () => {
  // Offers, with its hooks and requests, is mounted only if the shop's configuration names a
  // payment method for the promotion.
  const isOffered = useSelector(({ base }: RootState) => base.buConfig && bankDayPaymentMode() !== undefined);
  return isOffered ? <Offers /> : null;
};

/**
 * The arrow and the tag ignore taps and the text column lets its own empty areas through, so the
 * head unfolds the card everywhere except on the terms link.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 10, overflow: 'hidden', borderRadius: 12, backgroundColor: palette.brand },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14 },
  texts: { flex: 1, gap: 2, pointerEvents: 'box-none' },
  terms: { alignSelf: 'flex-start' },
  // Taps pass through to the button behind.
  heading: { gap: 2, pointerEvents: 'none' },
  title: { ...textStyles.subheading, color: palette.onDark },
  link: { ...textStyles.caption, textDecorationLine: 'underline', color: palette.onDark },
  picture: { width: 80, height: 28 },
  end: { flexDirection: 'row', alignItems: 'center', gap: 10, pointerEvents: 'none' },
  tag: {
    ...textStyles.tag,
    paddingVertical: 3,
    paddingHorizontal: 8,
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: palette.accentTint,
  },
  list: { gap: 16, padding: 14, backgroundColor: palette.card },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  banner: { width: 50, height: 50 },
  name: textStyles.label,
  note: textStyles.caption,
  taken: { ...textStyles.tag, color: featureColors.cart.freeDelivery },
  problem: { ...textStyles.caption, color: palette.warning },
});
