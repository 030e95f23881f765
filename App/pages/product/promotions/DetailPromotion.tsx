import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { ProductPromotion } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';
import { PromotionCard } from './PromotionCard';
import { ViewAllBtn } from './ViewAllBtn';

interface Props extends Pick<ViewProps, 'onLayout' | 'style'> {
  data?: readonly ProductPromotion[];
  itemCode?: string;
  /**
   * Whether the product is added to an order that has been placed. `additionalOnpress` explains which promotions apply
   * then.
   */
  isAdditional?: boolean;
  additionalOnpress?: () => void;
}

/** Says which promotions apply to products that are added to an order. */
const Note = ({ onPress }: { onPress?: () => void }) => (
  <View style={styles.note}>
    <Image source={Images.AdditionalPromotionInfo} style={styles.info} />
    <Text style={styles.text}>
      {I18n.t('additionalOrder.detailPromotionTnc1')}{' '}
      <Text {...testID(TestIds.btnPdpAdditionalOnpress)} role="link" onPress={onPress} style={styles.underlined}>
        {I18n.t('additionalOrder.detailPromotionTnc2')}
      </Text>{' '}
      {I18n.t('additionalOrder.detailPromotionTnc3')}
    </Text>
  </View>
);

/** The first promotions of a product, with a link to all of them. */
export default function DetailPromotion({ data = [], additionalOnpress, onLayout, style, ...product }: Props) {
  const navigation = useAppNavigation();
  const { isAdditional = false } = product;
  const isExpressDelivery = useIsExpress();
  if (!data.length) return null;
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  const openAll = () =>
    navigation.singlePush('PromotionListingPage', { ...product, data, additionalOnpress, isExpressDelivery });
  const visiblePromotions = isAdditional ? data : data.slice(0, isRevamped ? 2 : 1);
  return (
    <Section
      title={I18n.t(isRevamped ? 'goodsDetail.offer' : 'goodsDetail.otherOffers')}
      {...testID(TestIds.viewOtherOffer)}
      onLayout={onLayout}
      style={style}
      accessory={
        !isAdditional &&
        !isRevamped && (
          <Touchable {...testID(TestIds.btnOtherOfferViewAll)} role="link" visibleSize={20} onPress={openAll}>
            <Text {...testID(TestIds.txtOtherOfferViewAll)} style={styles.link}>
              {`${I18n.t('viewAll')} (${data.length})`}
            </Text>
          </Touchable>
        )
      }
    >
      {isAdditional && <Note onPress={additionalOnpress} />}
      {visiblePromotions.map((promotion, index) => (
        <PromotionCard key={promotion.code ?? index} promotion={promotion} isAdditional={isAdditional} />
      ))}
      {!isAdditional && isRevamped && <ViewAllBtn count={data.length} onPress={openAll} />}
    </Section>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', gap: 8 },
  info: { width: 16, height: 16, marginTop: 2 },
  text: { ...textStyles.body, flex: 1 },
  underlined: { textDecorationLine: 'underline', color: palette.brand },
  link: textStyles.link,
});
