/*
 * Lays out what both delivery surveys share: a card with the stars and the caller's own questions,
 * and a submit button below the scrolling part. It holds no state; the rating comes from the
 * caller and each tap on a star goes back to it. Taps on controls inside the scroll view work even
 * while the keyboard is open.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { RattingView } from '@/components/product-page/RattingView';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * Owned by the caller, which has to send it; both surveys start it at 5.
   */
  rating: number;
  setRating: (rating: number) => void;
  /** Further questions. */
  children: ReactNode;
  /**
   * Disables the submit button. SimpleDeliveryReview leaves it out, so there a rating without a
   * comment can be sent.
   */
  isIncomplete?: boolean;
  submit: () => void;
}

const stars = { selectIcon: Images.starV3, unselectIcon: Images.starGrayV3, widthSize: 36, heightSize: 36 };

/** The star rating of a delivery, further questions, and the submit button. */
export const SurveyCard = ({ rating, setRating, children, isIncomplete, submit }: Props) => (
  <>
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
      <View {...testID(TestIds.viewOrderAddDeliveryFormReview)} style={styles.card}>
        <View {...testID(TestIds.viewOrderAddDeliveryRating)}>
          <RattingView config={{ ...stars, currentScore: rating }} callback={setRating} style={styles.stars} />
        </View>
        {children}
      </View>
    </ScrollView>
    <HalfRoundButton title={I18n.t('submit')} disabled={isIncomplete} onPress={submit} />
  </>
);

const styles = StyleSheet.create({
  page: { ...centeredColumn, padding: 10, paddingBottom: 90 },
  card: { gap: 18, padding: 16, borderRadius: 12, backgroundColor: palette.card },
  stars: { justifyContent: 'center', gap: 12 },
});
