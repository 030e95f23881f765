export const Metrics = {
  marginHorizontal: 10,
  marginVertical: 10,
  section: 25,
  baseMargin: 10,
  doubleBaseMargin: 20,
  smallMargin: 5,
  doubleSection: 50,
  horizontalLineHeight: 1,
  navBarHeight: 54,
  buttonRadius: 4,
  icons: { tiny: 15, small: 20, medium: 30, large: 45, xl: 50 },
  images: { small: 20, medium: 40, large: 60, logo: 200 },
} as const;

/** The window's size in portrait, whatever its orientation, so that sizes derived from it don't change on rotation. */
export const DynamicStyle = ({ width = 0, height = 0 }: { width?: number; height?: number } = {}) => ({
  screenWidth: Math.min(width, height),
  screenHeight: Math.max(width, height),
});

export const layoutStyle = {
  rowJsIc: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
} as const;
