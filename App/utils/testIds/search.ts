export const searchTestIds = [
  'btnSearchComponentsBranddirectbannerPressable1',
  'inputSearch',
  'btnSearchWords',
  'viewNoResult',
  'searchButtonSpellChecklistTag',
  'searchTextSpellChecklistTag',
  'txtNoResult',
  'txtSearchDec',
  'btnSearchComponentsSearchlistmodalTouchableOpacity1',
] as const;
