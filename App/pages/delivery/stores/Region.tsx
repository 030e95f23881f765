import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ResetLink } from '@/components/filters/PickerFrame';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CheckBox } from '@/components/kit/CheckBox';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import CityActions, { type City } from '@/store/delivery/citySlice';
import type { RootState } from '@/store/reducers';
import { toggleDistrict } from './regions';

/** Lets the shopper select any number of regions and districts. */
export default function Region() {
  const navigation = useNavigation();
  const regions = useSelector(({ city }: RootState) => city.cityList);
  const [chosen, setChosen] = useState(() => AppStore.getState().city.selectRegion as readonly City[]);
  useEffect(() => void AppStore.dispatch(CityActions.getCityList()), []);

  const renderCheckbox = ({ code, name }: City, style?: object) => (
    <CheckBox
      name={name}
      checked={chosen.some((city) => city.code === code)}
      change={() => setChosen(toggleDistrict(chosen, regions, code))}
      wrapStyle={[styles.row, style]}
      labelStyle={textStyles.body}
    />
  );
  const save = () => {
    AppStore.dispatch(CityActions.setSelectRegion(chosen));
    navigation.goBack();
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('storeLocator.RegionDistrict')}
        theme="light"
        asideWidth={70}
        right={<ResetLink onPress={() => setChosen([])} />}
      />
      <SectionList
        sections={regions.map((region) => ({ region, data: region.districts }))}
        keyExtractor={({ code }) => code}
        stickySectionHeadersEnabled={false}
        renderSectionHeader={({ section }) => renderCheckbox(section.region)}
        renderItem={({ item }) => renderCheckbox(item, styles.district)}
        contentContainerStyle={styles.list}
      />
      <HalfRoundButton title={I18n.t('select') + (chosen.length ? ` (${chosen.length})` : '')} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  list: { paddingBottom: 90 },
  row: { height: 40, marginBottom: 0, paddingHorizontal: 16 },
  district: { paddingLeft: 48 },
});
