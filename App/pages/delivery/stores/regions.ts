import type { City, CityRegion } from '@/store/delivery/citySlice';

/** Toggles a district, or a region with all its districts. A region is ticked only while all its districts are. */
export function toggleDistrict(chosen: readonly City[], regions: readonly CityRegion[], code: string): readonly City[] {
  const region = regions.find(
    (candidate) => candidate.code === code || candidate.districts.some((district) => district.code === code),
  );
  if (!region) return chosen;
  const { districts, name } = region;
  const wholeRegion = [{ code: region.code, name }, ...districts];
  const affected = code === region.code ? wholeRegion : districts.filter((district) => district.code === code);
  const others = chosen.filter((city) => !affected.some((own) => own.code === city.code));
  if (chosen.some((city) => city.code === code)) return others.filter((city) => city.code !== region.code);

  const next = [...others, ...affected];
  const isWhole = districts.every((district) => next.some((city) => city.code === district.code));
  const missing = isWhole && !next.some((city) => city.code === region.code) ? wholeRegion.slice(0, 1) : [];
  return [...next, ...missing].sort((one, other) => Number(one.code) - Number(other.code) || 0);
}
