/** The server's codes for the sort order of a list. */
export const SortType = {
  /** No particular order. */
  Average: 0,
  Popularity: 'bestSeller',
  New: 'new',
  PriceAsc: 'price-asc',
  PriceDesc: 'price-desc',
  Rating: 'topRated',
  ProductRanking: 'top100Ranking',
  Most_relevant: 'mostRelevant',
  allPromotionCode: 'allPromotionCodes',
  BestSeller: 'bestSeller',
  FlagshipStore: 'flagshipStore',
} as const;
