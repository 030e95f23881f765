import { ScrollView, StyleSheet, Text, type ViewProps } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { BoughtTogether } from '@/services/product/pageRecords';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';
import { BuyTogetherCard } from './BuyTogetherCard';

interface Props extends Pick<ViewProps, 'onLayout'> {
  productList?: { redemptionInfoProducts?: readonly BoughtTogether[] };
  /** The code of the page's product. */
  itemCode?: string;
  /** Its image. */
  goodsImg?: string;
}

const INITIAL_COUNT = 3;

/** Products that cost less when bought together with the page's product. */
export default function BuyTogether({ productList = {}, itemCode, goodsImg, onLayout }: Props) {
  const navigation = useAppNavigation();
  const { redemptionInfoProducts: offers } = productList;
  if (!Array.isArray(offers) || !offers.length) return null;
  const all: readonly BoughtTogether[] = offers;
  return (
    <Section
      title={I18n.t('goodsDetail.buyTogether')}
      onLayout={onLayout}
      accessory={
        <Touchable
          {...testID(TestIds.btnProductdetailBuytogetherButton1)}
          role="link"
          visibleSize={20}
          onPress={() => navigation.singlePush('BuyTogetherList', { itemCode, goodsImg, productList: all })}
        >
          <Text style={styles.link}>{`${I18n.t('viewAll')} (${all.length})`}</Text>
        </Touchable>
      }
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.cards}
      >
        {all.slice(0, INITIAL_COUNT).map((offer, index) => (
          <BuyTogetherCard key={offer.redemptionProduct?.code ?? index} data={offer} goodsImg={goodsImg} />
        ))}
      </ScrollView>
    </Section>
  );
}

const styles = StyleSheet.create({
  link: textStyles.link,
  // The cards scroll up to the edges of the page.
  row: { marginHorizontal: -15 },
  cards: { gap: 8, paddingVertical: 5, paddingHorizontal: 15 },
});
