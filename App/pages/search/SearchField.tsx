import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { ClearIcon } from '@/components/form-kit/ClearIcon';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { SearchBar } from './SearchBar';

interface Props extends Pick<TextInputProps, 'autoFocus' | 'placeholder'> {
  ref?: Ref<TextInput>;
  words: string;
  onChange: (words: string) => void;
  onClear: () => void;
  onSubmit: (words: string) => void;
}

const LONGEST = 100;

/** The words, as they are typed. */
export function SearchField({ ref, words, onChange, onClear, onSubmit, ...props }: Props) {
  const [isFocused, setFocused] = useState(false);
  return (
    <SearchBar boxStyle={isFocused && styles.focused}>
      <TextInput
        {...props}
        ref={ref}
        {...testID(TestIds.inputSearch)}
        value={words}
        accessibilityLabel={I18n.t('accessibility_search_field')}
        placeholderTextColor={palette.quietText}
        autoCapitalize="none"
        autoCorrect={false}
        enterKeyHint="search"
        maxLength={LONGEST}
        onChangeText={onChange}
        onSubmitEditing={({ nativeEvent }) => onSubmit(nativeEvent.text)}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.input}
      />
      <ClearIcon value={words} clearText={onClear} />
    </SearchBar>
  );
}

const styles = StyleSheet.create({
  focused: { borderColor: palette.active },
  input: {
    ...textStyles.input,
    flex: 1,
    minWidth: 0,
    height: 36,
    paddingVertical: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
