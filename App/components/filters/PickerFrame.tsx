import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Touchable } from '@/components/kit/Touchable';
import { SearchBox } from '@/components/search/SearchBox';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';

interface Props {
  title: string;
  /** Shown at the right end of the header. */
  right: ReactNode;
  /** Called whenever the text changes. Without it, there is no search field. */
  onSearch?: (keyword: string) => void;
  placeholder?: string;
  cameFrom?: 'filter';
  /** The list, as wide as the page. If it is missing, the page says that nothing was found. */
  children: ReactNode;
}

/** Unticks everything on the page. */
export const ResetLink = ({ onPress }: { onPress: () => void }) => (
  <Touchable visibleSize={20} onPress={onPress}>
    <Text style={textStyles.link}>{I18n.t('resetting')}</Text>
  </Touchable>
);

/** A page for choosing from one long list. */
export const PickerFrame = ({ title, right, onSearch, placeholder = I18n.t('Search'), cameFrom, children }: Props) => (
  <View style={styles.page}>
    <PrimaryHeader theme="light" title={title} asideWidth={70} right={right} />
    {onSearch && (
      <View style={styles.search}>
        <SearchBox model="inputActive" isBrand cameFrom={cameFrom} placeHolder={placeholder} onChange={onSearch} />
      </View>
    )}
    <View style={styles.body}>
      {children || (
        <View aria-live="polite" style={styles.notice}>
          <Text style={styles.none}>{I18n.t('search.noResultMatch')}</Text>
          <Text style={styles.advice}>{I18n.t('search.pleaseCheck')}</Text>
        </View>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  search: { ...centeredColumn, marginVertical: 8 },
  body: { flex: 1 },
  notice: { alignItems: 'center', gap: 6, paddingTop: 80, paddingHorizontal: 24 },
  none: { ...textStyles.subheading, textAlign: 'center' },
  advice: { ...textStyles.body, textAlign: 'center', color: palette.quietText },
});
