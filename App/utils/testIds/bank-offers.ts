export const bankOffersTestIds = ['citiPointView', 'citiPointTextIntroTitle', 'citiPointTextOrderNumber'] as const;
