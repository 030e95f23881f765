/*
 * Offers the page's product and one recommended product as a pair with tick boxes, a total and a
 * single button. Ticks are kept as a list of unticked codes, from which the total, the button's
 * label and the offers for the cart are derived on each render. Prices come from one pricesOf
 * function for both the rows and the total, so the two start from the same figures.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import type { Recommendation } from '@/analytics/recommendation/records';
import { CheckBox } from '@/components/kit/CheckBox';
import { Image, ProductImage } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { MoneyPrice } from '@/components/kit/MoneyPrice';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { usePricesOf } from '@/components/product/productCardLabel';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { GoodsDetail, Product, ProductSearchResult } from '@/services/product/records';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { getFullProductName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';
import { addOneOfEach } from '../footer/adding';
import { Section } from '../Section';
import { boughtTogetherProduct } from './forYou';

interface Props extends Pick<ViewProps, 'onLayout'> {
  products?: ProductSearchResult;
  /** The product of the page. */
  pdpData: GoodsDetail;
  nexoReferrerData?: Recommendation;
}

/**
 * The outer ReturnType is what the function returned by the hook gives, so this type follows the
 * hook when its prices change.
 */
type Prices = ReturnType<ReturnType<typeof usePricesOf>>;

/**
 * Takes the first price that is present and not zero, in the order of the list; it does not look
 * for the lowest. With a member price of 7 and a retail price of 9, members get 7 and others 9.
 * Prices can be plain numbers or objects with a value, and a product without any price counts as
 * 0.
 */
function priceOf({ flashSalePrice, memberPrice, promoPrice, retailPrice }: Prices, isMember: boolean) {
  const prices = [flashSalePrice, isMember ? memberPrice : undefined, promoPrice, retailPrice];
  return prices.map((price) => (typeof price === 'object' ? price.value : price)).find(Boolean) ?? 0;
}

/** The total price, for members and for everybody else. */
function Total({ prices }: { prices: readonly Prices[] }) {
  // Adds up the same products twice, with and without member prices. For 20 plus a product at 7
  // for members and 9 for others, the sums are 27 and 29, and both are shown. When no member price
  // applies, the sums are equal and one amount is enough.
  const [forMembers = 0, forAll = 0] = [true, false].map((isMember) =>
    prices.reduce((sum, price) => sum + priceOf(price, isMember), 0),
  );
  return (
    <View style={styles.total}>
      <Text style={styles.label}>{I18n.t('pdp.frequentlyBuyTogetherTotal')}</Text>
      {forMembers === forAll ? (
        <Text style={styles.sum}>{` ${formatMoney(forAll)}`}</Text>
      ) : (
        <MoneyPrice memberPrice={forMembers} retailPrice={forAll} horizontal />
      )}
    </View>
  );
}

/**
 * An unticked product stays in the picture at half strength, so that it can still be recognised
 * and ticked again.
 */
function Picture({ product, isChecked }: { product: Product; isChecked: boolean }) {
  const uri = getRegularProductFrontImageSource(product);
  return <ProductImage uri={uri} style={[styles.picture, !isChecked && styles.faded]} />;
}

interface RowProps {
  product: Product;
  prices: Prices;
  isChecked: boolean;
  change: (isChecked: boolean) => void;
}
/**
 * Hands the full set of prices to MoneyPrice, whereas the total reduces them to one per customer
 * group. The name is cut to one line on screen, but the tick box carries it in full for screen
 * readers.
 */
const Row = ({ product, prices, isChecked, change }: RowProps) => (
  <View {...testID(TestIds.btnProductdetailDetailfrequentlyboughttogetherPressable1)} style={styles.row}>
    <CheckBox
      checked={isChecked}
      accessibilityLabel={getFullProductName(product)}
      change={(_, checked) => change(checked)}
      wrapStyle={styles.tick}
      boxStyle={styles.box}
    />
    <View style={styles.details}>
      <Text numberOfLines={1} style={styles.name}>
        {getFullProductName(product)}
      </Text>
      {!!product.contentSizeUnit && <Text style={styles.small}>{product.contentSizeUnit}</Text>}
    </View>
    <MoneyPrice {...prices} oldPriceStyle={styles.oldPrice} />
  </View>
);

