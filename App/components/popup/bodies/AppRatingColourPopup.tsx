import { StyleSheet, Text, View } from 'react-native';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image/Image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { showCheckoutReview } from '@/store/checkout/CheckoutReviewHelper';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';

export interface AppRatingOptions {
  navigation: { push: (name: 'FeedbackForm') => void };
  orderId?: string;
  memberID?: string;
  onOk?: (hidden: HidePopup) => void;
}

/** For the scores from 1 to 5. */
const FACES = [
  Images.appRatingColour1,
  Images.appRatingColour2,
  Images.appRatingColour3,
  Images.appRatingColour4,
  Images.appRatingColour5,
];
/** Lower scores open the feedback form. */
const GOOD_SCORE = 4;

/** Asks for a rating of the checkout. */
export function AppRatingColourPopup(props: AppRatingOptions & { hidden: HidePopup }) {
  const { navigation, orderId, memberID, onOk, hidden } = props;
  function submitRating(score: number) {
    onOk?.(hidden);
    UxcamEvents.submitCheckoutRating({ rating_score: score, member_id: memberID, order_id: orderId });
    if (score < GOOD_SCORE) navigation.push('FeedbackForm');
    else void showCheckoutReview();
  }
  return (
    <View style={PopupStyles.container}>
      <Text style={PopupStyles.title}>{I18n.t('order.appReviewColourPopup')}</Text>
      <View style={styles.faces}>
        {FACES.map((face, index) => (
          <Touchable
            key={index}
            accessibilityLabel={I18n.t('order.appReviewScore').replace('{R1}', String(index + 1))}
            onPress={() => submitRating(index + 1)}
          >
            <Image source={face} style={styles.face} />
          </Touchable>
        ))}
      </View>
      <Touchable onPress={() => onOk?.(hidden)} style={styles.dismiss}>
        <Text style={PopupStyles.popupFallbackAction}>{I18n.t('order.appReviewDismissActionText')}</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  faces: { flexDirection: 'row', justifyContent: 'center', gap: 9 },
  face: { width: 44, height: 44 },
  dismiss: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', marginVertical: 10, paddingHorizontal: 16 },
});
