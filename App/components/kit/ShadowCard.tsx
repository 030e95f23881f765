import type { ReactNode, Ref } from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle, type HostInstance } from 'react-native';
import { palette, blackAlpha } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  children?: ReactNode;
  elevation?: number;
  /** Opacity of the shadow. Android supports only `elevation`. */
  opacity?: number;
  cornerRadius?: number;
  backgroundColor?: string;
  isToolTip?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<HostInstance>;
}

/** A rounded card with a shadow. */
export function ShadowCard({
  children,
  elevation: depth = 10,
  opacity = 0.2,
  cornerRadius = 12,
  backgroundColor = palette.card,
  isToolTip = false,
  style,
  ref,
}: Props) {
  const toolTip = FeatureFlags.isEnablePricePromotionRevampDisplay() ? styles.toolTip : styles.flatToolTip;
  const { elevation = 0, ...shape }: ViewStyle =
    StyleSheet.flatten<StyleProp<ViewStyle>>([
      { borderRadius: cornerRadius, backgroundColor, elevation: depth },
      style,
      isToolTip && toolTip,
    ]) ?? {};
  const offsets = isToolTip ? '1px 1px 5px' : `0 ${elevation / 4}px ${elevation}px`;
  const shadow =
    Platform.OS === 'android' ? { elevation } : elevation > 0 && { boxShadow: `${offsets} ${blackAlpha(opacity)}` };
  return (
    <View {...testID(TestIds.shadowLoginForm)} ref={ref} style={[shadow, shape]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  toolTip: { alignSelf: 'flex-start' },
  flatToolTip: { alignSelf: 'flex-start', elevation: 0 },
});
