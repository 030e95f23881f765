export const newsTestIds = [
  'btnNewsIndexTouchableOpacity1',
  'btnNewsIndexTouchableOpacity2',
  'btnNewsIndexTouchableOpacity3',
] as const;
