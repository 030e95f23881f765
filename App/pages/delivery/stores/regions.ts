import type { City, CityRegion } from '@/store/delivery/citySlice';

/** Toggles a district, or a region with all its districts. A region is ticked only while all its districts are. */
export function toggleDistrict(chosen: readonly City[], regions: readonly CityRegion[], code: string): readonly City[] {
  const region = regions.find((one) => one.code === code || one.districts.some((district) => district.code === code));
  if (!region) return chosen;
  const { districts, name } = region;
  const whole = [{ code: region.code, name }, ...districts];
  const touched = code === region.code ? whole : districts.filter((district) => district.code === code);
  const others = chosen.filter((one) => !touched.some((own) => own.code === one.code));
  if (chosen.some((one) => one.code === code)) return others.filter((one) => one.code !== region.code);

  const next = [...others, ...touched];
  const isWhole = districts.every((district) => next.some((one) => one.code === district.code));
  const missing = isWhole && !next.some((one) => one.code === region.code) ? whole.slice(0, 1) : [];
  return [...next, ...missing].sort((one, other) => Number(one.code) - Number(other.code) || 0);
}
