/** The shop's codes for the order of a list. */
export const SortType = {
  /** No order of its own. */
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
