import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { blackAlpha } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  onPress: () => void;
  /** The compare tutorial leaves the page behind it as it is. */
  isClear?: boolean;
  /** Drawn over the layer; taps go through to it. */
  children: ReactNode;
}

/** A tutorial goes on, or away, at a tap anywhere. */
export const TutorialLayer = ({ onPress, isClear = false, children }: Props) => (
  <View style={StyleSheet.absoluteFill}>
    <Pressable
      role="button"
      accessibilityLabel={I18n.t('continue')}
      onPress={onPress}
      style={[StyleSheet.absoluteFill, !isClear && styles.dark]}
    />
    <View aria-live="polite" pointerEvents="none" style={StyleSheet.absoluteFill}>
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({ dark: { backgroundColor: blackAlpha(0.55) } });
