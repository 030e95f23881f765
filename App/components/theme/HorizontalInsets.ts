/** The window's safe area insets, as far as they are known. */
export type Insets = { top?: number; right?: number; bottom?: number; left?: number } | null;

export const contentWidthBetweenInsets = (width: number, insets?: Insets) =>
  Math.max(0, (Number.isFinite(width) ? width : 0) - (insets?.left ?? 0) - (insets?.right ?? 0));

export const horizontalSafeAreaMargins = (insets?: Insets) => ({
  marginLeft: insets?.left ?? 0,
  marginRight: insets?.right ?? 0,
});

export const horizontalSafeAreaStyle = (insets?: Insets) => ({
  paddingLeft: insets?.left ?? 0,
  paddingRight: insets?.right ?? 0,
});
