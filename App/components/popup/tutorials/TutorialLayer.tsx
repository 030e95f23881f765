import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { blackAlpha } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  onPress: () => void;
  /** Doesn't dim the page behind it, as in the compare tutorial. */
  isTransparent?: boolean;
  /** Rendered above the layer; taps pass through to it. */
  children: ReactNode;
}

/** The base of all tutorials: a tap anywhere shows the next step or closes it. */
export const TutorialLayer = ({ onPress, isTransparent = false, children }: Props) => (
  <View style={StyleSheet.absoluteFill}>
    <Pressable
      role="button"
      accessibilityLabel={I18n.t('continue')}
      onPress={onPress}
      style={[StyleSheet.absoluteFill, !isTransparent && styles.dark]}
    />
    <View aria-live="polite" pointerEvents="none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({ dark: { backgroundColor: blackAlpha(0.55) } });
