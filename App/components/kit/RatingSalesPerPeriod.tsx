import { StackActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { font, palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, inLanguage } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { GoodsDetail } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { CustomTouchableOpacity } from './CustomTouchableOpacity';
import { Rating } from './Rating';
import { requireLogin } from './requireLogin';
import { shortCount, soldCountLabel } from './salesFigures';

interface Props {
  /** Servers send some of these as strings, and null for a product without ratings. */
  averageRating?: number | string | null;
  sellQuantity?: number | null;
  numberOfReviews?: number | null;
  mode?: 'horizontal' | 'small-horizontal' | 'vertical';
  /** "ProductDetail", "expressMode" or "flagShipStore"; anything else is an ordinary card. */
  comeFrom?: string;
  showReviews?: boolean;
  showRating?: boolean;
  isHomepagePLP?: boolean;
  isNextPLPLayout?: boolean;
  size?: number;
  onPress?: () => void;
  itemCode?: string;
  /** The product, passed on to the review pages. */
  goodsDetail?: GoodsDetail;
  reviewsData?: readonly unknown[];
  hideSoldLabel?: boolean;
}

/** Reviews are for members, so guests log in first. */
function openReviews(data: Props) {
  const { itemCode, reviewsData = [] } = data;
  requireLogin(
    () => NavigationService.navigationRef.dispatch(StackActions.push('ProductReview', { itemCode, data, reviewsData })),
    {
      page: 'pdpBrand',
      itemCode,
    },
  );
}

function StarArea({ press, children }: { press?: () => void; children: ReactNode }) {
  const area = { ...testID(TestIds.commonButtonRatingComponent), style: styles.stars };
  if (!press) return <View {...area}>{children}</View>;
  return (
    <CustomTouchableOpacity {...area} visibleSize={20} onPress={press}>
      {children}
    </CustomTouchableOpacity>
  );
}

export function useSoldLabel(sold: number) {
  const configured = useSelector(({ base }: RootState) => base.buConfig?.config?.SOLD_LABEL);
  const figure = soldCountLabel(sold, typeof configured === 'string' ? configured : undefined);
  if (!figure) return '';
  const sentence = [figure, I18n.t('goodsCard.starSold')];
  return inLanguage({ en: sentence, zt: sentence.toReversed() }).join(' ');
}

/** The line below a product's name, with its rating and sales. */
export function RatingSalesPerPeriod(props: Props) {
  const { mode = 'horizontal', comeFrom, isHomepagePLP = false } = props;
  const isHorizontal = mode === 'horizontal';
  const onProductPage = comeFrom === 'ProductDetail';
  const isRevamped = onProductPage && FeatureFlags.isEnablePricePromotionRevampDisplay();
  const isExpress = comeFrom === 'expressMode';
  const rating = (Number(props.averageRating) || 0).toFixed(1);
  const reviews = shortCount(props.numberOfReviews ?? 0);
  const soldLabel = useSoldLabel(props.sellQuantity ?? 0);
  const hasSoldLabel = !props.hideSoldLabel && soldLabel !== '';
  const soldStyle = [styles.sold, isHorizontal && onProductPage && (isRevamped ? styles.onBaseline : styles.larger)];
  const press = props.onPress ?? (onProductPage ? () => openReviews(props) : undefined);

  return (
    <>
      <View
        {...testID(TestIds.commonViewRatingComponent)}
        style={[
          styles.line,
          press && styles.overLink,
          isHomepagePLP && styles.column,
          onProductPage && !isRevamped && styles.wrapping,
          props.isNextPLPLayout && props.showReviews && styles.tight,
        ]}
      >
        <StarArea press={press}>
          <Rating
            rating={rating}
            size={props.size ?? (isHorizontal ? 16 : 12)}
            useV3
            isHorizontal
            fromPDP={onProductPage}
          />
          {props.showReviews && !onProductPage && <Text style={styles.count}>({reviews})</Text>}
          {props.showRating && isHorizontal && (
            <Text style={[styles.rating, isRevamped && styles.boldRating]}>{rating}</Text>
          )}
          {props.showReviews && onProductPage && (
            <Text style={[styles.reviews, isRevamped && [styles.count, styles.onBaseline]]}>
              (<Text style={styles.underlined}>{reviews}</Text>)
            </Text>
          )}
        </StarArea>
        {hasSoldLabel && !isExpress && (
          <View
            {...testID(TestIds.commonViewRatingSoldLabel)}
            style={[styles.soldArea, isHomepagePLP && comeFrom !== 'flagShipStore' && styles.below]}
          >
            {!isHomepagePLP && (
              <Text {...testID(TestIds.commonViewRatingSoldLabelNotHomepage)} style={soldStyle}>
                {' | '}
              </Text>
            )}
            <Text {...testID(TestIds.commonViewRatingSoldLabelHomepage)} style={soldStyle}>
              {soldLabel}
            </Text>
          </View>
        )}
      </View>
      {hasSoldLabel && isExpress && (
        <View {...testID(TestIds.commonViewRatingExpressSoldLabel)}>
          <Text {...testID(TestIds.commonTextRatingExpressSoldLabel)} style={soldStyle}>
            {soldLabel}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', minHeight: 35 },
  // Lets taps beside the stars reach a card's link below the line. Stars that are not a button would block it.
  overLink: { pointerEvents: 'box-none' },
  column: { flexDirection: 'column', alignItems: 'flex-start', justifyContent: 'center' },
  // The older layout's larger texts don't fit beside a gift's image on a narrow phone.
  wrapping: { flexWrap: 'wrap' },
  tight: { marginBottom: -4 },
  stars: { flexDirection: 'row', alignItems: 'center' },
  count: { ...textStyles.caption, marginLeft: 4, color: palette.text },
  rating: { ...textStyles.label, marginLeft: 6 },
  boldRating: { ...textStyles.subheading, ...font('Roboto-Bold') },
  reviews: { ...textStyles.body, marginLeft: 6, color: palette.quietText },
  // Lowers centred texts to the baseline of the larger rating.
  onBaseline: { top: 1 },
  underlined: { textDecorationLine: 'underline' },
  soldArea: { flexDirection: 'row', flexShrink: 1, pointerEvents: 'none' },
  below: { marginTop: 4 },
  sold: textStyles.caption,
  larger: { fontSize: textStyles.body.fontSize },
});
