import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMemo, useRef, useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CartBtn } from '@/components/cart/CartBtn';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { SearchField } from '@/components/search/SearchField';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import { HEADING, ROW, rowsOf, withName, type BrandListEntry, type Row } from '@/utils/brands/brandList';
import { AlphaList } from './AlphaList';
import { BrandRow } from './BrandRow';
import { useBrandList } from './useBrandList';

/** What the filter knows a brand by is another code, so their names tell. */
function useTicks() {
  const selectBrands = useSelector(({ itemFilter }: RootState) => itemFilter.itemBrands);
  const isTicked = (brand: BrandListEntry) =>
    selectBrands.some(({ name, checked }) => name === brand.name && checked === true);
  const toggle = (brand: BrandListEntry) => {
    const { name, brandCode } = brand;
    const checked = !isTicked(brand);
    const isKnown = selectBrands.some((one) => one.name === name);
    const next = isKnown
      ? selectBrands.map((one) => (one.name === name ? { ...one, checked } : one))
      : [...selectBrands, { name, brandCode, checked, itemCount: 1 }];
    AppStore.dispatch(ItemFilterActions.updateFilter('itemBrands', next));
  };
  return { isTicked, toggle };
}

/** All brands under their letters. They lead to their pages, or are ticked for a filter. */
export default function SearchAllBrands() {
  const { params } = useRoute<RouteProp<RouteParams, 'SelectAllBrands'>>();
  // Whoever comes by the page's address has no filter to tick them for.
  const leadsToBrands = params === undefined || params.searchForBrandDetail === 'Y';
  const { alphaList, brandList, state, retry } = useBrandList();
  const { isTicked, toggle } = useTicks();
  const [keyword, setKeyword] = useState('');
  const list = useRef<FlatList<Row>>(null);
  const [letter, setLetter] = useState(0);
  const found = useMemo(() => withName({ alphaList, brandList }, keyword), [alphaList, brandList, keyword]);
  const { rows, offsets, headings, height } = useMemo(() => rowsOf(found), [found]);

  const search = (text: string) => {
    setKeyword(text);
    setLetter(0);
    list.current?.scrollToOffset({ offset: 0, animated: false });
  };
  const open = ({ brandCode, name }: BrandListEntry) =>
    NavigationService.navigate('PromotionBrand', { brandCode, name });

  const rest = () => {
    if (state === 'failed') return <NetErrorButton onPress={retry} style={styles.notice} />;
    if (state === 'loading') return <ActivityIndicator color={palette.brand} style={styles.notice} />;
    return (
      <View aria-live="polite" style={styles.notice}>
        <Text style={styles.none}>{I18n.t('search.noResultMatch')}</Text>
        <Text style={styles.advice}>{I18n.t('search.pleaseCheck')}</Text>
      </View>
    );
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        theme="light"
        title={I18n.t('allBrands')}
        asideWidth={70}
        right={
          leadsToBrands ? (
            <CartBtn theme="light" />
          ) : (
            <Touchable drawn={20} onPress={() => AppStore.dispatch(ItemFilterActions.resetBrands())}>
              <Text style={textStyles.link}>{I18n.t('resetting')}</Text>
            </Touchable>
          )
        }
      />
      <SearchField value={keyword} onChangeText={search} placeholder={I18n.t('Search')} style={styles.search} />
      <View style={styles.body}>
        {rows.length === 0 ? (
          rest()
        ) : (
          <>
            <FlatList
              ref={list}
              data={rows}
              keyExtractor={({ alpha, brand }) => brand?.brandCode ?? `letter ${alpha}`}
              getItemLayout={(_, index) => ({
                index,
                length: rows[index]?.brand ? ROW : HEADING,
                offset: offsets[index] ?? 0,
              })}
              stickyHeaderIndices={headings}
              keyboardShouldPersistTaps="handled"
              keyboardDismissMode="on-drag"
              scrollEventThrottle={50}
              onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
                const top = headings.findLastIndex((at) => (offsets[at] ?? 0) <= contentOffset.y + 1);
                // The last letters never come to the top.
                const isAtEnd = contentOffset.y + layoutMeasurement.height >= height - 1;
                setLetter((before) => (isAtEnd && before > top ? before : Math.max(0, top)));
              }}
              renderItem={({ item: { alpha, brand } }) =>
                brand ? (
                  <BrandRow
                    brand={brand}
                    checked={leadsToBrands ? undefined : isTicked(brand)}
                    onPress={leadsToBrands ? open : toggle}
                  />
                ) : (
                  <Text role="heading" allowFontScaling={false} style={styles.letter}>
                    {alpha}
                  </Text>
                )
              }
            />
            <AlphaList
              alphaList={found.alphaList.map(({ alpha }) => alpha)}
              index={letter}
              setAlpha={(index) => {
                setLetter(index);
                list.current?.scrollToOffset({ offset: offsets[headings[index] ?? 0] ?? 0, animated: false });
              }}
            />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  search: { marginHorizontal: 16, marginVertical: 8 },
  body: { flex: 1 },
  letter: {
    ...textStyles.tag,
    height: HEADING,
    paddingHorizontal: 16,
    lineHeight: HEADING,
    backgroundColor: palette.fill,
  },
  notice: { alignItems: 'center', gap: 6, paddingTop: 80, paddingHorizontal: 24 },
  none: { ...textStyles.subheading, textAlign: 'center' },
  advice: { ...textStyles.body, textAlign: 'center', color: palette.quietText },
});
