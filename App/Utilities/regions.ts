import { areaList } from '@vant/area-data';

/** A province with its cities, a city with its districts and counties. */
export type Region = { label: string; value: string; children?: Region[] };

/** The nodes of one level; the code of a place begins with the code of the place that holds it. */
function level(names: Record<string, string>, ownDigits: number, below?: Map<string, Region[]>) {
  const byParent = new Map<string, Region[]>();
  for (const [code, name] of Object.entries(names)) {
    const parent = code.slice(0, ownDigits - 2);
    const region: Region = { label: name, value: name };
    if (below) region.children = below.get(code.slice(0, ownDigits)) ?? [];
    byParent.set(parent, [...(byParent.get(parent) ?? []), region]);
  }
  return byParent;
}

/** China's provinces, cities and districts, for the address picker and for reading addresses. */
export const regions: Region[] =
  level(areaList.province_list, 2, level(areaList.city_list, 4, level(areaList.county_list, 6))).get('') ??
  [];
