export interface Brand {
  code: string;
  name: string;
  /** Path of the brand's logo. */
  imageData?: { url?: string };
}

/** The brands that start with the same letter. */
export interface BrandGroup {
  prefix: string;
  brands?: readonly Brand[];
}

/** The number of brands for each letter, and the first page of brands. */
export interface BrandIndex {
  alphaList: readonly { alpha: string; length: number }[];
  brandList: readonly Brand[];
}
