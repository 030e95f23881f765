/** The names for analytics of the product lists that a scan opens. They are passed on as `searchType`. */
export const ScanListId = {
  image: 'search_image search',
  receipt: 'search_receipt search',
  similar: 'search_receipt search_similar',
  barcode: 'search_barcode search',
} as const;
export type ScanListId = (typeof ScanListId)[keyof typeof ScanListId];
