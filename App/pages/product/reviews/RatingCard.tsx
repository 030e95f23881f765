/*
 * Draws one row of a list of bought products, either already rated or still open to a rating. Both
 * cards build on the same product block, which shows picture and name as links and puts the stars
 * beneath them. The open card keeps no state of its own: its stars and text come from the draft
 * passed in, each edit goes out through a callback, and the parent hands the new draft back. Once
 * the parent reports the review as submitted, the form gives way to a thank-you row in the same
 * list position.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CommentField } from '@/components/kit/CommentField';
import { ProductImage } from '@/components/kit/image';
import { PrimaryButton } from '@/components/kit/PrimaryButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { RattingView } from '@/components/product-page/RattingView';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { ProductRatingItem } from '@/services/product/pageRecords';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getProductName } from '@/utils/cart/products';
import { convertDateToDDMMYYYY } from '@/utils/dates/DateUtils';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { TestIds, testID } from '@/utils/testIds';

/** A review that has not been submitted yet. */
export interface ReviewDraft {
  /**
   * While this is undefined, the card shows the rating that came with the product, or no stars if
   * there is none.
   */
  rating?: number;
  /**
   * Undefined until something is typed; the field then shows an empty text.
   */
  comment?: string;
}

interface Props {
  data: ProductRatingItem;
  /** Whether the card is the first or last of its list, where the corners are round. */
  isFirst: boolean;
  isLast: boolean;
}

/**
 * Both cards spread this first and then add their own currentScore, so the stars look the same
 * before and after submitting.
 */
const stars = { selectIcon: Images.starV2, unselectIcon: Images.starGrayV2, widthSize: 24, heightSize: 24 };

/**
 * Reads `styles`, which is declared at the end of the file. That works because the component body
 * runs only on rendering, after the whole module has been evaluated.
 */
const Picture = ({ product }: Pick<ProductRatingItem, 'product'>) => (
  <ProductImage uri={goodCardSize(getRegularProductFrontImageSource(product))} style={styles.picture} />
);

/** The product of a card, with a link to its page. */
function ReviewedProduct({
  data: { product = {} },
  ids,
  children,
}: Pick<Props, 'data'> & { ids: string[]; children: ReactNode }) {
  const navigation = useAppNavigation();
  // `product` defaults to an empty object in the parameters, so a record without a product still
  // renders, with undefined code and size.
  const { code: itemCode, contentSizeUnit } = product;
  // Without a product code a press does nothing, as there is no page to open. Otherwise the
  // product known here travels along as baseProductData, next to the code.
  const openProduct = () => itemCode && navigation.navigate('ProductDetail', { itemCode, baseProductData: product });
  const name = getProductName(product);
  return (
    <View style={styles.row}>
      <Touchable {...testID(ids[0])} role="link" accessibilityLabel={name} onPress={openProduct}>
        <Picture product={product} />
      </Touchable>
      <View style={styles.details}>
        <Touchable {...testID(ids[1])} role="link" onPress={openProduct}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {!!contentSizeUnit && <Text style={styles.small}>{contentSizeUnit}</Text>}
        </Touchable>
        {children}
      </View>
    </View>
  );
}

/**
 * The two flags are independent: a card that is alone in its list is both first and last, so all
 * four corners are round. Each card except the last gets a line below it to separate it from the
 * next one.
 */
const cardStyle = ({ isFirst, isLast }: Pick<Props, 'isFirst' | 'isLast'>) => [
  styles.card,
  isFirst && styles.first,
  isLast ? styles.last : styles.ruled,
];

