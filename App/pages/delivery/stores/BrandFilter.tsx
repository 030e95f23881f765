import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { CheckBox } from '@/components/kit/CheckBox';
import Tag from '@/components/kit/Tag';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import BrandActions, { type BrandFilter as Selection } from '@/store/delivery/brandSlice';
import StoreActions from '@/store/delivery/storeSlice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { SideBarRight } from './SideBar';

/** The text for a name that the server sends. A new name without a text is shown as it is. */
function labelOf(prefix: string, name: string) {
  const key = `storeLocator.${prefix}.${name}`;
  const text = I18n.textOf(key);
  return text === key ? name : text;
}
const FACILITIES: Readonly<Record<string, string | undefined>> = { C: 'clickAndCollect', K: 'parking' };

type Chosen<Item> = Readonly<Record<string, Item>>;
function toggleItem<Item>(chosen: Chosen<Item>, name: string, item: Item): Chosen<Item> {
  const { [name]: selectedItem, ...others } = chosen;
  return selectedItem ? others : { ...chosen, [name]: item };
}

interface HeadingProps {
  title: string;
  spread: boolean;
  onUpdateSpread: (spread: boolean) => void;
}
function Heading({ title, spread, onUpdateSpread }: HeadingProps) {
  const Arrow = spread ? ArrowUp : ArrowDown;
  return (
    <Touchable aria-expanded={spread} onPress={() => onUpdateSpread(!spread)} style={styles.heading}>
      <Text style={styles.title}>{title}</Text>
      <Arrow thin type="min" color={palette.text} />
    </Touchable>
  );
}

function Panel({ onApply }: { onApply: (selection: Selection) => void }) {
  const { storeBrandList: brands = [], servicesList: facilities = [] } = useSelector(({ store }: RootState) => store);
  const isMissing = !brands.length || !facilities.length;
  useEffect(() => {
    if (isMissing) AppStore.dispatch(StoreActions.getStoreBrandList());
  }, [isMissing]);
  const [savedFilter] = useState(() => AppStore.getState().brand.brandFilter);
  const [selectBrandMap, setBrands] = useState(savedFilter.selectBrandMap ?? {});
  const [selectOptonMap, setFacilities] = useState(savedFilter.selectOptonMap ?? {});
  const [parking, setParking] = useState(Boolean(savedFilter.parking));
  const [expandedSections, setExpandedSections] = useState({ facilities: true, brands: true });
  const count = Object.keys(selectBrandMap).length + Object.keys(selectOptonMap).length;

  const reset = () => {
    setBrands({});
    setFacilities({});
    setParking(false);
  };
  const confirm = () => {
    const selection = { selectBrandMap, selectOptonMap, parking };
    AppStore.dispatch(BrandActions.setBrandFilter(selection));
    onApply(selection);
  };
  return (
    <>
      <ScrollView style={styles.all}>
        <Heading
          title={I18n.t('itemFilter.facilities')}
          spread={expandedSections.facilities}
          onUpdateSpread={(spread) => setExpandedSections({ ...expandedSections, facilities: spread })}
        />
        {expandedSections.facilities &&
          facilities.map((facility) => (
            <View
              {...testID(TestIds.btnStorelocatorComponentsFilterTouchableOpacity1)}
              key={facility.code}
              style={styles.facility}
            >
              <CheckBox
                name={labelOf('facilitiesFilter', FACILITIES[facility.code] ?? facility.code)}
                checked={facility.code in selectOptonMap}
                change={() => setFacilities(toggleItem(selectOptonMap, facility.code, facility))}
                wrapStyle={styles.box}
                labelStyle={textStyles.body}
              />
            </View>
          ))}
        <View style={styles.division} />
        <Heading
          title={I18n.t('itemFilter.allBrands')}
          spread={expandedSections.brands}
          onUpdateSpread={(spread) => setExpandedSections({ ...expandedSections, brands: spread })}
        />
        {expandedSections.brands && (
          <View style={styles.brands}>
            {brands.map((brand) => (
              <Tag
                key={brand.name}
                label={labelOf('brandFilter', brand.name)}
                count={brand.count}
                tick
                active={brand.name in selectBrandMap}
                onPress={() => setBrands(toggleItem(selectBrandMap, brand.name, brand))}
              />
            ))}
          </View>
        )}
      </ScrollView>
      <View style={styles.buttons}>
        <Touchable onPress={reset} style={styles.button}>
          <Text style={[textStyles.button, styles.reset]}>{I18n.t('resetting')}</Text>
        </Touchable>
        <Touchable onPress={confirm} style={[styles.button, styles.confirm]}>
          <Text style={textStyles.button}>{I18n.t('confirm')}</Text>
          {count > 0 && <Text style={styles.count}>{Math.min(count, 99)}</Text>}
        </Touchable>
      </View>
    </>
  );
}

interface Props {
  isOpen: boolean;
  onApply: (selection: Selection) => void;
  onCancel: () => void;
}

/** Filters stores by facilities and brand. It opens with the selection that was last confirmed. */
export const BrandFilter = ({ isOpen, onApply, onCancel }: Props) => (
  <SideBarRight isOpen={isOpen} onCancel={onCancel}>
    <Panel onApply={onApply} />
  </SideBarRight>
);

const BADGE = 22;
const styles = StyleSheet.create({
  all: { width: 305 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 56,
    paddingHorizontal: 16,
  },
  title: textStyles.subheading,
  facility: {
    justifyContent: 'center',
    height: 57,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: palette.line,
  },
  box: { height: '100%', marginBottom: 0 },
  division: { height: 10, backgroundColor: palette.page },
  brands: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 16 },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderColor: palette.line },
  button: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, height: 59 },
  reset: { color: palette.brand },
  confirm: { backgroundColor: palette.brand },
  count: {
    ...textStyles.tag,
    ...font('Roboto-Bold'),
    minWidth: BADGE,
    lineHeight: BADGE,
    borderRadius: BADGE / 2,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: palette.accent,
  },
});
