import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import type { GoodsDetail } from '@/services/product/records';
import { testID } from '@/utils/testIds';
import FooterCartBrand from './FooterCartBrand';

export interface FooterProps {
  data: GoodsDetail;
  style?: StyleProp<ViewStyle>;
}

/** The footer of a product's page: a button for the brand on the left, and `children` beside it. */
export const FooterBar = ({ data, style, children }: PropsWithChildren<FooterProps>) => (
  <View style={[styles.bar, style]}>
    <View style={styles.brand}>
      <FooterCartBrand brandData={data} defaultDetail={data} />
    </View>
    {children}
  </View>
);

interface PanelProps extends Pick<TouchableProps, 'disabled' | 'pressedOpacity'> {
  text: string;
  icon?: number;
  /** Shown in place of the icon. */
  children?: ReactNode;
  color: string;
  backgroundColor: string;
  /** Makes it a button. */
  onPress?: () => void;
  /** The state of a toggle button. */
  isPressed?: boolean;
  /** Its test ID. */
  id?: string;
}

/** A text or button in the footer. */
export function FooterPanel({
  text,
  icon,
  children,
  color,
  backgroundColor,
  onPress,
  isPressed,
  id,
  ...touch
}: PanelProps) {
  const style = [styles.panel, { backgroundColor }, touch.disabled && styles.off];
  const content = (
    <>
      {icon !== undefined && <Image source={icon} color={color} style={styles.icon} />}
      {children}
      <Text numberOfLines={2} style={[styles.text, { color }]}>
        {text}
      </Text>
    </>
  );
  if (!onPress) return <View style={style}>{content}</View>;
  return (
    <Touchable {...testID(id)} {...touch} aria-pressed={isPressed} onPress={onPress} style={style}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', minHeight: 50 },
  brand: {
    flex: 1,
    alignItems: 'center',
    borderTopWidth: 1,
    borderLeftWidth: 1,
    borderColor: palette.line,
    borderTopLeftRadius: 35,
    backgroundColor: palette.card,
  },
  panel: {
    flex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderTopRightRadius: 35,
  },
  off: { opacity: 0.5 },
  icon: { width: 24, height: 24 },
  text: { ...textStyles.subheading, flexShrink: 1, lineHeight: 20, textAlign: 'center' },
});
