/*
 * Shows the review of a delivery, a button to give one, or nothing. What is known of a review
 * comes from the order itself, from an answer in the store that matches the order's display code,
 * or from a store record that is used only as a sign that one was given. Eligibility comes with
 * the order, while a feature flag decides whether a given review may be displayed. The texts of
 * the tags are requested only when there is a review to show.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Rating } from '@/components/kit/Rating';
import { RoundButton } from '@/components/kit/RoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { MultiSelectionComponent } from '@/forms/fields/MultiSelectionComponent';
import { I18n } from '@/i18n';
import type { FieldOption } from '@/services/forms/records';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import FormActions from '@/store/forms/slice';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { processDeliveryCommentTags } from '@/utils/cart/orders';
import { TestIds } from '@/utils/testIds';

const TAGS = 'SURVEY_ANS/COMMENT_TAG_DELIVERY';

function AddReview({ orderNo }: { orderNo: string }) {
  const navigation = useAppNavigation();
  // Read while rendering, because a hook can't be called in the press handler that uses the value.
  const displayStandardModeUI = !useIsExpress();
  return (
    <RoundButton
      id={TestIds.btnOrderComponentsDeliverytrackingPressable7}
      onPress={() => navigation.navigate('AddDeliveryReview', { orderNo, displayStandardModeUI })}
      style={styles.button}
    >
      <Text style={textStyles.button}>{I18n.t('order.orderHistoryCcDeliveredAddReviewButtonTitle')}</Text>
    </RoundButton>
  );
}

/**
 * The member's review of the delivery, loaded with the order or sent since the app was opened; or a button to add one.
 */
export function DeliveryReview({ order }: { order: Order }) {
  const simpleReview = useSelector((state: RootState) => state.order.deliveryServiceReview);
  const answer = useSelector((state: RootState) =>
    state.order.orderInstantSurveyDetail.find(({ orderCode }) => orderCode === order.displayCode),
  );
  const [options, setOptions] = useState<readonly FieldOption[]>([]);
  const { isSurveyEligible, ...given } = order.surveyDetail ?? {};
  // An answer from the store replaces the loaded one as a whole. If it has no feedback, the
  // feedback that came with the order is not mixed in.
  const { rating, feedback, deliveryCommentTag } = answer ?? given;
  // A rating of 0 counts as not given. The record in the store is enough to take the button away,
  // though it brings no rating to display.
  const isGiven = Boolean(rating) || simpleReview.orderCode === order.displayCode;
  const isShown = isSurveyEligible && Boolean(rating) && FeatureFlags.enableCustomerFeedback();
  // Asks for the options when the review becomes visible, not on each render. Until they arrive,
  // the tags are worked out from an empty list.
  useEffect(() => {
    if (isShown)
      AppStore.dispatch(FormActions.getFieldOption(TAGS, ({ fieldOptions = [] }) => setOptions(fieldOptions)));
  }, [isShown]);
  // Nothing is drawn for an order that can't be rated, nor for a review that is given but can't be
  // shown, for example with the flag off. This return must stay below the hooks, which React needs
  // in the same order on each render.
  if (!isSurveyEligible || (isGiven && !isShown)) return null;
  const tags = processDeliveryCommentTags(options, deliveryCommentTag);
  return (
    <View style={styles.review}>
      {!isGiven && <AddReview orderNo={order.displayCode ?? ''} />}
      {isShown && (
        <View style={styles.box}>
          <Text style={styles.title}>
            {I18n.t(isCC(order) ? 'order.addDeliveryReviewCC' : 'order.addDeliveryReviewHD')}
          </Text>
          <Rating rating={rating} size={20} />
          <View style={styles.tags}>
            {tags.map((tag) => (
              <View key={tag.id} style={styles.tag}>
                <MultiSelectionComponent displayOnly item={tag} selectedIds={[tag.id]} onToggle={() => undefined} />
              </View>
            ))}
          </View>
          {!!feedback && <Text style={styles.text}>{feedback}</Text>}
        </View>
      )}
    </View>
  );
}

/**
 * Tags are half the row wide, so two fit side by side. The space between them is padding inside
 * each tag, since a column gap would push two halves past the full width and wrap the second.
 */
const styles = StyleSheet.create({
  review: { marginTop: 8, paddingTop: 12, borderTopWidth: 1, borderColor: palette.line },
  button: { alignSelf: 'flex-start', paddingHorizontal: 24, backgroundColor: palette.brand },
  box: { gap: 10, padding: 12, borderRadius: 8, backgroundColor: palette.page },
  title: textStyles.label,
  tags: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  tag: { width: '50%', paddingRight: 8 },
  text: textStyles.body,
});
