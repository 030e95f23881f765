/*
 * Shows the form in which a shopper rates a product and comments on it. The route supplies the
 * product and a callback, while the rating and the comment live in local state until they are
 * submitted. Submitting dispatches a store action together with onSuccess, and the page closes
 * only when that is called. The success path logs the review, shows a toast, tells the opening
 * page to reload and then leaves.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { REVIEW_SUBMIT } from '@/analytics/events/FAEventNames';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CommentField } from '@/components/kit/CommentField';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { ProductImage } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { RattingView } from '@/components/product-page/RattingView';
import { palette, featureColors, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import type { GoodsDetail } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { getFullProductName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';

/**
 * The fixed part of the stars' configuration. The page adds the current score on each render.
 */
const stars = { selectIcon: Images.starV3, unselectIcon: Images.starGrayV3, widthSize: 36 };

/**
 * Shows which product is being reviewed. It has to cope with a product without any details,
 * because the page passes an empty object when the route has none.
 */
function ReviewedProduct({ product }: { product: GoodsDetail }) {
  const uri = getRegularProductFrontImageSource(product);
  return (
    <View style={styles.product}>
      <ProductImage uri={uri} style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.name}>{getFullProductName(product)}</Text>
        <Text style={styles.size}>{product.contentSizeUnit}</Text>
      </View>
    </View>
  );
}

export default function AddReviewPage() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'ProductAddReview'>>();
  // The defaults let the page render even if it was opened without parameters.
  const { itemCode = '', data = {}, refreshCallback } = params;
  // Prefers the loaded details over the provisional ones that the opening page may have had.
  const product = data.goodsDetail ?? data.defaultDetail ?? {};
  const { leave } = useAppNavigation();
  // The form starts with five stars, so submitting it untouched sends a rating of 5.
  const [rating, setRating] = useState(5);
  const [comment, setComment] = useState('');

  const onSuccess = () => {
    FAEventLogger.sendFAEventLog(REVIEW_SUBMIT, {});
    FAEventLogger.sendProductReviewEventLog({ itemName: product.name, itemCode });
    // The toast is not awaited: the refresh and the return follow at once, and the toast is meant
    // to outlast this page.
    void Toast.show(I18n.t('goodsDetail.reviewSubmitted'), {
      duration: 3500,
      position: Toast.positions.ABOVE_BOTTOMBAR,
      backgroundColor: featureColors.toast.pale,
    });
    // Called before leaving, so that the page underneath is already reloading when it appears
    // again.
    refreshCallback?.();
    leave();
  };
  const submit = () => {
    // Reads the name when the button is pressed, so a profile that loads while the form is open is
    // still used. Without a name the alias is empty.
    const alias = AppStore.getState().base.profileInfo?.name ?? '';
    const formParam = { headline: 'headline', comment, rating, alias };
    // If the request fails, onSuccess is the step that is missing: the form stays open with its
    // rating and comment.
    AppStore.dispatch(GoodsActions.addGoodsDetailReviews({ itemCode, formParam }, onSuccess));
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('goodsDetail.addReview')} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <ReviewedProduct product={product} />
        <RattingView config={{ ...stars, currentScore: rating }} callback={setRating} style={styles.stars} />
        <View {...testID(TestIds.viewInputReview)}>
          <CommentField
            id={TestIds.inputReview}
            label={I18n.t('goodsDetail.reviewPlaceholder')}
            value={comment}
            onChangeText={setComment}
          />
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('submit')} onPress={submit} />
    </View>
  );
}

/**
 * The texts take the width that the 80-wide picture leaves, so a long name wraps instead of
 * widening the row.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  form: { ...centeredColumn, gap: 18, padding: 15, paddingBottom: 90 },
  product: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 12,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { width: 80, height: 80 },
  texts: { flex: 1, gap: 2 },
  name: textStyles.subheading,
  size: textStyles.caption,
  stars: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
});
