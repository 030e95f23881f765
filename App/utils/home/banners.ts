/**
 * Flattens the banners of the first section in the upper position into one list, which is empty if
 * the sections or their components are missing.
 */
interface Section {
  position?: string;
  components?: readonly ({ lmtBanners?: readonly unknown[] } | null)[] | null;
}

/** The banners of a page's upper section. */
export const parseHybrisBannerList = (sections: readonly (Section | null)[] | null | undefined) =>
  Array.isArray(sections)
    ? ((sections as readonly (Section | null)[])
        .find((section) => section?.position === 'Section1B')
        ?.components?.flatMap((component) => component?.lmtBanners ?? []) ?? [])
    : [];
