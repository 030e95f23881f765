import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { CommentField } from '@/components/kit/CommentField';
import { ProductImage } from '@/components/kit/image';
import { PrimaryButton } from '@/components/kit/PrimaryButton';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { RattingView } from '@/components/product-page/RattingView';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { OrderProduct } from '@/services/orders/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getProductName } from '@/utils/cart/products';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { TestIds } from '@/utils/testIds';

/** The member's input before it is sent. If the rating is cleared, the comment is kept for the next one. */
export interface Selection {
  rating?: number;
  comment?: string;
}

interface Props {
  product: OrderProduct;
  isRated: boolean;
  selection?: Selection;
  change: (selection: Selection) => void;
  submit: (selection: Selection) => Promise<void>;
}

const stars = { selectIcon: Images.starV2, unselectIcon: Images.starGrayV2, widthSize: 24, heightSize: 24 };

/** A product of an order, with its star rating. */
export function ProductRatingForm({ product, isRated, selection = {}, change, submit }: Props) {
  const { rating, comment = '' } = selection;
  const name = getProductName(product);
  const chooseRating = (star: number) => {
    Keyboard.dismiss();
    change({ ...selection, rating: star === rating ? undefined : star });
  };
  const send = useSingleFlight(() => {
    Keyboard.dismiss();
    return submit(selection);
  });
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Touchable
          role="link"
          accessibilityLabel={name}
          onPress={() => void handleModuleLink({ params: { contentType: 'PDP', value: product.code } })}
        >
          <ProductImage uri={goodCardSize(getRegularProductFrontImageSource(product))} style={styles.picture} />
        </Touchable>
        <View style={styles.main}>
          <Text style={textStyles.label}>{name}</Text>
          {!!product.contentSizeUnit && <Text style={textStyles.caption}>{product.contentSizeUnit}</Text>}
          {isRated ? (
            <Text style={styles.rated}>{I18n.t('order.ratedLabel')}</Text>
          ) : (
            <RattingView
              name={name}
              starID={TestIds.btnOrderComponentsRatingorderTouchableOpacity1}
              config={{ ...stars, currentScore: rating ?? 0 }}
              callback={chooseRating}
            />
          )}
        </View>
      </View>
      {!isRated && !!rating && (
        <>
          <CommentField
            id={TestIds.btnOrderComponentsRatingorderTextInput2}
            label={I18n.t('order.ratingPlaceholder')}
            maxLength={200}
            value={comment}
            onChangeText={(text) => change({ ...selection, comment: text })}
          />
          <PrimaryButton
            id={TestIds.btnOrderComponentsRatingorderTouchableOpacity3}
            label={I18n.t('submit')}
            onPress={() => void send()}
            style={styles.submit}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  row: { flexDirection: 'row', gap: 14 },
  picture: { width: 100, height: 100 },
  main: { flex: 1, justifyContent: 'center', gap: 6 },
  rated: { ...textStyles.label, color: palette.quietText },
  submit: { alignSelf: 'flex-end', minHeight: 44, paddingHorizontal: 26 },
});
