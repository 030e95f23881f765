import { StyleSheet, Text, View } from 'react-native';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { ExpressProductCard } from '@/components/product/ExpressProductCard';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { palette, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { localizedLink } from '@/custom-module/home/ImgItem';
import { carouselBox } from '@/custom-module/products/CarouselHeader';
import { localizedText } from '@/custom-module/products/links';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { CartWsDTO } from '@/services/cart/records';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { TestIds, testID } from '@/utils/testIds';
import { findActivity } from './findActivity';
import type { ExpressModuleProps } from './props';

const COLUMNS = 3;
const GAP = 8;
const MIN_WIDTH = 122;
const MAX_WIDTH = 160;
const card = {
  hideRatingSalesPerPeriod: true,
  isHomepagePLP: true,
  toastBottom: false,
  // Room for the stepper, which is otherwise beside the rating.
  detailsStyle: { paddingBottom: 46 },
};

/** The products of the current activity in the cart's store. */
export default function ExpressActivityModule({
  data,
  lang,
  currentCart,
}: ExpressModuleProps & { currentCart: CartWsDTO }) {
  const store = currentCart.pickupStore?.zuduStoreNumber;
  const { answer } = useAnswer({
    key: data.id,
    refreshKey: data,
    request: () => findActivity(data.config?.itemList, store),
  });
  const width = Math.min(MAX_WIDTH, Math.max(MIN_WIDTH, usePaneWidth() / COLUMNS - GAP));
  const products = answer?.products.filter((product) => !checkIsOutOfStock(product)) ?? [];
  if (!answer || products.length === 0) return null;
  const link = localizedLink(lang, answer.activity.targetConfigV2);
  return (
    <View style={[carouselBox, styles.module]}>
      <Touchable
        {...testID(TestIds.deliveryExpressModeButtonHomeTitleOnPressLeft)}
        role="link"
        onPress={() => link && handleModuleLink(link)}
        style={styles.header}
      >
        <Text numberOfLines={1} style={styles.title}>
          {localizedText(answer.activity.title, lang)}
        </Text>
        <ArrowRight type="min" />
      </Touchable>
      <HorizontalGoodsList
        data={products}
        contentContainerStyle={styles.row}
        renderItem={({ item, index }) => (
          <View style={{ width }}>
            <ExpressProductCard data={item} index={index} config={card} />
          </View>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  module: { marginTop: 16, marginBottom: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 12 },
  title: { ...textStyles.subheading, flex: 1, color: palette.brand },
  row: { paddingHorizontal: GAP },
});
