import type { ReactNode } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ArrowBack } from '@/components/icons';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ScanButton } from '@/components/scan/ScanButton';
import { ISearch } from '@/components/search/ISearch';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { HeaderBackground } from './HeaderBackground';

interface Props {
  children: ReactNode;
  /** The searched words. */
  words?: string;
  backID?: string;
  /** Shown at the end of the search box. */
  button?: ReactNode;
  /** Shown beside the search box. */
  right?: ReactNode;
}

/** The header of search pages: a back button and the search box. */
export function SearchBar({ children, words, backID = TestIds.btnBack, button = <ScanButton />, right }: Props) {
  const isExpress = useIsExpress();
  const { top } = useSafeAreaInsets();
  const { goBack } = useAppNavigation();
  return (
    <View accessibilityRole="search" style={{ paddingTop: top }}>
      {/* Names the page, although it shows no heading. */}
      <View role="heading" aria-label={words ?? I18n.t('accessibility_search_field')} />
      <StatusBar barStyle={isExpress ? 'dark-content' : 'light-content'} />
      <HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} style={styles.awning} />
      <View style={styles.bar}>
        <CustomTouchableOpacity
          {...testID(backID)}
          {...accessibleSettings(I18n.t('accessibility_go_back_button'))}
          visibleSize={32}
          onPress={goBack}
        >
          <ArrowBack color={isExpress ? palette.text : palette.onDark} />
        </CustomTouchableOpacity>
        <View style={styles.box}>
          <ISearch color={palette.brand} />
          {children}
          {button}
        </View>
        {right}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  awning: { height: '100%' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8, paddingLeft: 8, paddingRight: 12 },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: palette.card,
  },
});
