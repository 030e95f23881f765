import { memo, use, useCallback, useEffect, useMemo, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ListViewToken } from 'react-native';
import { logError } from '@/analytics/events/logError';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import type { Recommendation } from '@/analytics/recommendation/records';
import { InViewContext } from '@/components/home/InViewContext';
import { Image, ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { palette, textStyles } from '@/components/theme';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { getLocalized } from '@/utils/home/moduleConfig';
import { getFullProductName } from '@/utils/product/names';
import type { CustomModuleProps } from '../props';

/** The recommendation service's answer, reduced to the codes. */
export interface Recommended extends Recommendation {
  codes: readonly string[];
}
interface Shown {
  answer: Recommended;
  products: readonly Product[];
}

/** Requests the products once. A strip without products takes up no space. */
export function useRecommendedProducts(request: () => Promise<Recommended>, ignoreSort?: boolean) {
  const [recommendation, setRecommendation] = useState<Shown>();
  const isOver = useRef(false);
  const [initialRequest] = useState(() => request);
  useEffect(() => {
    isOver.current = false;
    void (async () => {
      const answer = await initialRequest().catch(() => undefined);
      if (!answer?.codes.length) return;
      const request = { currentPage: 0, query: answer.codes.join(' '), cameFrom: 'search', fields: 'FULL' };
      try {
        const result = await ProductApi.searchProductList({ ...request, ignoreSort, filterOOS: true });
        if (!isOver.current) setRecommendation({ answer, products: normalizeSearchResult(result).products ?? [] });
      } catch (error) {
        logError(error);
      }
    })();
    return () => {
      isOver.current = true;
    };
  }, [initialRequest, ignoreSort]);
  const clearRecommendation = useCallback(() => {
    isOver.current = true;
    setRecommendation(undefined);
  }, []);
  return { shown: recommendation, clearRecommendation };
}

const WHOLE = { itemVisiblePercentThreshold: 100 };

/** Reports each product to the service once, when it was fully visible. */
function useVisibleProducts({ answer }: Shown) {
  const isOnScreen = use(InViewContext);
  const [inView, setInView] = useState<readonly Product[]>([]);
  const reported = useRef(new Set<string | undefined>());
  useEffect(() => {
    const unreported = inView.filter(({ code }) => !reported.current.has(code));
    if (!isOnScreen || unreported.length === 0) return;
    for (const { code } of unreported) reported.current.add(code);
    NexoClient.postNexoProductImpression(unreported, { recommendation_id: answer.recommendation_id });
  }, [isOnScreen, inView, answer]);
  return useCallback(
    ({ viewableItems }: { viewableItems: ListViewToken[] }) => setInView(viewableItems.map(({ item }) => item)),
    [],
  );
}

interface Props extends Pick<CustomModuleProps, 'config' | 'lang'> {
  shown: Shown;
  icon: number;
  /** Rendered over the image. */
  renderRank?: (index: number) => ReactNode;
  maxCount?: number;
  /** Whether the recommendation is passed to the product page. */
  passesReferrer?: boolean;
}

/** `getImageUri` adds the shop's URL to a path, but some images have a full URL already. */
function pictureOf(product: Product) {
  const url = product.images?.[0]?.url;
  return url && /^https?:/i.test(url) ? url : NexoClient.getImageUri(product).uri;
}

/** Images of products that the service recommends. */
export const RecommendedStrip = memo(({ shown, icon, renderRank, passesReferrer, maxCount, config, lang }: Props) => {
  const { answer } = shown;
  const navigation = useAppNavigation();
  const onViewableItemsChanged = useVisibleProducts(shown);
  const referrer = useMemo(() => ({ recommendation_id: answer.recommendation_id }), [answer]);
  const openProduct = (product: Product) => {
    if (!product.code) return;
    NexoClient.postNexoProductClick(product, undefined, answer);
    navigation.singlePush('ProductDetail', {
      itemCode: product.code,
      baseProductData: product,
      ...(passesReferrer && { nexoReferrerData: referrer }),
    });
  };
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Image source={icon} style={styles.icon} />
        <Text numberOfLines={1} style={styles.title}>
          {getLocalized(config.title, lang)}
        </Text>
      </View>
      <HorizontalGoodsList
        data={shown.products.slice(0, maxCount)}
        ItemSeparatorComponent={undefined}
        viewabilityConfig={WHOLE}
        onViewableItemsChanged={onViewableItemsChanged}
        renderItem={({ item, index }) => (
          <Touchable
            role="link"
            accessibilityLabel={getFullProductName(item)}
            onPress={() => openProduct(item)}
            style={styles.tile}
          >
            <ProductImage uri={pictureOf(item)} style={styles.picture} />
            {renderRank?.(index)}
          </Touchable>
        )}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    marginLeft: 10,
    marginBottom: 16,
    paddingVertical: 12,
    borderTopLeftRadius: 12,
    borderBottomLeftRadius: 12,
    backgroundColor: palette.card,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingBottom: 8 },
  icon: { width: 28, height: 28 },
  title: { ...textStyles.subheading, flex: 1 },
  tile: { width: 138, height: 96, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 80, height: 80, borderRadius: 8 },
});
