/*
 * Slides a panel in at the right edge of a list, shows the sections that its caller renders, and
 * hands back the choice once it has slid out. The ticks live in the store's `itemFilter` and not
 * in this component, so the sections, the pushed pages, the reset and the apply button all work on
 * the same data. Closing takes two steps: setting `closing` starts the slide, and only its end
 * calls `onHidden` with the result kept there. A chosen price is also kept in `PriceFilterStore`,
 * from which it is put back when the panel mounts again.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { PolyfillNativeFeedback } from '@/components/kit/PolyfillNativeFeedback';
import { PopupStyles } from '@/components/popup/PopupStyles';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { onBackKey } from '@/platform/backKey';
import AppStore from '@/store/AppStore';
import ItemFilterActions, { CURRENT_LIST_CACHE_KEY } from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import { itemFilterResult, type ItemFilterResult } from '@/utils/filters/itemFilterResult';
import type { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { afterTyping } from '../afterTyping';
import { SidePane } from '../SidePane';
import { PriceFilterStore } from './controller';
import type { OpenSelectMorePage } from './sections';
import { updateSelectedCount, clearFacetList, type FacetListKey } from './useFacetList';

/**
 * These are action creators to dispatch. Under their own names, lint rules would take two of them
 * for hooks and object to calls inside effects and handlers.
 */
const {
  useFilter: showFilter,
  useInitialFilter: showInitialFilter,
  updateFilter,
  setTotalRealCheckedCount,
} = ItemFilterActions;

const PAGES = {
  category: 'SelectAllCategories',
  brand: 'PrivateMoreBrandToItemFilter',
  origins: 'SelectAllOrigins',
  buyItAgain: 'SelectAllTypes',
} as const;

/** Restores the price range chosen for this list before, limited to the prices that the list still has. */
function restorePrice() {
  const { priceRange } = AppStore.getState().itemFilter;
  const { min, max, currMin } = priceRange;
  const { price } = PriceFilterStore;
  // A range that is already in the store wins over the remembered one, and without both ends there
  // is nothing to limit it to.
  if (!price || min === undefined || max === undefined || currMin !== undefined) return;
  // With ends of 10 and 50, a remembered 5 to 30 becomes 10 to 30, and 60 to 80 collapses to 50 to
  // 50.
  const [lowest, highest] = price.map((limit) => Math.min(max, Math.max(min, limit)));
  AppStore.dispatch(updateFilter('priceRange', { ...priceRange, currMin: lowest, currMax: highest }));
  // Has to follow the dispatch, because the count is taken from the range in the store.
  updateSelectedCount('itemOffers');
}

/** The props of an opened panel. */
export interface OpenedPanelProps {
  /** The list that the panel was opened for. */
  condition: ConditionOfItemFilter;
  /** Called after it has closed, with the choice if there is one. */
  onHidden: (result?: ItemFilterResult) => void;
}
interface Props extends OpenedPanelProps {
  /** The lists that a reset unticks. */
  lists: readonly FacetListKey[];
  /**
   * Called only if the list's filter is in the cache; otherwise an error text takes the place of
   * the sections.
   */
  children: (openSelectMorePage: OpenSelectMorePage) => ReactNode;
}

/** A panel at a list's right edge that collects ticks. The pages with its longer lists open above it. */
export function FilterPanel({ condition, onHidden, lists, children }: Props) {
  const insets = useSafeAreaInsets();
  const isLoaded = useSelector(({ itemFilter }: RootState) => itemFilter.cache[CURRENT_LIST_CACHE_KEY] !== undefined);
  // Shown on the apply button: 0 leaves the number out, and 120 appears as 99.
  const total = useSelector(({ itemFilter }: RootState) => itemFilter.totalCheckedCount);
  // Undefined while the panel is open. `{}` closes it without a choice, whereas `{ result }`
  // closes it with one.
  const [closing, setClosing] = useState<{ result?: ItemFilterResult }>();

  useEffect(() => {
    if (!AppStore.getState().itemFilter.cache[CURRENT_LIST_CACHE_KEY]) return;
    // Comes before `restorePrice`, which reads the ends of the price range from the store.
    AppStore.dispatch(showFilter(CURRENT_LIST_CACHE_KEY));
    restorePrice();
  }, []);
  // Tied to focus rather than mounting, so that the back key does not close the panel while one of
  // its pages is in front.
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          // Keeps an earlier value, so that a back key pressed during the slide does not drop a
          // result that is about to be delivered.
          setClosing((previous) => previous ?? {});
          return true;
        }),
      [],
    ),
  );

  function reset() {
    // This store is separate from Redux. Left filled, it would bring the old price back at the
    // next opening.
    PriceFilterStore.clearPrice();
    AppStore.dispatch(showInitialFilter(CURRENT_LIST_CACHE_KEY));
    // Offers keep their initial ticks, because the list itself may be about one.
    for (const list of lists) if (list !== 'itemOffers') clearFacetList(list);
    // Not a facet list, so the loop above does not reach it. The panel stays open after a reset
    // until it is applied or closed.
    AppStore.dispatch(updateFilter('isSDD', false));
  }
  function applyFilters() {
    const result = itemFilterResult(AppStore.getState().itemFilter);
    // Counts the entries of the result, not the ticks. A price limit is one object and counts
    // once, while a product type that the result holds under two keys counts twice.
    AppStore.dispatch(setTotalRealCheckedCount(Object.values(result).flat().length));
    // The result is an object even if nothing is ticked, which tells applying an empty choice from
    // merely closing.
    setClosing({ result });
  }
  return (
    <View style={styles.over}>
      <SidePane
        name={I18n.t('sorterFilterBar.filter')}
        width={WIDTH}
        maskOpacity={0.2}
        isOpen={!closing}
        onClose={() => setClosing({})}
        onClosed={() => onHidden(closing?.result)}
      >
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sections}>
          {isLoaded ? (
            children((kind) => NavigationService.push(PAGES[kind], { type: condition.type, value: condition.value }))
          ) : (
            <Text style={styles.tip}>{I18n.t('apiErr')}</Text>
          )}
        </ScrollView>
        <View style={[styles.buttons, { paddingBottom: insets.bottom }]}>
          <PolyfillNativeFeedback
            onPress={() => afterTyping(reset)}
            style={[PopupStyles.halfBtn, PopupStyles.cancelBtn]}
          >
            <Text style={[PopupStyles.halfBtnText, PopupStyles.cancelText]}>{I18n.t('reset')}</Text>
          </PolyfillNativeFeedback>
          <PolyfillNativeFeedback
            onPress={() => afterTyping(applyFilters)}
            style={[PopupStyles.halfBtn, PopupStyles.okBtn]}
          >
            <Text style={[PopupStyles.halfBtnText, PopupStyles.okText]}>
              {[I18n.t('apply'), total > 0 && `(${Math.min(total, 99)})`].filter(Boolean).join(' ')}
            </Text>
          </PolyfillNativeFeedback>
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
