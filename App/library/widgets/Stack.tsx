/*
 * Lays out children in a row, a column or wrapped rows, inside a View or a ScrollView. The
 * children become a flat list with a spacer after each, then go into the chosen container, which
 * is put in a Pressable if there is an onPress.
 */
import { Children, Fragment, type ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  View,
  type DimensionValue,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';

interface Props {
  children?: ReactNode;
  horizontal?: boolean;
  vertical?: boolean;
  /** Wraps the children onto further rows. */
  flow?: boolean;
  centerX?: boolean;
  centerY?: boolean;
  scrollable?: boolean;
  width?: DimensionValue;
  height?: DimensionValue;
  /** The space after each child. */
  spacing?: number;
  stackStyle?: StyleProp<ViewStyle>;
  scrollProps?: ScrollViewProps;
  onPress?: () => void;
}

const styles = ComponentLibraryStyles.Stack;

export function Stack({
  children,
  horizontal = false,
  vertical = false,
  flow = false,
  centerX = false,
  centerY = false,
  scrollable = false,
  width = '100%',
  height = 'auto',
  spacing,
  stackStyle,
  scrollProps,
  onPress,
}: Props) {
  // A spacing of 0 or undefined gives false, which renders nothing. The spacer also follows the
  // last child, and has a size only along a direction that is set, so with neither flag it takes
  // no space.
  const spacer = !!spacing && (
    <View style={{ width: horizontal ? spacing : undefined, height: vertical ? spacing : undefined }} />
  );
  // toArray drops null, undefined and booleans, so a child switched off by a condition leaves no
  // stray gap.
  const content = Children.toArray(children).map((child, index) => (
    <Fragment key={index}>
      {child}
      {spacer}
    </Fragment>
  ));
  // The style comes after scrollProps and replaces a style passed there. Centring applies to the
  // plain View alone.
  const stack = scrollable ? (
    <ScrollView horizontal={horizontal} {...scrollProps} style={[{ width, height }, stackStyle]}>
      {flow ? <View style={styles.flow}>{content}</View> : content}
    </ScrollView>
  ) : (
    <View
      style={[
        horizontal && styles.horizontal,
        vertical && styles.vertical,
        flow && styles.flow,
        { width, height },
        centerX && { alignItems: 'center' },
        centerY && { justifyContent: 'center' },
        stackStyle,
      ]}
    >
      {content}
    </View>
  );
  return onPress ? <Pressable onPress={onPress}>{stack}</Pressable> : stack;
}
