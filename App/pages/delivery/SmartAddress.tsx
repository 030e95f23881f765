import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState, type ComponentRef } from 'react';
import { FlatList, Keyboard, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { IconSet } from '@/components/icons';
import { useBlurOnRemoval } from '@/components/keyboard/useBlurOnRemoval';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { font, palette, textStyles } from '@/components/theme';
import { I18n, isEnglish, quoted } from '@/i18n';
import { Images } from '@/images';
import { ifStillOnScreen } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { commerceLanguage } from '@/services/http/language';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { TestIds, testID } from '@/utils/testIds';

const { dispatch } = AppStore;

/**
 * Debounce (ms) of the search. It is longer unless there are only Latin letters, because a Chinese character takes
 * several keystrokes.
 */
const pauseAfter = (text: string) => (/^[a-zA-Z]+$/.test(text) ? 300 : 1000);
const MIN_LENGTH = 2;

interface Place {
  area?: string;
  district?: string;
}

const suggestionQuery = (term: string) => ({ term, language: commerceLanguage(), country: 'HK' });
const clearSuggestions = () => void dispatch(SearchActions.getSmartAddressSuggestionsSuccess([]));

/**
 * Street suggestions for the typed text. Until they have loaded, the text itself is not offered either: they would push
 * it down under the finger.
 */
function useStreets(typed: string) {
  const addresses = useSelector(({ search }: RootState) => search.smartAddresses);
  const isSearching = useSelector(({ search }: RootState) => search.loading);
  // With `useEffect`, the new text would be offered for a moment.
  useLayoutEffect(() => {
    clearSuggestions();
    if (typed.length >= MIN_LENGTH)
      dispatch(
        SearchActions.getSmartAddressSuggestions({ ...suggestionQuery(typed.trim()), sessionToken: '', maxResults: 5 }),
      );
    return clearSuggestions;
  }, [typed]);
  const streets = addresses.flatMap(({ streetName }) => streetName ?? []);
  return { streets, isLoading: isSearching && !streets.length };
}

/**
 * Highlights the typed part of a street's name. This is not a component, because a browser's translation would break
 * the strings that it returns (`allowTranslation`).
 */
function highlightTyped(street: string, typed: string) {
  const index = street.toLowerCase().indexOf(typed.trim().toLowerCase());
  const end = index + typed.trim().length;
  if (index < 0) return street;
  return (
    <>
      {street.slice(0, index)}
      <Text style={styles.marked}>{street.slice(index, end)}</Text>
      {street.slice(end)}
    </>
  );
}

/** Finds a street for an address, and with it the area and the district. */
export default function SmartAddress() {
  const { currentValue = '', updateAddress } = useRoute<RouteProp<RouteParams, 'SmartAddress'>>().params;
  const navigation = useAppNavigation();
  const [input, setInput] = useState(currentValue);
  const [typed, setTyped] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setTyped(input), pauseAfter(input));
    return () => clearTimeout(timer);
  }, [input]);
  const { streets, isLoading } = useStreets(typed);
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useBlurOnRemoval(() => field.current?.isFocused());

  const chooseAddress = (text: string) => {
    Keyboard.dismiss();
    if (text === currentValue) {
      navigation.goBack();
      return;
    }
    Loading.show(true, true);
    const applySuggestion = ifStillOnScreen((place: Place) => {
      updateAddress({ text, ...place });
      navigation.goBack();
    });
    const fillAddress = (place: Place) => {
      Loading.hidden();
      applySuggestion(place);
    };
    const fillFrom = ({ area = '', district = '' }: Place = {}) => fillAddress({ area, district });
    // If this fails, the area and district can still be chosen in the form.
    dispatch(SearchActions.getSmartAddressDetail(suggestionQuery(text), fillFrom, () => fillAddress({})));
  };

  const renderRow = (id: string, text: string, children: React.ReactNode) => (
    <CustomTouchableOpacity {...testID(id)} activeOpacity={0.6} onPress={() => chooseAddress(text)} style={styles.row}>
      <Text style={textStyles.bodyLarge}>{children}</Text>
    </CustomTouchableOpacity>
  );

  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('delivery.findStreet')}
        backID={TestIds.btnSearchBack}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View style={styles.content}>
        <View style={styles.field}>
          <TextInput
            ref={field}
            {...testID(TestIds.inputSearch)}
            accessibilityLabel={I18n.t('accessibility_search_field')}
            placeholder={I18n.t('myAddress.smartAddressPlaceholder')}
            placeholderTextColor={palette.quietText}
            value={input}
            onChangeText={setInput}
            autoFocus
            autoCorrect={false}
            maxLength={100}
            returnKeyType="search"
            style={styles.input}
          />
          {!!input && (
            <Touchable
              {...testID(TestIds.btnClearSearch)}
              accessibilityLabel={I18n.t('accessibility_clear_search')}
              visibleSize={20}
              onPress={() => setInput('')}
            >
              <IconSet.IClose type="min" color={palette.quietText} />
            </Touchable>
          )}
        </View>
        {typed.trim().length < MIN_LENGTH ? (
          <View style={styles.empty}>
            <Image source={Images.expressDeliveryNoAddressIcon} style={styles.picture} />
            <Text style={styles.hint}>{I18n.t('express.searchForLocationLabel')}</Text>
          </View>
        ) : isLoading ? null : (
          <FlatList
            data={streets}
            keyExtractor={(street, i) => `${i} ${street}`}
            keyboardShouldPersistTaps="handled"
            renderItem={({ item }) =>
              renderRow(TestIds.btnAddressbookComponentsResultPressable2, item, highlightTyped(item, typed))
            }
            ListFooterComponent={renderRow(
              TestIds.btnAddressbookComponentsResultPressable1,
              typed,
              <>
                {I18n.t('myAccount.useTypedText')}
                {isEnglish() && ' '}
                <Text style={styles.marked}>{quoted(typed)}</Text>
              </>,
            )}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  content: { flex: 1, backgroundColor: palette.card },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    margin: 16,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 22,
  },
  input: {
    ...textStyles.input,
    flex: 1,
    height: '100%',
    // Android's default padding leaves too little room for the text.
    paddingVertical: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  row: { paddingVertical: 14, paddingHorizontal: 20, borderBottomWidth: 1, borderColor: palette.line },
  marked: font('Roboto-Bold'),
  empty: { alignItems: 'center', gap: 24, paddingTop: 64 },
  picture: { width: 187, height: 131 },
  hint: { ...textStyles.body, textAlign: 'center' },
});
