import { Fragment, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { DashLine } from '@/components/kit/Lines';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ListLoading } from '@/components/loading/ListLoading';
import { PaymentRow } from '@/components/payment/PaymentRow';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { CARD_OFFER, type CrmAccountBalance } from '@/services/bank-offers/VopApi';
import type { BankOfferRecord, BankOffers } from '@/services/cart/records';
import { getHybrisK7ErrorMessage } from '@/services/http/errorMessages';
import type { HybrisError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { staffDiscountAccountBalance } from '@/store/bank-offers/bankOffers';
import { selectBankDayPromotions } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { chooseBankOffer } from '@/store/payment/choosing/chooseBankOffer';
import type { RemoveBankOffer } from '@/store/payment/choosing/choosePayment';
import type { RootState } from '@/store/reducers';
import { isAdditionalOrder } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { BankOfferBanner } from './BankOfferBanner';
import { CardOfferSection } from './CardOfferSection';

export interface BankOfferListProps {
  crmAccBalanceRes?: CrmAccountBalance | null;
  onRemoveBankOffer: RemoveBankOffer;
}

/** The error message if the offers failed to load. */
export function bankOffersError(list?: BankOffers) {
  const { code, data } = (list ?? {}) as { code?: string | number; data?: { errors?: readonly HybrisError[] } };
  const errors = data?.errors?.length ? data.errors : undefined;
  const hasCode = code !== undefined && code !== '';
  if (!errors && !hasCode) return '';
  return getHybrisK7ErrorMessage(errors, code ? ` (${code})` : '');
}

/** Groups the offers by bank, in order of first appearance. */
function groupByName(offers: readonly BankOfferRecord[]) {
  const groups = new Map<string, BankOfferRecord[]>();
  for (const offer of offers) {
    const { name = '' } = offer;
    groups.set(name, [...(groups.get(name) ?? []), offer]);
  }
  return [...groups];
}

/** The bank offers, of which the shopper can choose one. */
export function PopupBankOffer({ crmAccBalanceRes, onRemoveBankOffer }: BankOfferListProps) {
  const promotions = useSelector(selectBankDayPromotions);
  const { list, cart, isEnrolled } = useSelector(
    (state: RootState) => ({
      list: state.cart.bankOfferList,
      cart: state.cart.currentCart,
      isEnrolled: state.vop.isEnrolled,
    }),
    shallowEqual,
  );
  /** The failure that was shown when the shopper tried again. The next answer replaces it in the store. */
  const [retriedFailure, setRetriedFailure] = useState<BankOffers>();
  const isRetrying = list === retriedFailure;
  const failure = isRetrying ? '' : bankOffersError(list);
  const tryAgain = () => {
    setRetriedFailure(list);
    AppStore.dispatch(CartActions.getBankOffer({}));
  };
  const appliedOffer = (offer: BankOfferRecord) =>
    cart.appliedBankDayPromotions?.find(({ uid }) => uid !== undefined && uid === offer.uid);
  const isAdditional = isAdditionalOrder(cart);
  const offers = promotions.filter((offer) => !offer.isBanner && (!isAdditional || appliedOffer(offer)));
  const forCard = offers.filter(({ subClubProgramName }) => subClubProgramName === CARD_OFFER);
  const banner = promotions.find(({ isBanner }) => isBanner);
  const balance = staffDiscountAccountBalance(crmAccBalanceRes);

  const applied = offers.map(appliedOffer).find(Boolean);
  const hasBank = applied && Boolean(applied.supportedBanks?.length);
  useEffect(() => {
    if (hasBank !== undefined) AppStore.dispatch(CartActions.setHaveSupportedBank(hasBank));
  }, [hasBank]);

  const groups = groupByName(offers.filter((offer) => !forCard.includes(offer)));
  const isCard = isAdditional && (isEnrolled || groups.length > 0);
  const rowOf = (offer: BankOfferRecord) => (
    <PaymentRow
      key={offer.uid}
      {...testID(TestIds.btnReceivedofferPopupbankofferTouchableOpacity3)}
      accessibilityLabel={[offer.name, offer.name2, offer.description].filter(Boolean).join(', ')}
      isChosen={appliedOffer(offer) !== undefined}
      disabled={false}
      onPress={() => void chooseBankOffer(offer, onRemoveBankOffer)}
    >
      <View style={styles.words}>
        {!!offer.name2 && <Text style={styles.title}>{offer.name2}</Text>}
        {!!offer.description && <Text style={styles.about}>{offer.description}</Text>}
      </View>
    </PaymentRow>
  );
  return (
    <View role="radiogroup" style={isCard && styles.card}>
      {!!failure && <LiveRegionText style={styles.failure}>{failure}</LiveRegionText>}
      {!!failure && promotions.length === 0 && <NetErrorButton onPress={tryAgain} style={styles.retry} />}
      {isRetrying && <ListLoading hasMore />}
      {banner && <BankOfferBanner banner={banner} balance={balance} />}
      {isEnrolled && (
        <CardOfferSection offer={forCard[0]} balance={balance}>
          {forCard.map(rowOf)}
        </CardOfferSection>
      )}
      {groups.map(([name, group]) => (
        <Fragment key={name}>
          <DashLine len={60} backgroundColor={palette.line} />
          <View style={styles.bank}>
            {!!group[0]?.banner?.url && (
              <Image
                source={{ uri: EnvConfig.HYBRIS_K7_URL + group[0].banner.url }}
                resizeMode="contain"
                style={styles.logo}
              />
            )}
            <Text style={styles.name}>{name}</Text>
          </View>
          {group.map(rowOf)}
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, borderRadius: 12, backgroundColor: palette.card },
  failure: { ...textStyles.caption, marginBottom: 10, color: palette.alert },
  retry: { paddingTop: 40 },
  bank: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, paddingTop: 8 },
  logo: { width: 32, height: 32 },
  name: { ...textStyles.label, flex: 1 },
  words: { flex: 1, paddingVertical: 8 },
  title: textStyles.body,
  about: textStyles.caption,
});
