import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { pageStyles } from '../pageStyles';
import { CardItem } from './CardItem';
import { ClearSavedCardBanner } from './ClearSavedCardBanner';

const { dispatch } = AppStore;
const loadCards = () => void dispatch(AccountActions.getCreditCardList());

/** Sets a member's only card as the default. */
function useOnlyCard() {
  const cards = useSelector(({ account }: RootState) => account.creditCardList);
  const requestedCard = useRef<string>(undefined);
  const [onlyCard] = cards?.length === 1 ? cards : [];
  const cardId = onlyCard?.defaultPayment ? undefined : onlyCard?.id;
  useEffect(() => {
    // Requested only once: a refusal reloads the list, which would otherwise repeat the request.
    if (!cardId || requestedCard.current === cardId) return;
    requestedCard.current = cardId;
    dispatch(AccountActions.changeDefaultCreditCard({ cardId }));
  }, [cardId]);
}

/** Delay (ms) of the banner that asks members to save their cards again, so that the list appears first. */
const BANNER = 1000;

/** The member's saved payment cards. */
export default function CreditCard() {
  const cards = useSelector(({ account }: RootState) => account.creditCardList);
  const isLoading = useSelector(({ account }: RootState) => account.fetchingCreditCard !== false);
  const [mayShowBanner, setMayShowBanner] = useState(false);
  useOnlyCard();
  useEffect(() => {
    loadCards();
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'my account', screen_name: 'my account_saved card', content_group: 'my account' },
      false,
    );
    const timer = setTimeout(() => setMayShowBanner(true), BANNER);
    return () => clearTimeout(timer);
  }, []);

  const renderCards = () => {
    if (cards?.length) return cards.map((card, index) => <CardItem key={`${card.tokenPk}-${index}`} item={card} />);
    return (
      cards && (
        <EmptyList
          showImage
          image={Images.cardEmpty}
          emptyWord={I18n.t('noCreditCard')}
          textID={TestIds.txtEmptyCreditCard}
        />
      )
    );
  };
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('MyEWallet')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      {cards || isLoading ? (
        <ScrollView style={pageStyles.page} contentContainerStyle={pageStyles.content}>
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.cards}>
            <ClearSavedCardBanner show={mayShowBanner && PaymentModeConfig.showClearSavedCardBanner()} />
            {renderCards()}
          </View>
        </ScrollView>
      ) : (
        <NetErrorButton isPage onPress={loadCards} style={pageStyles.page} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: 12 } });
