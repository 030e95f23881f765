/*
 * Shows a sold-out product above a scrolling list of products that can replace it. The product
 * code goes through `useAnswer` to `findSubstitutes`, and the answer decides between the rows and
 * the notice that there are none. The code is fixed at the first render, so another product needs
 * a new mount, which the `key` in `SubstitutionSheet` provides.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { findSubstitutes, substitutesListData } from './findSubstitutes';
import { SubstitutionProductCard } from './SubstitutionProductCard';

/**
 * Also appears after a failed request, because `findSubstitutes` turns errors into an empty list.
 */
const NoSubstitutes = () => (
  <View style={styles.nothing}>
    <Image source={Images.emptySubstitution} style={styles.picture} />
    <Text style={styles.text}>{I18n.t('cart$.cartSubstitutionalNooproductlabel')}</Text>
  </View>
);

/** The content of the sheet for a sold-out product: the product itself, and its substitutes. */
export function PopupProductSubstitution({ data }: { data: Product }) {
  // State without a setter: a later change of `data` alters the top card but neither the key nor
  // the request.
  const [itemCode] = useState(data.code ?? '');
  const { answer: products } = useAnswer({
    key: itemCode,
    isPublic: true,
    // Needs no error handling here, as `findSubstitutes` catches its own.
    request: async () => findSubstitutes(itemCode),
  });
  // Until there is an answer, `products` is undefined, so neither the notice nor a row is drawn.
  return (
    <View style={styles.content}>
      <Text role="heading" style={styles.title}>
        {I18n.t('cart$.FindSimilar')}
      </Text>
      <SubstitutionProductCard product={data} outOfStock />
      {products && !products.length && <NoSubstitutes />}
      <ScrollView style={styles.list}>
        {products?.map((product, index) => (
          <View key={product.code ?? index} style={styles.row}>
            <SubstitutionProductCard
              product={product}
              outOfStock={checkIsOutOfStock(product)}
              toastBottom
              index={index}
              itemListData={substitutesListData()}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: 12 },
  title: {
    ...textStyles.heading,
    marginBottom: 12,
    textAlign: 'center',
  },
  list: { flex: 1 },
  row: { borderBottomWidth: 1, borderColor: palette.line },
  nothing: { alignItems: 'center', gap: 16, paddingVertical: 40 },
  picture: { width: 151, height: 94 },
  text: { ...textStyles.body, textAlign: 'center' },
});
