import { useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { KeyboardHeight } from '@/components/keyboard/KeyboardAvoider';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useIfMounted } from '@/components/kit/useIfMounted';
import { textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { TestIds, testID } from '@/utils/testIds';
import { CardLinkingPage } from './card-offer/CardLinkingPage';
import { cardLinkingResult } from './card-offer/cardLinkingResult';
import { Consent } from './card-offer/Consent';
import { CARD_LINKING_FAILED, openErrorPage, errorTextsOf } from './card-offer/errors';
import { OfferCardFace } from './card-offer/OfferCardFace';
import { leaveCardLinking } from './card-offer/wayBack';

const PAGE = 'VOPEnrolCard';

/** The card network's own page, on which a member links a card. The app never sees the card number. */
export default function VOPEnrolCard() {
  const navigation = useAppNavigation();
  const [address, setAddress] = useState<string>();
  const [isLost, setLost] = useState(false);
  const loadPageUrl = () =>
    void AppStore.dispatch(VopActions.getVOPCommunityURL(undefined, setAddress, () => setLost(true)));
  useEffect(loadPageUrl, []);

  const { ifMounted, end } = useIfMounted();
  const goBack = ifMounted(() => {
    end();
    leaveCardLinking();
  });

  const proceed = ifMounted((result: NonNullable<ReturnType<typeof cardLinkingResult>>) => {
    if (result === 'refused') navigation.replace('VOPEnrolFailed', errorTextsOf(CARD_LINKING_FAILED));
    else if (result === 'incomplete') openErrorPage(CARD_LINKING_FAILED, PAGE);
    else
      AppStore.dispatch(
        VopActions.updateCF(
          result,
          ifMounted(() => navigation.replace('VOPLinkCardLoading')),
          ifMounted((error) => openErrorPage(getHybrisErrorCode(error as ApiError), PAGE)),
        ),
      );
  });
  const ended = useRef<string>(undefined);
  /** Whether the network's page has finished. Phones report this several times, but it counts once. */
  function isEnd(url: string) {
    const result = cardLinkingResult(url);
    if (result && ended.current !== address) {
      ended.current = address;
      proceed(result);
    }
    return result !== undefined;
  }

  // In landscape or with large text, the explanations would leave no room above the keyboard for the card number.
  const isTyping = useContext(KeyboardHeight) > 0;
  return (
    <CardLinkingPage title={I18n.t('vop.enrolCardTitle')} onBack={goBack}>
      {!isTyping && (
        <View style={styles.about}>
          <OfferCardFace code="VOP_CARD_FACE" />
          <View {...testID(TestIds.viewLinkCardDesc)}>
            <Text {...testID(TestIds.txtLinkCardDesc)} style={styles.text}>
              {I18n.t('vop.linkCardDesc')}
            </Text>
          </View>
          <Consent />
        </View>
      )}
      <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.network}>
        {address && (
          <CustomWebView
            key={address}
            source={{ uri: address }}
            accessibilityLabel={I18n.t('vop.enrolCardTitle')}
            javaScriptEnabled
            onShouldStartLoadWithRequest={({ url }) => url !== '' && !isEnd(url)}
            // Android doesn't call the function above for form submissions, and a browser only passes on the page's
            // messages.
            onNavigationStateChange={({ url }) => void isEnd(url)}
            onMessage={({ nativeEvent }) => void isEnd(nativeEvent.data)}
            // Card numbers are typed here.
            mixedContentMode="never"
            cacheEnabled={false}
          />
        )}
        {isLost && !address && <NetErrorButton onPress={loadPageUrl} />}
      </View>
    </CardLinkingPage>
  );
}

const styles = StyleSheet.create({
  about: { ...centeredColumn, gap: 10, padding: 16 },
  text: { ...textStyles.body, textAlign: 'center' },
  network: { flex: 1 },
});
