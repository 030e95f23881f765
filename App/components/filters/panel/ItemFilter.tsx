import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { onBackKey } from '@/platform/backKey';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import { itemFilterResult, type ItemFilterResult } from '@/utils/filters/itemFilterResult';
import { afterTyping } from '../afterTyping';
import { SidePane } from '../SidePane';
import { PriceFilterStore } from './controller';
import type { PanelProps } from './ItemFilterPanel';
import { DeliveryOptionSection, FacetListSection, PriceComponent } from './sections';
import { reportCount, untick, type FacetList } from './useFacetList';

/** The filters of the list on screen stand under this name. */
const ON_SCREEN = 'cached';
const { useFilter: showFilter, useInitialFilter: showInitialFilter, updateFilter, clearCurrFilter } = ItemFilterActions;

/** Restores the price range chosen for this list before, limited to the prices that the list still has. */
function restorePrice() {
  const { priceRange } = AppStore.getState().itemFilter;
  const { min, max, currMin } = priceRange;
  const { price } = PriceFilterStore;
  if (!price || min === undefined || max === undefined || currMin !== undefined) return;
  const [lowest, highest] = price.map((end) => Math.min(max, Math.max(min, end)));
  AppStore.dispatch(updateFilter('priceRange', { ...priceRange, currMin: lowest, currMax: highest }));
  reportCount('itemOffers');
}

interface Props extends PanelProps {
  /** After it has left the screen: with what was chosen, or without when a tap beside the panel closed it. */
  onHidden: (result?: ItemFilterResult) => void;
}

/** Everything that a list can be narrowed by, at its right edge. It lies below the pages of its longer lists. */
export default function ItemFilter({ noCategoryFilter, noBrandFilter, page, hasProduct, onHidden }: Props) {
  const insets = useSafeAreaInsets();
  const isLoaded = useSelector(({ itemFilter }: RootState) => itemFilter.cache[ON_SCREEN] !== undefined);
  const total = useSelector(({ itemFilter }: RootState) => itemFilter.totalCheckedCount);
  const [closing, setClosing] = useState<{ result?: ItemFilterResult }>();
  const isBuyItAgain = page === 'buy-it-again';

  useEffect(() => {
    if (!AppStore.getState().itemFilter.cache[ON_SCREEN]) return;
    AppStore.dispatch(showFilter(ON_SCREEN));
    restorePrice();
  }, []);
  useEffect(
    () => (isBuyItAgain ? () => void AppStore.dispatch(clearCurrFilter(ON_SCREEN)) : undefined),
    [isBuyItAgain],
  );
  // On the pages of its lists the key is theirs.
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          setClosing((before) => before ?? {});
          return true;
        }),
      [],
    ),
  );

  const lists: readonly FacetList[] = isBuyItAgain
    ? ['itemTypes']
    : [
        ...(noCategoryFilter ? [] : (['itemCategories'] as const)),
        ...(noBrandFilter ? [] : (['itemBrands'] as const)),
        'itemScores',
        'itemOffers',
        'itemOrigins',
        'itemAdvancedOption',
      ];
  function reset() {
    PriceFilterStore.price = undefined;
    AppStore.dispatch(showInitialFilter(ON_SCREEN));
    // Offers that the list itself is about stay.
    for (const list of lists) if (list !== 'itemOffers') untick(list);
    AppStore.dispatch(updateFilter('isSDD', false));
  }
  const apply = () => setClosing({ result: itemFilterResult(AppStore.getState().itemFilter) });
  const body = () => {
    if (hasProduct === 0) return null;
    if (!isLoaded) return <Text style={styles.tip}>{I18n.t('apiErr')}</Text>;
    return (
      <>
        {!isBuyItAgain && <DeliveryOptionSection />}
        {lists.map((list) => (
          <FacetListSection key={list} list={list} />
        ))}
        {!isBuyItAgain && <PriceComponent />}
      </>
    );
  };
  return (
    <View style={styles.over}>
      <SidePane
        name={I18n.t('sorterFilterBar.filter')}
        width={WIDTH}
        maskOpacity={0.2}
        isOpen={!closing}
        onClose={() => setClosing({})}
        onGone={() => onHidden(closing?.result)}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sections}>
          {body()}
        </ScrollView>
        <View style={[styles.buttons, { paddingBottom: insets.bottom }]}>
          <Touchable onPress={() => afterTyping(reset)} style={[PopupStyles.halfBtn, PopupStyles.cancelBtn]}>
            <Text style={[PopupStyles.halfBtnText, PopupStyles.cancelText]}>{I18n.t('reset')}</Text>
          </Touchable>
          <Touchable onPress={() => afterTyping(apply)} style={[PopupStyles.halfBtn, PopupStyles.okBtn]}>
            <Text style={[PopupStyles.halfBtnText, PopupStyles.okText]}>
              {[I18n.t('apply'), total > 0 && `(${Math.min(total, 99)})`].filter(Boolean).join(' ')}
            </Text>
          </Touchable>
        </View>
      </SidePane>
    </View>
  );
}

const WIDTH = 305;
const styles = StyleSheet.create({
  over: { position: 'absolute', inset: 0, zIndex: 999 },
  sections: { paddingHorizontal: 16, paddingBottom: 70 },
  tip: { ...textStyles.body, paddingTop: 200, textAlign: 'center' },
  buttons: { flexDirection: 'row' },
});
