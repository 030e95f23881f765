import { useEffect, useState, type ReactElement } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { renderItem } from '@/components/delivery/DeliveryListHelpers';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { usePagedList } from '@/components/kit/usePagedList';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/delivery/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { Position } from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';

interface Props {
  latitudeAndLongitude?: Position;
  comeFrom?: string;
  onComplete: () => void;
  header: ReactElement;
}

/** What is typed is looked for when no other letter has followed for so long (ms). */
const PAUSE = 500;
const PAGE_SIZE = 20;

function useStores(keyword: string, { latitudeAndLongitude: at, comeFrom = '' }: Props) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const query = {
    keyword: keyword.trim(),
    isCceOrCc: true,
    isPayCollect: true,
    toFilterCloseDate: true,
    latitude: at?.latitude,
    longitude: at?.longitude,
    curr: 'HKD',
    fields: 'FULL',
    ...(['cart', 'homepage'].includes(comeFrom.toLowerCase()) && { pickupExpressEligible: true }),
  };
  const list = usePagedList<Store, number>({
    key: JSON.stringify([lang, query]),
    isPublic: true,
    load: (currentPage = 0, end) =>
      void StoreApi.getStoreList({ ...query, currentPage, pageSize: PAGE_SIZE }).then(
        ({ stores, pagination }) =>
          end({ items: stores, next: currentPage + 1 < (pagination?.totalPages ?? 0) ? currentPage + 1 : undefined }),
        () => end(),
      ),
    idOf: ({ zuduStoreNumber }) => zuduStoreNumber,
  });
  const { refresh } = list;
  useEffect(refresh, [refresh]);
  return list;
}

/** The cart's own store stands first; without a search it does so wherever it is. */
function withChosenFirst(stores: readonly Store[], chosen: Store | undefined, isSearch: boolean) {
  if (!chosen?.zuduStoreNumber) return stores;
  const listed = stores.find(({ zuduStoreNumber }) => zuduStoreNumber === chosen.zuduStoreNumber);
  if (!listed && isSearch) return stores;
  return [listed ?? chosen, ...stores.filter((store) => store !== listed)];
}

/** The stores where the cart can be collected, the nearest first where it is known what is near. */
export function ClickCollectContentList(props: Props) {
  const { comeFrom, onComplete, latitudeAndLongitude, header } = props;
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setKeyword(typed), PAUSE);
    return () => clearTimeout(timer);
  }, [typed]);
  const { items, state, loadMore } = useStores(keyword, props);
  const chosen = useSelector(({ cart: { currentCart } }: RootState) =>
    isCC(currentCart) ? currentCart.pickupStore : undefined,
  );
  const multiCart = useSelector(({ cart }: RootState) => cart.multiCart);
  const stores = items && withChosenFirst(items, chosen, Boolean(keyword.trim()));

  const rest = () => {
    if (state === 'failed') return <NetErrorButton onPress={loadMore} style={styles.rest} />;
    if (state === 'loading') return <ActivityIndicator color={palette.brand} style={styles.rest} />;
    if (stores?.length) return null;
    return (
      <View style={styles.rest}>
        <Image source={Images.clickAndCollectPickupStore2} style={styles.picture} />
        <Text style={textStyles.body}>{I18n.t('delivery.noMatchingResults')}</Text>
      </View>
    );
  };

  return (
    <FlatList
      data={stores}
      keyExtractor={({ zuduStoreNumber = '' }) => zuduStoreNumber}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      onEndReached={loadMore}
      onEndReachedThreshold={1}
      ListHeaderComponent={
        <>
          {header}
          <TextInput
            accessibilityLabel={I18n.t('delivery.searchStore')}
            placeholder={I18n.t('delivery.searchStore')}
            placeholderTextColor={palette.quietText}
            value={typed}
            onChangeText={setTyped}
            returnKeyType="search"
            autoCorrect={false}
            maxLength={100}
            style={styles.search}
          />
          <Text role="heading" style={styles.title}>
            {I18n.t(latitudeAndLongitude ? 'delivery.NearestStore' : 'delivery.stores')}
          </Text>
        </>
      }
      ListFooterComponent={rest()}
      renderItem={({ item, index }) =>
        renderItem({
          data: item,
          index,
          listLength: stores?.length,
          isShowDistance: Boolean(latitudeAndLongitude),
          multiCart,
          comeFrom,
          selectedCnCAddress: chosen?.zuduStoreNumber,
          onComplete,
        })
      }
    />
  );
}

const styles = StyleSheet.create({
  search: {
    ...textStyles.input,
    height: 44,
    marginHorizontal: 16,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 22,
    backgroundColor: palette.card,
  },
  title: { ...textStyles.subheading, marginTop: 20, marginBottom: 8, marginHorizontal: 16 },
  rest: { alignItems: 'center', gap: 12, padding: 32 },
  picture: { width: 64, height: 64 },
});
