import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { REVIEW_SUBMIT } from '@/analytics/events/FAEventNames';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CommentField } from '@/components/kit/CommentField';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image, ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, special, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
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

const STARS = [1, 2, 3, 4, 5];

function Subject({ product }: { product: GoodsDetail }) {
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

/** Where a member says what they think of a product. */
export default function AddReviewPage() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'ProductAddReview'>>();
  const { itemCode = '', data = {}, refreshCallback } = params;
  const product = data.goodsDetail ?? data.defaultDetail ?? {};
  const { goBack } = useAppNavigation();
  const [rating, setRating] = useState(STARS.length);
  const [comment, setComment] = useState('');

  const onSuccess = () => {
    FAEventLogger.sendFAEventLog(REVIEW_SUBMIT, {});
    FAEventLogger.sendProductReviewEventLog({ itemName: product.name, itemCode });
    void Toast.show(I18n.t('goodsDetail.reviewSubmitted'), {
      duration: 3500,
      position: Toast.positions.ABOVE_BOTTOMBAR,
      backgroundColor: special.toast.pale,
    });
    refreshCallback?.();
    goBack();
  };
  const submit = () => {
    const alias = AppStore.getState().base.profileInfo?.name ?? '';
    const formParam = { headline: 'headline', comment, rating, alias };
    AppStore.dispatch(GoodsActions.addGoodsDetailReviews({ itemCode, formParam }, onSuccess));
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('goodsDetail.addReview')} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Subject product={product} />
        <View role="radiogroup" style={styles.stars}>
          {STARS.map((star) => (
            <Touchable
              key={star}
              role="radio"
              aria-checked={star === rating}
              accessibilityLabel={I18n.t('goodsDetail.starsOf', { n: star })}
              drawn={36}
              onPress={() => setRating(star)}
            >
              <Image source={star <= rating ? Images.starV3 : Images.starGrayV3} style={styles.star} />
            </Touchable>
          ))}
        </View>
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

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  form: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', gap: 18, padding: 15, paddingBottom: 90 },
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
  stars: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  star: { width: 36, height: 36 },
});
