import type { ReactNode } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';

export type HeaderTheme = 'dark' | 'light';
/** Colour of the text and icons on the header. */
export const headerTextColor = (theme: HeaderTheme) => (theme === 'dark' ? palette.onDark : palette.text);
const backgrounds = { dark: 'lmtBlue', light: 'express' } as const;

interface Props {
  title: string;
  /** "light" in the express shop. */
  theme: HeaderTheme;
  right: ReactNode;
  goBack: () => void;
  /** The page is part of another screen, which has its own header. */
  isEmbedded: boolean;
}

export function PageHeader({ title, theme, right, goBack, isEmbedded }: Props) {
  if (isEmbedded) return <View style={styles.gap} />;
  return (
    <>
      <StatusBar translucent backgroundColor="transparent" barStyle="light-content" />
      <PrimaryHeader
        title={title}
        theme={theme}
        right={right}
        extraComponent={<HeaderBackground type={backgrounds[theme]} />}
        clickGoBack={goBack}
      />
    </>
  );
}

/** For web pages with a header of their own: only the phone's status bar has the app's background. */
export function StatusBarBackground({ theme }: Pick<Props, 'theme'>) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={{ height: top }}>
      <StatusBar barStyle={theme === 'dark' ? 'light-content' : 'dark-content'} />
      <HeaderBackground type={backgrounds[theme]} style={styles.background} />
    </View>
  );
}

const styles = StyleSheet.create({ gap: { height: 41 }, background: { height: '100%' } });
