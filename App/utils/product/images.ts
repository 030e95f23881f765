interface ProductImage {
  /** "zoom", "product", "thumbnail" and others */
  format?: string;
  imageType?: string;
}

/** A product's images in the largest size available. */
export function getHybrisImageUrl<T extends ProductImage>(images: readonly T[] | null | undefined): T[] {
  const inFormats = (...formats: string[]) =>
    (images ?? []).filter(
      ({ format = '', imageType }) => formats.includes(format) && (imageType === 'GALLERY' || imageType === 'PRIMARY'),
    );
  const large = inFormats('zoom');
  return large.length ? large : inFormats('product', 'thumbnail');
}
