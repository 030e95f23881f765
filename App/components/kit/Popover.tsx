import { useState, type PropsWithChildren, type ReactNode } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { featureColors } from '@/components/theme';
import { ARROW_SIZE, popoverPosition, type Placement, type Size } from './popoverPosition';
import { ShadowCard } from './ShadowCard';

function useSize() {
  const [size, setSize] = useState<Size>();
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const { width, height } = layout;
    if (width)
      setSize((previous) => (previous?.width === width && previous.height === height ? previous : { width, height }));
  };
  return [size, measure] as const;
}

interface Props extends PropsWithChildren {
  visible?: boolean;
  placement?: Placement;
  /** Moves the bubble to the left if it is above or below its anchor. The arrow still points at the anchor. */
  offset?: number;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  popStyle?: StyleProp<ViewStyle>;
  content?: ReactNode;
  /** The width that the bubble can use. Defaults to the window's. */
  deviceLayout?: { width: number };
}

/** A speech bubble that points at its children. The parent opens and closes it with `visible`. */
export function Popover({
  visible = false,
  placement = 'top',
  offset = 0,
  backgroundColor = featureColors.product.promotionTag,
  style,
  popStyle,
  content,
  deviceLayout,
  children,
}: Props) {
  const window = useWindowDimensions();
  const { width } = deviceLayout ?? window;
  const [anchor, measureAnchor] = useSize();
  const [bubble, measureBubble] = useSize();
  const position = anchor && bubble && popoverPosition(placement, anchor, bubble, offset);
  return (
    <View onLayout={measureAnchor} style={style}>
      <View style={[styles.layer, { width, opacity: position ? 1 : 0 }]}>
        {visible && (
          <View onLayout={measureBubble} style={[styles.bubble, position?.bubble]}>
            <ShadowCard cornerRadius={10} backgroundColor={backgroundColor} style={[styles.card, popStyle]}>
              {content}
              {/* Beside the card, it would lie in the card's shadow on Android. */}
              <View style={[styles.arrow, { borderBottomColor: backgroundColor }, position?.arrow]} />
            </ShadowCard>
          </View>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, height: 0, pointerEvents: 'box-none' },
  bubble: { position: 'absolute' },
  card: { alignItems: 'center', justifyContent: 'center', paddingVertical: 3, paddingHorizontal: 7 },
  arrow: {
    position: 'absolute',
    width: 0,
    height: 0,
    borderLeftWidth: ARROW_SIZE.width / 2,
    borderRightWidth: ARROW_SIZE.width / 2,
    borderBottomWidth: ARROW_SIZE.height,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
});
