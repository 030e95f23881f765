export interface Brand {
  code: string;
  name: string;
  /** The path of its logo. */
  imageData?: { url?: string };
}

/** The brands that are under one letter. */
export interface BrandGroup {
  prefix: string;
  brands?: readonly Brand[];
}

/** The letters with the number of their brands, and the first brands. */
export interface BrandIndex {
  alphaList: readonly { alpha: string; length: number }[];
  brandList: readonly Brand[];
}
