/*
 * Builds React Native style objects from short arguments. Margin and padding share one factory,
 * which joins the property name to side names picked by the number of values; border splits a
 * CSS-like string, and flex fills in defaults.
 */
import type { ViewStyle } from 'react-native';

type Side = 'Top' | 'Right' | 'Bottom' | 'Left' | 'Vertical' | 'Horizontal';

/** The sides that the values apply to, by the number of values. */
const SIDES: Readonly<Record<number, readonly Side[]>> = {
  2: ['Vertical', 'Horizontal'],
  3: ['Top', 'Horizontal', 'Bottom'],
  4: ['Top', 'Right', 'Bottom', 'Left'],
};

const createSpacing =
  <Name extends string>(name: Name) =>
  (...values: readonly number[]) => {
    const [first] = values;
    // A single value is repeated for all four sides, so margin(8) sets marginTop to marginLeft and
    // not the `margin` property.
    const sideValues = values.length === 1 ? [first, first, first, first] : values;
    return Object.fromEntries(
      (SIDES[sideValues.length] ?? []).map((side, index) => [name + side, sideValues[index]]),
    ) as {
      [Key in `${Name}${Side}`]?: number;
    };
  };

export const margin = createSpacing('margin');
export const padding = createSpacing('padding');

type Line = 'solid' | 'dotted' | 'dashed';

/** "1 solid #E6E7E8" */
export const border = (text: `${number} ${Line} ${string}`) => {
  const [width, borderStyle, borderColor] = text.split(' ');
  return { borderWidth: Number(width), borderStyle: borderStyle as Line, borderColor };
};

/**
 * Uses `||` instead of `??`, so that an empty string also gives the default.
 */
export const flex = (
  direction?: ViewStyle['flexDirection'] | '',
  align?: ViewStyle['alignItems'] | '',
  justify?: ViewStyle['justifyContent'] | '',
) => ({
  flexDirection: direction || ('row' as const),
  alignItems: align || ('flex-start' as const),
  justifyContent: justify || ('flex-start' as const),
});

export const StyleHelpers = { margin, padding, border, flex };
