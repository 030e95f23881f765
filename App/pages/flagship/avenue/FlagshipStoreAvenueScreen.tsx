import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { ListLoading } from '@/components/loading/ListLoading';
import { palette, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { FlagshipStore } from '@/services/flagship/records';
import type { RootState } from '@/store/reducers';
import { formFlagshipStoresResponse, sortAllStoresTabData } from '@/utils/flagship/storeGroups';
import { TestIds, testID } from '@/utils/testIds';
import { CategoryTag } from '../products/FlagshipCategoryTagBar';
import { getFlagshipStores } from '../useFlagshipStore';
import { FlagshipStoreAvenueStoreItem } from './FlagshipStoreAvenueStoreItem';

const CHIPS = { all: 'All', aToJ: 'A-J', kToR: 'K-R', sToZ: 'S-Z', byNum: '123' } as const;
type Group = keyof typeof CHIPS;

/** The preferred width of a card. */
const CARD = 340;
/** Splits the stores into rows, with as many cards as fit into the window. */
function linesOf(stores: readonly FlagshipStore[], columns: number) {
  return Array.from({ length: Math.ceil(stores.length / columns) }, (_, line) =>
    stores.slice(line * columns, (line + 1) * columns),
  );
}

/** All brands that have their own store. */
export default function FlagshipStoreAvenueScreen() {
  const { params } = useRoute<RouteProp<RouteParams, 'FlagshipStoreAvenueScreen'>>();
  const { bottom } = useSafeAreaInsets();
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const columns = Math.max(1, Math.floor(usePaneWidth() / CARD));
  const [group, setGroup] = useState<Group>('all');
  const { answer, state, refresh } = useAnswer({ key: `stores ${lang}`, isPublic: true, request: getFlagshipStores });
  const { feature, groups } = useMemo(() => {
    const formed = formFlagshipStoresResponse(answer ?? {});
    return { feature: formed.feature, groups: sortAllStoresTabData(formed.all) };
  }, [answer]);
  const routeFrom = params?.routeFrom;
  useEffect(() => {
    if (routeFrom) FAEventLogger.sendFAViewFlagshipLandingEventlog({ eventLabel: 'Overall', entry: routeFrom });
  }, [routeFrom]);

  const chips = (Object.keys(CHIPS) as Group[]).filter((key) => groups[key].length > 0);
  const renderRow = (stores: readonly FlagshipStore[], key?: number) => (
    <View key={key} style={styles.line}>
      {Array.from({ length: columns }, (_, column) => {
        const store = stores[column];
        return store ? (
          <FlagshipStoreAvenueStoreItem key={store.code} item={store} />
        ) : (
          <View key={column} style={styles.gap} />
        );
      })}
    </View>
  );
  const renderTitle = (text: string) => (
    <Text role="heading" style={styles.title}>
      {text}
    </Text>
  );
  const header = (
    <>
      {feature.length > 0 && (
        <>
          {renderTitle(I18n.t('flagshipStore.avenueFeatureTitle'))}
          {linesOf(feature, columns).map(renderRow)}
        </>
      )}
      {chips.length > 0 && (
        <>
          {renderTitle(I18n.t('flagshipStore.avenueAllStoresTitle'))}
          <View style={styles.chips}>
            {chips.map((key) => (
              <View {...testID(TestIds.btnFlagshipstoreFlagshipstoreavenuescreenPressable1)} key={key}>
                <CategoryTag
                  category={{ name: key === 'all' ? I18n.t('flagshipStore.allItems') : CHIPS[key], count: 0 }}
                  isSelected={key === group}
                  onPress={() => setGroup(key)}
                />
              </View>
            ))}
          </View>
        </>
      )}
    </>
  );
  return (
    <View style={styles.page}>
      <SearchHeader
        iconOnly
        disableSearch
        disableCart
        name={I18n.t('flagshipStore.avenueAppBarTitle')}
        extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />}
      />
      {answer ? (
        <FlatList
          data={linesOf(groups[group], columns)}
          keyExtractor={(stores) => stores[0]?.code ?? ''}
          renderItem={({ item }) => renderRow(item)}
          ListHeaderComponent={header}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: 16 + bottom }}
        />
      ) : state === 'failed' ? (
        <NetErrorButton isPage onPress={refresh} />
      ) : (
        <ListLoading hasMore />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  title: { ...textStyles.heading, paddingHorizontal: 10, paddingTop: 16, paddingBottom: 10 },
  line: { flexDirection: 'row', gap: 10, paddingHorizontal: 10, paddingBottom: 10 },
  gap: { flex: 1 },
  chips: { flexDirection: 'row', gap: 8, paddingHorizontal: 10, paddingBottom: 10 },
});
