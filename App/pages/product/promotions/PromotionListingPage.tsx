/*
 * Lists the promotions that arrive in the route's parameters, one `PromotionCard` for each, under
 * a title with their number. It requests nothing itself: while the parameters hold no `data`, it
 * shows the loading image and a count of 0. An empty array counts as data and gives an empty list
 * instead.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { FlatList, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { PromotionCard } from './PromotionCard';
import { TitleWithCount } from './TitleWithCount';

/** All promotions of a product. */
export default function PromotionListingPage() {
  // The default covers a route that is opened without parameters, where destructuring `data` would
  // otherwise throw.
  const { params = {} } = useRoute<RouteProp<RouteParams, 'PromotionListingPage'>>();
  const { data } = params;
  // The flag only picks the wording of the title here; each card reads it again for its own
  // design. The index in the list's keys keeps them unique when two promotions share a code or
  // have none.
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  return (
    <View style={styles.page}>
      <PrimaryHeader
        theme="light"
        title={
          <TitleWithCount
            title={I18n.t(isRevamped ? 'goodsDetail.allOffer' : 'goodsDetail.otherOffers')}
            count={data?.length ?? 0}
          />
        }
      />
      {data ? (
        <FlatList
          data={data}
          keyExtractor={({ code }, index) => `${code}-${index}`}
          renderItem={({ item }) => <PromotionCard promotion={item} />}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.list}
        />
      ) : (
        <View style={styles.loading}>
          <HomeLoadingImage />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, gap: 10, padding: 15 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