/** The product and another one that is often bought with it. One tap adds both to the cart. */
export default function DetailFrequentlyBoughtTogether({ products, pdpData, nexoReferrerData, onLayout }: Props) {
  // Keeping the unticked codes rather than the ticked ones makes both products start ticked, and
  // also a recommended product that arrives after the first render.
  const [unticked, setUnticked] = useState<readonly string[]>([]);
  const [isAdding, setAdding] = useState(false);
  // The flag is state because the view depends on it: while the adding is awaited, the button is
  // disabled and reported as busy.
  const addAll = useSingleFlight(async (offers: Parameters<typeof addOneOfEach>[0]) => {
    setAdding(true);
    await addOneOfEach(offers);
    setAdding(false);
  });
  const pricesOf = usePricesOf();
  const otherProduct = boughtTogetherProduct(products);
  // The hooks stand above this return because the recommendation can be absent in one render and
  // present in the next.
  if (!otherProduct) return null;

  const comboProducts = [pdpData, otherProduct];
  const isChecked = ({ code = '' }: Product) => !unticked.includes(code);
  // Takes a product first and returns the handler for its row. Unticking the product with code
  // "other" turns [] into ["other"], and ticking it again removes the code.
  const toggleProduct =
    ({ code = '' }: Product) =>
    (isWanted: boolean) =>
      setUnticked(isWanted ? unticked.filter((other) => other !== code) : [...unticked, code]);
  const tickedProducts = comboProducts.filter(isChecked);
  // The referrer data describes the recommendation, so the page's own product goes without it.
  // Comparing by identity works because the list holds the very object found above.
  const offers = tickedProducts.map((data) => ({
    data,
    nexoReferrerData: data === otherProduct ? nexoReferrerData : undefined,
    searchType: '',
  }));
  // With both products unticked there is nothing to add, so the button is off then as well as
  // during adding.
  const isOff = isAdding || !tickedProducts.length;
  return (
    <Section title={I18n.t('pdp.frequentlyBuyTogetherTitle')} onLayout={onLayout}>
      <View style={styles.card}>
        <View style={styles.pictures}>
          <Picture product={pdpData} isChecked={isChecked(pdpData)} />
          <Image source={Images.plusIcon} color={palette.quietText} style={styles.plus} />
          <Picture product={otherProduct} isChecked={isChecked(otherProduct)} />
        </View>
        {comboProducts.map((product) => (
          <Row
            key={product.code}
            product={product}
            prices={pricesOf({ data: product })}
            isChecked={isChecked(product)}
            change={toggleProduct(product)}
          />
        ))}
        <View style={styles.foot}>
          <Total prices={tickedProducts.map((data) => pricesOf({ data }))} />
          <Touchable
            {...testID(TestIds.btnProductdetailDetailfrequentlyboughttogetherPressable2)}
            accessibilityLabel={[
              I18n.t('pdp.frequentlyBuyTogetherAddToBag'),
              ...tickedProducts.map((product) => getFullProductName(product)),
            ].join(', ')}
            disabled={isOff}
            aria-busy={isAdding}
            onPress={() => addAll(offers)}
            style={[styles.add, isOff && styles.off]}
          >
            <Text style={styles.addText}>{I18n.t('pdp.frequentlyBuyTogetherAddToBag')}</Text>
          </Touchable>
        </View>
      </View>
    </Section>
  );
}

/**
 * A minimum width of 0 lets the details shrink below the length of the name, which is then cut off
 * instead of pushing the price out of the row. The style for the disabled button replaces just the
 * background, so it must come after the normal one in the style list.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 15, borderRadius: 12, backgroundColor: palette.card },
  pictures: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 18 },
  picture: { width: 104, height: 104, borderRadius: 8 },
  faded: { opacity: 0.5 },
  plus: { width: 20, height: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tick: { width: 20, marginBottom: 0 },
  box: { marginRight: 0 },
  details: { flex: 1, minWidth: 0 },
  name: textStyles.body,
  small: textStyles.caption,
  oldPrice: { alignSelf: 'flex-end' },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  total: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  label: { ...textStyles.body, lineHeight: 24 },
  sum: textStyles.heading,
  add: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 22,
    borderRadius: 22,
    backgroundColor: palette.brand,
  },
  off: { backgroundColor: palette.faded },
  addText: textStyles.button,
});