/** The member's review of a product, with the shop's reply. */
export function RatedCard({ data, ...place }: Props) {
  // Takes only the first reply, and `answer` is undefined when the list is empty or absent.
  // `place` holds what is left of the props, isFirst and isLast, which is what cardStyle takes.
  const { rating, comment, replies: [answer] = [] } = data;
  // A review without a rating is drawn with 5 stars. The reply sits inside the comment's box, so
  // it appears only if the member wrote a comment too.
  return (
    <View style={cardStyle(place)}>
      <ReviewedProduct
        data={data}
        ids={[TestIds.btnProductratingRatingcardRatedImage, TestIds.btnProductratingRatingcardRatedName]}
      >
        <RattingView config={{ ...stars, currentScore: rating ?? 5 }} />
      </ReviewedProduct>
      {!!comment && (
        <View style={styles.comment}>
          <Text style={styles.text}>{comment}</Text>
          {answer && (
            <View style={styles.reply}>
              <Text style={styles.shop}>{I18n.t('goodsDetail.commentReply')}</Text>
              <Text style={styles.text}>
                {!!answer.creationTime && (
                  <Text style={styles.small}>{`${convertDateToDDMMYYYY(answer.creationTime)} `}</Text>
                )}
                {answer.reply}
              </Text>
            </View>
          )}
        </View>
      )}
    </View>
  );
}

interface UnratedProps extends Props {
  /**
   * Absent until the member first changes something; the card then starts from an empty object.
   */
  draft?: ReviewDraft;
  isSubmitted: boolean;
  /**
   * Receives the complete new draft and not just the changed field, so each call must carry over
   * the fields it leaves alone.
   */
  change: (draft: ReviewDraft) => void;
  submit: () => void;
}

/** Lets the member rate a product. */
export function RatingCard({ data, draft = {}, isSubmitted, change, submit, ...place }: UnratedProps) {
  // The draft wins over the product's own rating, which wins over 0. With no draft and a stored
  // rating of 4 the card opens with 4 stars; after a press on the second star the draft says 2 and
  // so does the card.
  const { rating = data.rating ?? 0, comment = '' } = draft;
  // Comes before the form, so a submitted product can be neither edited nor sent again from this
  // card. The role lets screen readers announce the change.
  if (isSubmitted)
    return (
      <View role="status" style={[cardStyle(place), styles.row]}>
        <Picture product={data.product} />
        <View style={styles.details}>
          <Text style={styles.name}>{I18n.t('myAccount.thankyou')}</Text>
          <Text style={styles.text}>{I18n.t('goodsDetail.reviewSubmitted')}</Text>
        </View>
      </View>
    );
  // The comment field and the button appear only above 0 stars, so nothing can be submitted
  // unrated. Typing also writes the shown rating into the draft: if it came from `data`, the draft
  // would otherwise hold a text without a rating.
  return (
    <View style={cardStyle(place)}>
      <ReviewedProduct
        data={data}
        ids={[TestIds.btnProductratingRatingcardTouchableOpacity1, TestIds.btnProductratingRatingcardTouchableOpacity2]}
      >
        <RattingView
          name={getProductName(data.product)}
          config={{ ...stars, currentScore: rating }}
          callback={(score) => change({ ...draft, rating: score })}
        />
      </ReviewedProduct>
      {rating > 0 && (
        <>
          <CommentField
            id={TestIds.btnProductratingRatingcardTextInput3}
            label={I18n.t('order.ratingPlaceholder')}
            value={comment}
            onChangeText={(text) => change({ ...draft, rating, comment: text })}
          />
          <PrimaryButton
            id={TestIds.btnProductratingRatingcardTouchableOpacity4}
            label={I18n.t('submit')}
            onPress={submit}
            style={styles.submit}
          />
        </>
      )}
    </View>
  );
}

/**
 * In `details`, flex with a minWidth of 0 lets the column shrink beside the 100 wide picture, so a
 * long name wraps or is cut instead of pushing the row wider.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 15, backgroundColor: palette.card },
  first: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  ruled: { borderBottomWidth: 1, borderBottomColor: palette.line },
  row: { flexDirection: 'row', gap: 14 },
  picture: { width: 100, height: 100 },
  details: { flex: 1, minWidth: 0, justifyContent: 'center', gap: 8 },
  name: textStyles.label,
  small: textStyles.caption,
  text: textStyles.body,
  comment: { gap: 10, padding: 12, borderRadius: 8, backgroundColor: palette.page },
  reply: { gap: 2, padding: 10, borderRadius: 8, backgroundColor: palette.card },
  shop: textStyles.tag,
  submit: { alignSelf: 'flex-end', minHeight: 44, paddingHorizontal: 26 },
});
