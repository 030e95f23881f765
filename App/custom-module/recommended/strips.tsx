import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { palette } from '@/components/theme';
import type { RootState } from '@/store/reducers';
import eye from '../images/eye.svg';
import inspired from '../images/inspired.svg';
import top10Crown from '../images/top10Crown.svg';
import type { CustomModuleProps } from '../props';
import { RecommendedStrip, useRecommendedProducts, type Recommended } from './RecommendedStrip';
import { StrokeText } from './StrokeText';

type Answer = Awaited<ReturnType<typeof NexoClient.requestTop10PurchaseProduct>>;
const toRecommended = ({ products = [], ...answer }: Answer = {}): Recommended => ({
  ...answer,
  codes: products.flatMap(({ code }) => code || []),
});

const renderRank = (index: number) => (
  <StrokeText text={index + 1} index={index} strokeColor={palette.card} strokeWidth={1.5} style={styles.rank} />
);

/** The best sellers, with their ranks. */
export function Top10PurchaseModule({ config, lang }: CustomModuleProps) {
  const { shown } = useRecommendedProducts(
    async () => toRecommended(await NexoClient.requestTop10PurchaseProduct(config.categoryCode)),
    true,
  );
  return (
    !!shown?.products.length && (
      <RecommendedStrip {...{ config, lang, shown }} icon={top10Crown} renderRank={renderRank} passesReferrer />
    )
  );
}

/** The products that are viewed most. */
export function Top10BrowseModule({ config, lang }: CustomModuleProps) {
  const { shown } = useRecommendedProducts(
    async () => toRecommended(await NexoClient.requestTop10BrowseProduct(config.categoryCode)),
    true,
  );
  return !!shown?.products.length && <RecommendedStrip {...{ config, lang, shown }} icon={eye} passesReferrer />;
}

const MAX_PRODUCTS = 10;

/** Products that match those a member has viewed. They are removed on logout, and not loaded for the next member. */
export function InspiredByYourBrowsingModule({ config, lang, categoryCode }: CustomModuleProps) {
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const { shown, clearRecommendation } = useRecommendedProducts(async () => {
    if (!isLogin) return { codes: [] };
    const { products = [], ...answer } = (await NexoClient.requestInspiredByYourBrowsingProduct(categoryCode)) ?? {};
    return { ...answer, codes: products.flatMap(({ base_product: code }) => code || []) };
  });
  useEffect(() => {
    if (!isLogin) clearRecommendation();
  }, [isLogin, clearRecommendation]);
  return (
    isLogin &&
    !!shown?.products.length && (
      <RecommendedStrip {...{ config, lang, shown }} icon={inspired} maxCount={MAX_PRODUCTS} />
    )
  );
}

const styles = StyleSheet.create({
  rank: { position: 'absolute', bottom: 5, left: 17, height: 47, pointerEvents: 'none' },
});
