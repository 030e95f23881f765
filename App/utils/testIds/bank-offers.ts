export const bankOffersTestIds = [
  'citiPointView',
  'citiPointTextIntroTitle',
  'citiPointTextOrderNumber',
  'btnEnroll',
  'viewLinkCardDesc',
  'txtLinkCardDesc',
  'btnVoppromotionVopenrolfailedTouchableOpacity1',
  'btnVoppromotionVopsmsverificationTouchableWithoutFeedback1',
  'btnVoppromotionVopsmsverificationTouchableOpacity2',
  'btnVoppromotionVopenrolsuccessTouchableOpacity1',
] as const;
